/*
 * Keeps the feature flags of the latest init data and the typed settings built from them. Lookups
 * go by flag name and find nothing before data arrives or after Reset.
 */
#include "client/core/app/impl/feature_flags_model.h"

#include "api/init/records.h"
#include "client/core/app/named_records.h"

namespace qs::app {

using api::init::IInitData;

FeatureFlagsModel::FeatureFlagsModel() {
  _dataRouterService.Subscribe<IInitData>({this, &FeatureFlagsModel::OnInitData});
}

bool FeatureFlagsModel::IsFeatureEnabled(std::string_view flagName) const {
  const auto flag = GetFeatureFlag(flagName);
  // The match is exact, so a variant such as "enabled_long" doesn't count as enabled.
  return flag && flag->Value == FeatureFlagEnabledValue;
}

std::shared_ptr<api::init::IFeatureFlag> FeatureFlagsModel::GetFeatureFlag(std::string_view flagName) const {
  return _featureFlags ? FindNamed(*_featureFlags, &api::init::FeatureFlag::Name, flagName) : nullptr;
}

std::optional<int> FeatureFlagsModel::GetIntFeatureFlagParameter(std::string_view flagName,
                                                                 std::string_view parameterName) const {
  if (!IsFeatureEnabled(flagName)) return std::nullopt;
  // The flag can't be null here, because IsFeatureEnabled has just found it.
  for (const auto& each : GetFeatureFlag(flagName)->Parameters) {
    if (each->Name != parameterName) continue;
    // A parameter with the right name but another type is passed over, and the search goes on.
    if (const auto number = std::dynamic_pointer_cast<api::init::IIntFeatureFlagParameter>(each)) return number->Value;
  }
  return std::nullopt;
}

void FeatureFlagsModel::Reset() {
  _featureFlags.reset();
  _featureSettings.clear();
  _areFeatureFlagsAvailable.Set(false);
}

void FeatureFlagsModel::OnInitData(const std::shared_ptr<IInitData>& data) {
  _featureFlags = data && data->Settings ? data->Settings->FeatureFlags : std::nullopt;
  if (_featureFlags) {
    _featureSettings.clear();
    for (const auto& flag : *_featureFlags) {
      // Flags without a matching settings class give null and remain reachable only through
      // GetFeatureFlag.
      if (auto setting = _settingsFactory.Create(*flag)) _featureSettings.push_back(std::move(setting));
    }
  }
  // Set last, so that observers find the new flags and settings in place.
  _areFeatureFlagsAvailable.Set(true);
}

std::optional<std::string> FeatureFlagExtensions::GetStringFeatureFlagParameterValue(
    const std::vector<std::shared_ptr<api::init::IFeatureFlagParameter>>& parameters, std::string_view parameterName) {
  return ValueOf<api::init::StringFeatureFlagParameter>(parameters, parameterName);
}

}  // namespace qs::app
