#pragma once

#include <string>
#include <string_view>

#include "client/core/wiring/composition.h"

namespace qs::app {

// Binds what one slot brings, as the composition does. Throws when nobody fills the slot.
inline void BindSlot(Container& container, std::string_view name) {
  const auto* slot = Composition::BindingOrder().Find(name);
  if (!slot || !slot->IsFilled) throw KeyNotFoundException("Nothing fills the slot " + std::string(name));
  slot->Value(container);
}

}  // namespace qs::app
