#pragma once

#include "base/event.h"

namespace qs::widgets {

// Something in a view through which the player gives a value, typed or chosen.
template <class T>
class IInput {
 public:
  virtual ~IInput() = default;

  Event<T> OnValueChanged;  // also with a value that doesn't count
  bool IsValueSet = false;
  T Value{};  // the last one that counted
};

}  // namespace qs::widgets
