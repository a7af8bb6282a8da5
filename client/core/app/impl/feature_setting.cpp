/*
 * Translates raw feature flags into typed settings. Each SetData reads the flag's value to decide
 * whether the feature is on and then takes its parameters by name, with fallbacks for absent ones.
 * Because one object can be filled repeatedly, results must not depend on what an earlier flag
 * left behind.
 */
#include "client/core/app/feature_setting.h"

#include <algorithm>

#include "api/init/records.h"
#include "base/text.h"
#include "client/core/app/named_records.h"

namespace qs::app {
namespace {

using api::init::FeatureFlag;

constexpr std::string_view kEnabled = "enabled";

bool IsOn(const FeatureFlag& flag) { return flag.Value == kEnabled; }
// Accepts longer variants too, such as "enabled_slow"; "disabled" doesn't contain the word and is
// refused.
bool MentionsEnabled(const FeatureFlag& flag) { return flag.Value.find(kEnabled) != std::string::npos; }

}  // namespace

std::optional<int> FeatureSetting::GetIntParameter(const FeatureFlag& flag, std::string_view name) {
  return ValueOf<api::init::IntFeatureFlagParameter>(flag.Parameters, name);
}
std::optional<float> FeatureSetting::GetFloatParameter(const FeatureFlag& flag, std::string_view name) {
  return ValueOf<api::init::FloatFeatureFlagParameter>(flag.Parameters, name);
}
std::optional<std::string> FeatureSetting::GetStringParameter(const FeatureFlag& flag, std::string_view name) {
  return ValueOf<api::init::StringFeatureFlagParameter>(flag.Parameters, name);
}

void AdsRotationDurationFeatureSetting::SetData(const FeatureFlag& flag) {
  constexpr float kDefaultDelay = 2;
  Delay = 0;
  if (!MentionsEnabled(flag)) return;
  const auto delay = GetFloatParameter(flag, "delay");
  // A delay of 0 is kept, while a missing or negative one becomes 2. With the flag off the delay
  // is 0.
  Delay = delay && *delay >= 0 ? *delay : kDefaultDelay;
}

void RewardedAdsWaitSettings::SetData(const FeatureFlag& flag) {
  constexpr float kShortestCooldown = 2;
  IsEnabled = IsOn(flag);
  // The durations keep their earlier values in this case, so read them only while IsEnabled is
  // true.
  if (!IsEnabled) return;
  WaitDuration = std::max(GetFloatParameter(flag, "waitDuration").value_or(0), 0.0f);
  const auto cooldown = GetFloatParameter(flag, "cooldown");
  // A cooldown of 1 is raised to 2, but a missing one means 0, not the minimum.
  CooldownDuration = cooldown ? std::max(*cooldown, kShortestCooldown) : 0;
  // A missing, zero or negative wait turns the feature off despite an enabled flag.
  IsEnabled = WaitDuration > 0;
}

void GoldenCasesGracePeriodSettings::SetData(const FeatureFlag& flag) {
  IsEnabled = IsOn(flag);
  WaitDurationInSeconds = GetIntParameter(flag, "grace_time").value_or(0);
}

void WebsocketLogSettings::SetData(const FeatureFlag& flag) {
  IsEnabled = IsOn(flag);
  ThresholdDuration = GetIntParameter(flag, "threshold_duration").value_or(0);
}

void VantorWebsocketSettings::SetData(const FeatureFlag& flag) {
  IsEnabled = IsOn(flag);
  SupportedAccountLastDigits.clear();
  const std::string digits = IsEnabled ? GetStringParameter(flag, "gaid_last_digits").value_or("") : "";
  if (digits.empty()) return;
  // "3, 7" gives "3" and "7", since blanks around the commas are trimmed.
  for (const std::string& each : Split(digits, ',')) SupportedAccountLastDigits.emplace_back(Trim(each));
}

void SeasonEndUncollectedRewardSetting::SetData(const FeatureFlag& flag) {
  Delay = MentionsEnabled(flag) ? GetFloatParameter(flag, "delay").value_or(0) : 0;
}

void AgeStoreFeatureSettings::SetData(const FeatureFlag& flag) {
  // Ignores case, unlike the other settings here, so "Enabled" also counts.
  IsEnabled = EqualsIgnoreCase(flag.Value, kEnabled);
  CustomResponse = GetIntParameter(flag, "CustomResponse").value_or(0);
}

}  // namespace qs::app
