/*
 * Holds the default feature flags for both platforms and lets a builder override single ones. Two
 * constant tables link each enum value to the agent's own key and a default. The constructor
 * copies them into the maps, and the With methods look up the key in the same tables to replace a
 * value.
 */
#include "client/core/monitoring/impl/feature_flags.h"

#include <algorithm>
#include <iterator>

namespace qs::monitoring {
namespace {

// Native is the key type of the platform's map: a name on Android, a bit on iOS.
template <class Flag, class Native>
struct FlagRow {
  Flag Value;
  Native NativeValue;
  bool IsOn;
};

using AndroidFlag = AndroidFeatureFlag;
using IosFlag = IosFeatureFlag;

// The flags are passed to the agent in this order.
constexpr FlagRow<AndroidFlag, const char*> kAndroidFlags[] = {
    {AndroidFlag::NetworkRequests, "NetworkRequests", true},
    {AndroidFlag::NativeReporting, "NativeReporting", true},
    {AndroidFlag::InteractionTracing, "InteractionTracing", true},
    {AndroidFlag::DefaultInteractionTracing, "DefaultInteractions", true},
    {AndroidFlag::HttpResponseBodyCapture, "HttpResponseBodyCapture", true},
    {AndroidFlag::BackgroundReporting, "BackgroundReporting", false},
    {AndroidFlag::OfflineStorage, "OfflineStorage", false},
    {AndroidFlag::FedRampEnabled, "FedRampEnabled", true},
    {AndroidFlag::DistributedTracing, "DistributedTracing", true},
};

// Each key is a single distinct bit, for example 1 << 9 = 512 for NetworkRequests. The defaults
// are separate from Android's: FedRampEnabled is off here but on there.
constexpr FlagRow<IosFlag, std::int32_t> kIosFlags[] = {
    {IosFlag::NetworkRequests, 1 << 9, true},
    {IosFlag::InteractionTracing, 1 << 1, true},
    {IosFlag::DefaultInteractionTracing, 1 << 12, true},
    {IosFlag::WebViewInstrumentation, 1 << 7, false},
    {IosFlag::HttpResponseBodyCapture, 1 << 5, true},
    {IosFlag::DistributedTracing, 1 << 14, true},
    {IosFlag::FedRampEnabled, 1 << 17, false},
    {IosFlag::OfflineStorage, 1 << 21, false},
    {IosFlag::AsyncUrlSessionSupport, 1 << 18, false},
    {IosFlag::NewEventSystem, 1 << 20, false},
    {IosFlag::AutoCollectLogs, 1 << 23, false},
};

// The search result is used without a check for the end of the table, so each enumerator must have
// a row. A new enum value needs its row in the same change.
template <class Table, class Flag>
auto NativeValueOf(const Table& table, Flag flag) {
  return std::find_if(std::begin(table), std::end(table), [&](const auto& each) { return each.Value == flag; })
      ->NativeValue;
}

}  // namespace

FeatureFlagsBuilder::FeatureFlagsBuilder() {
  for (const auto& each : kAndroidFlags) _flags.AndroidFeatureFlags[each.NativeValue] = each.IsOn;
  for (const auto& each : kIosFlags) _flags.IosFeatureFlags[each.NativeValue] = each.IsOn;
}

// The constructor has already stored each key, so this only changes a value.
// DefaultInteractionTracing, for instance, is found under "DefaultInteractions".
FeatureFlagsBuilder& FeatureFlagsBuilder::WithAndroidFlag(AndroidFeatureFlag flag, bool isOn) {
  _flags.AndroidFeatureFlags[NativeValueOf(kAndroidFlags, flag)] = isOn;
  return *this;
}

FeatureFlagsBuilder& FeatureFlagsBuilder::WithIosFlag(IosFeatureFlag flag, bool isOn) {
  _flags.IosFeatureFlags[NativeValueOf(kIosFlags, flag)] = isOn;
  return *this;
}

}  // namespace qs::monitoring
