#pragma once

#include "base/event.h"

namespace qs::widgets {

// A control in which the player types or chooses a value.
template <class T>
class IInput {
 public:
  virtual ~IInput() = default;

  Event<T> OnValueChanged;  // also raised for an invalid value
  bool IsValueSet = false;
  T Value{};  // the last valid value
};

}  // namespace qs::widgets
