#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/component.h"

namespace qs::widgets {

// A balance on screen that counts up to its new value.
class BaseIncrementalCurrencyComponent : public Component {
 public:
  // Shows the balance at once.
  virtual void Initialize(std::int64_t balance, std::string prefix, std::string suffix, std::string format) = 0;
};

}  // namespace qs::widgets
