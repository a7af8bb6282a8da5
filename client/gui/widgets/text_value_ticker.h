#pragma once

#include <cstdint>

#include "engine/motion/tween.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// Counts the number in a text from one value to another.
class TextValueTicker final : public Component {
 public:
  Ref<Text> Target{"Target", Presence::Optional};  // defaults to the text of this object
  // Gives all digits one width, so that the number does not jitter.
  Setting<bool> UseMonospace{"UseMonospace"};
  Setting<float> Monospace{"Monospace"};
  Setting<float> Duration{"Duration", 1};

  bool HasTarget() const { return FindTarget() != nullptr; }
  qs::Tween Tween(std::int64_t start, std::int64_t end) { return Tween(start, end, Duration); }
  qs::Tween Tween(std::int64_t start, std::int64_t end, float duration);

 private:
  Text* FindTarget() const;
  void Show(std::int64_t value);
};

}  // namespace qs::widgets
