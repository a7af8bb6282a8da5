#pragma once

#include "base/bindings/bindable_property.h"

namespace qs::slots {

// Gives the slot players the player's level, which limits the bets.
class IUserLevelStorage {
 public:
  virtual ~IUserLevelStorage() = default;
  // 0 until the backend has sent it.
  virtual bindings::IBindableProperty<int>& UserLevel() const = 0;
};

}  // namespace qs::slots
