#pragma once

#include "base/collections/bindable_property.h"

namespace qs::starscapes {

// The star map as a whole.
class IStarscapesHomeModel {
 public:
  virtual ~IStarscapesHomeModel() = default;

  Event<> HomeViewClosed;
  Event<> HomeReloaded;

  virtual collections::IBindableProperty<bool>& IsInitialised() = 0;
  virtual bool IsV2Available() const = 0;
};

}  // namespace qs::starscapes
