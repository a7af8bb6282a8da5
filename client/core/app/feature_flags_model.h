#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/init/forward.h"
#include "base/bindings/bindable_property.h"
#include "client/core/app/feature_setting.h"

namespace qs::app {

// What the backend switches on and off, or tunes. Only the first flag of a name counts. On a soft restart the flags
// stay until new ones come.
class IFeatureFlagsModel {
 public:
  virtual ~IFeatureFlagsModel() = default;

  // Since a list of flags has arrived.
  virtual bindings::IBindableProperty<bool>& AreFeatureFlagsAvailable() const = 0;
  // False for an unknown flag.
  virtual bool IsFeatureEnabled(std::string_view flagName) const = 0;
  virtual std::shared_ptr<api::init::IFeatureFlag> GetFeatureFlag(std::string_view flagName) const = 0;
  // None unless the flag is on.
  virtual std::optional<int> GetIntFeatureFlagParameter(std::string_view flagName,
                                                        std::string_view parameterName) const = 0;

  // The settings of that type, or none while no flag carried them: GetSetting<IRewardedAdsWaitSettings>().
  template <class T>
  std::shared_ptr<const T> GetSetting() const {
    for (const auto& each : FeatureSettings()) {
      if (auto setting = std::dynamic_pointer_cast<const T>(each)) return setting;
    }
    return nullptr;
  }

 private:
  virtual const std::vector<std::shared_ptr<IFeatureSetting>>& FeatureSettings() const = 0;
};

struct FeatureFlagExtensions {
  // None where the first parameter of that name holds no text.
  static std::optional<std::string> GetStringFeatureFlagParameterValue(
      const std::vector<std::shared_ptr<api::init::IFeatureFlagParameter>>& parameters, std::string_view parameterName);
};

}  // namespace qs::app
