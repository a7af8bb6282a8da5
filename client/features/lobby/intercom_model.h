#pragma once

#include "base/bindings/bindable_property.h"

namespace qs::lobby {

// The support chat.
class IIntercomModel {
 public:
  virtual ~IIntercomModel() = default;

  virtual bindings::IBindableProperty<bool>& IsEnabled() const = 0;
  virtual void PresentMessenger() = 0;
};

}  // namespace qs::lobby
