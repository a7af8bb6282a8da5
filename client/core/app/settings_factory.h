#pragma once

#include <memory>

#include "client/core/app/feature_setting.h"

namespace qs::app {

class ISettingsFactory {
 public:
  virtual ~ISettingsFactory() = default;
  // The settings that this flag carries, or none. The same object for each list of flags, so whoever keeps it sees the
  // newest values.
  virtual std::shared_ptr<IFeatureSetting> Create(const api::init::FeatureFlag& flag) = 0;
};

}  // namespace qs::app
