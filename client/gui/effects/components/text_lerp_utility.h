#pragma once

#include <cstdint>
#include <string>

#include "engine/ui/text.h"

namespace qs::effects {

// Shows a number that counts from a start to an end while an animation moves _valuePercent from 0 to 1.
class TextLerpUtility final : public Component {
 public:
  void Setup(std::int64_t start, std::int64_t end);

 private:
  void OnUpdate(float) override { DisplayValue(); }
  void DisplayValue();

  Ref<Text> _text{"_text"};
  Setting<std::string> _prefix{"_prefix"};
  Setting<std::string> _suffix{"_suffix"};
  Setting<float> _valuePercent{"_valuePercent"};
  Setting<std::int64_t> _startValue{"_startValue"};
  Setting<std::int64_t> _endValue{"_endValue"};
  std::int64_t _previousValue = 0;  // so the template's text stays until the number first leaves 0
};

}  // namespace qs::effects
