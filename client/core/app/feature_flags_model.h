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

// The backend's feature switches and their parameters. If a name repeats, the first flag is used. A soft restart drops
// the flags.
class IFeatureFlagsModel {
 public:
  virtual ~IFeatureFlagsModel() = default;

  // True once the init data has arrived, even without flags.
  virtual bindings::IBindableProperty<bool>& AreFeatureFlagsAvailable() const = 0;
  // False for an unknown flag.
  virtual bool IsFeatureEnabled(std::string_view flagName) const = 0;
  virtual std::shared_ptr<api::init::IFeatureFlag> GetFeatureFlag(std::string_view flagName) const = 0;
  // Nullopt unless the flag is on.
  virtual std::optional<int> GetIntFeatureFlagParameter(std::string_view flagName,
                                                        std::string_view parameterName) const = 0;

  // The settings of that type, or null until a flag has supplied them: GetSetting<RewardedAdsWaitSettings>().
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
  // Nullopt if the first parameter with that name is not a string.
  static std::optional<std::string> GetStringFeatureFlagParameterValue(
      const std::vector<std::shared_ptr<api::init::IFeatureFlagParameter>>& parameters, std::string_view parameterName);
};

}  // namespace qs::app
