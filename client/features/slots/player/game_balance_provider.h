#pragma once

#include <cstdint>

#include "base/bindings/bindable_property.h"

namespace qs::slots {

// The coins that a game may bet.
class IGameBalanceProvider {
 public:
  virtual ~IGameBalanceProvider() = default;
  virtual bindings::IBindableProperty<std::int64_t>& Balance() const = 0;
};

}  // namespace qs::slots
