#pragma once

#include <string>
#include <string_view>

#include "client/core/wiring/composition.h"

namespace qs::app {

// Runs the step of one binding slot. Throws if the slot is unknown or empty.
inline void BindSlot(Container& container, std::string_view name) {
  const auto* slot = Composition::BindingOrder().Find(name);
  if (!slot || !slot->IsFilled) throw KeyNotFoundException("Nothing fills the slot " + std::string(name));
  slot->Value(container);
}

}  // namespace qs::app
