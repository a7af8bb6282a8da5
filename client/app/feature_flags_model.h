#pragma once

#include <string_view>

#include "base/bindings/bindable_property.h"

namespace qs::app {

// What the backend switches on and off.
class IFeatureFlagsModel {
 public:
  virtual ~IFeatureFlagsModel() = default;

  // Since a list of flags has arrived.
  virtual bindings::IBindableProperty<bool>& AreFeatureFlagsAvailable() const = 0;
  // False for an unknown flag.
  virtual bool IsFeatureEnabled(std::string_view featureFlagName) const = 0;
};

}  // namespace qs::app
