#pragma once

#include <memory>

#include "client/core/app/feature_setting.h"

namespace qs::app {

class ISettingsFactory {
 public:
  virtual ~ISettingsFactory() = default;
  // Returns the flag's settings, or null. Every list of flags updates the same object, so a caller that keeps it sees
  // the newest values.
  virtual std::shared_ptr<IFeatureSetting> Create(const api::init::FeatureFlag& flag) = 0;
};

}  // namespace qs::app
