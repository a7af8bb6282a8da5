/*
 * Turns the variant strings of A/B tests into yes-or-no answers, and for a few tests also into
 * parameters. Checks that take the tests go mainly through HasVariant, which looks up one
 * experiment and compares its variant with a fixed list; checks that take a model hand its tests
 * to the same helper or ask the model's IsExperimentEnabled. Nothing is cached, so an answer
 * follows the tests passed in at that moment.
 */
#include "client/core/app/ab_experiments.h"

#include <algorithm>
#include <initializer_list>

#include "api/init/records.h"
#include "base/parse_number.h"
#include "base/text.h"
#include "client/core/app/named_records.h"

namespace qs::app {
namespace {

// The comparison is exact and case-sensitive. A missing test reads as an empty variant, which none
// of the lists below contains, so it gives false.
bool HasVariant(const AbTests& tests, std::string_view experiment, std::initializer_list<std::string_view> wanted) {
  const std::string variant = AbTestExtension::GetAbTestVariantByKey(tests, experiment);
  return std::ranges::find(wanted, variant) != wanted.end();
}

}  // namespace

// The variants build on each other: "longer_delays" brings only the delay, while "popup" brings
// both the delay and the popup.
bool ServerBusyAbExperiment::ShouldHaveServerBusyDelay(const AbTests& tests) {
  return HasVariant(tests, "server_busy_error_handling", {"longer_delays", "popup"});
}
bool ServerBusyAbExperiment::ShouldHaveServerBusyPopup(const AbTests& tests) {
  return HasVariant(tests, "server_busy_error_handling", {"popup"});
}

// The parameters are filled in whatever the variant is, so they can be present although the result
// is false. Without the test they are emptied, so the caller keeps no old values.
bool AgeVerificationAbExperiment::GetAgeGateType(const AbTests& tests, Parameters& parameters) {
  constexpr std::string_view kExperiment = "age_gate_experiment";
  const auto test = AbTestExtension::GetAbTestDataByKey(tests, kExperiment);
  parameters = test ? test->Parameters : Parameters();
  return HasVariant(tests, kExperiment, {"enabled_choice"});
}

bool AnrsNeverSleepAbExperiment::EnableNeverSleep(const AbTests& tests) {
  return HasVariant(tests, "qs_anrs_never_sleep", {"enabled"});
}

bool ApplicationObserverAbExperiment::IsApplicationObserverEnabled(const AbTests& tests, std::int64_t& threshold) {
  const std::string variant = AbTestExtension::GetAbTestVariantByKey(tests, "native_application_observer");
  // "enabled_with_threshold-500" splits into the name and "500", which gives true and a threshold
  // of 500. Without a dash the first and last part are the same text, which is no number, so the
  // threshold becomes 0 and the result stays true.
  const std::vector<std::string> parts = Split(variant, '-');
  const bool hasThreshold = parts.front() == "enabled_with_threshold";
  threshold = hasThreshold ? TryParseNumber<std::int64_t>(parts.back()).value_or(0) : 0;
  return hasThreshold || parts.front() == "enabled";
}

// Works the other way round from its neighbours: only "disabled" turns it off, so a player without
// this test has the feature.
bool CharmsAbExperiment::IsCharmsExperimentEnabled(const IABTestModel& model) {
  return !HasVariant(model.ABTests(), "feature_charms", {"disabled"});
}

bool CrmInboxAbExperiment::IsCrmInboxExperimentEnabled(const IABTestModel& model) {
  // The variant that means off is called "default" here, not the name the interface would assume.
  return model.IsExperimentEnabled("crm_hub", "default");
}

bool DailySupremeSpinAbExperiment::IsMultiplierWheelEnabled(const IABTestModel& model) {
  return HasVariant(model.ABTests(), "daily_wheel", {"enabled_multiplier"});
}

bool GameTileAbExperiment::IsFastPlayEnabled(const AbTests& tests) {
  return HasVariant(tests, "fast_play", {"enabled"});
}

// "enabled_rich" counts here too, so a true IsIdfaOnStartupRich implies that this is true.
bool IdfaAbExperiment::IsIdfaOnStartupEnabled(const AbTests& tests) {
  return HasVariant(tests, "idfa_onstartup", {"enabled", "enabled_rich"});
}
bool IdfaAbExperiment::IsIdfaOnStartupRich(const AbTests& tests) {
  return HasVariant(tests, "idfa_onstartup", {"enabled_rich"});
}

bool InteractionAnalyticsAbExperiment::IsInteractionAnalyticsEnabled(const AbTests& tests, bool& hasStackTraces) {
  constexpr std::string_view kExperiment = "interactions_analytics";
  // Written on every call, and a variant with stack traces also counts as enabled, so the flag is
  // never true together with a false result.
  hasStackTraces = HasVariant(tests, kExperiment, {"enabled_with_stacktrace"});
  return hasStackTraces || HasVariant(tests, kExperiment, {"enabled"});
}

bool MessagingManualHandlingExperiment::IsMessagingManualHandlingEnabled(const AbTests& tests) {
  return HasVariant(tests, "websocket_manual_handling", {"enabled"});
}

bool MobileMetricsAbExperiment::IsMobileMetricsEnabled(const AbTests& tests) {
  return HasVariant(tests, "mobile_metrics", {"enabled"});
}
float MobileMetricsAbExperiment::GetMobileMetricsDuration(const AbTests& tests) {
  const auto test = AbTestExtension::GetAbTestDataByKey(tests, "mobile_metrics");
  // The variant isn't looked at, so a duration can be returned while IsMobileMetricsEnabled is
  // false.
  return test ? ValueOf<api::init::FloatAbTestParameter>(test->Parameters, "duration").value_or(0) : 0;
}

// Stop, mute and pause are variants of one test, so at most one of these three methods returns
// true, and none does without the test.
bool MuteOrStopAudioAbExperiment::ShouldStopAudio(const AbTests& tests) {
  return HasVariant(tests, "qs_stop_or_mute", {"stop"});
}
bool MuteOrStopAudioAbExperiment::ShouldMuteAudio(const AbTests& tests) {
  return HasVariant(tests, "qs_stop_or_mute", {"mute"});
}
bool MuteOrStopAudioAbExperiment::ShouldPauseAudio(const AbTests& tests) {
  return HasVariant(tests, "qs_stop_or_mute", {"pause"});
}

bool NewRelicAssetBundleAbExperiment::IsNewRelicAssetBundleEnabled(const AbTests& tests) {
  return HasVariant(tests, "new_relic_asset_bundle", {"enabled"});
}

bool PiggyBankStampsAbExperiment::IsPiggyBankStampsEnabled(const AbTests& tests) {
  return HasVariant(tests, "piggy_stamps", {"enabled_reward_pack", "enabled_multiplier"});
}

bool PremiumMissionExperiment::IsPremiumMissionEnabled(const IABTestModel& model) {
  return model.IsExperimentEnabled("premium_missions");
}

bool SeasonalChallengesAbExperiment::IsSeasonalChallengesEnabled(const IABTestModel& model) {
  return model.IsExperimentEnabled("seasonal_challenges");
}

bool ShopNotificationsAbExperiment::AreShopNotificationsEnabled(const AbTests& tests) {
  return HasVariant(tests, "shop_notification", {"enabled"});
}

bool TopBarAbExperiment::IsTopBarRedesignEnabled(const IABTestModel& model) {
  return model.IsExperimentEnabled("top_bar_redesign");
}

}  // namespace qs::app
