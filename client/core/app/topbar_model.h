#pragma once

#include "base/collections/bindable_property.h"

namespace qs::app {

// Whether the top bar may be used.
class ITopbarModel {
 public:
  virtual ~ITopbarModel() = default;

  virtual collections::IBindableProperty<bool>& IsEnabled() = 0;
  // The bar is blocked until every operation has ended.
  virtual void StartBlockingOperation() = 0;
  virtual void EndBlockingOperation() = 0;
};

}  // namespace qs::app
