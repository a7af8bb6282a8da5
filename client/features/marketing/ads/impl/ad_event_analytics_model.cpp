/*
 * Turns the ad SDK's rewarded video events into monitoring events. Initialize subscribes to each
 * one with a callback that builds a JSON payload from whatever the event carries, and Record sends
 * it and notes its name as the latest step. Restarts of the client are noted as an attribute too.
 */
#include "client/features/marketing/ads/impl/ad_event_analytics_model.h"

#include <utility>

#include "client/core/app/restart_manager.h"
#include "client/core/monitoring/new_relic_funnel_service.h"
#include "client/features/marketing/ads/iron_source.h"

namespace qs::marketing {
namespace {

// Leaves out the revenues that the mediation doesn't know.
void Add(JsonObject& payload, const IIronSource::AdInfo& ad) {
  // An event may come without its ad; the payload then simply lacks these keys. The other
  // overloads treat a missing part in the same way.
  if (!ad) return;
  payload["ad_ab"] = ad->Ab;
  payload["ad_network"] = ad->AdNetwork;
  payload["ad_unit"] = ad->AdUnit;
  payload["auction_id"] = ad->AuctionId;
  payload["country"] = ad->Country;
  payload["encrypted_cpm"] = ad->EncryptedCpm;
  payload["instance_name"] = ad->InstanceName;
  payload["instance_id"] = ad->InstanceId;
  if (ad->LifetimeRevenue) payload["lifetime_revenue"] = *ad->LifetimeRevenue;
  payload["precision"] = ad->Precision;
  if (ad->Revenue) payload["revenue"] = *ad->Revenue;
  payload["segment_name"] = ad->SegmentName;
}

void Add(JsonObject& payload, const IIronSource::Placement& placement) {
  if (!placement) return;
  payload["ad_placement"] = placement->PlacementName;
  payload["ad_reward"] = placement->RewardName;
}

void Add(JsonObject& payload, const IIronSource::Error& error) {
  if (error) payload["ad_error"] = error->Description;
}

// Calls the Add overload that fits each part, in order. A placement and an ad give "ad_placement"
// and "ad_reward" along with the ad's keys. The overloads write different keys, so the order of
// the parts doesn't change the result.
template <class... Parts>
JsonObject PayloadOf(const Parts&... parts) {
  JsonObject payload;
  (Add(payload, parts), ...);
  return payload;
}

}  // namespace

void AdEventAnalyticsModel::Initialize() {
  _restartManager.RestartOccured += {this, &AdEventAnalyticsModel::OnRestarted};

  // The callback keeps the bare pointer, not a copy of the text, so the name must be a string
  // literal or live as long as the subscription.
  const auto record = [this](const char* name) {
    return Callback<IIronSource::AdInfo>(this, [this, name](const auto& ad) { Record(name, PayloadOf(ad)); });
  };
  const auto recordWithPlacement = [this](const char* name) {
    return Callback<IIronSource::Placement, IIronSource::AdInfo>(
        this, [this, name](const auto& placement, const auto& ad) { Record(name, PayloadOf(placement, ad)); });
  };
  _sdk.OnRewardedVideoAdAvailableEvent += record("OnRewardedVideoAdAvailable");
  _sdk.OnRewardedVideoAdReadyEvent += record("OnVideoAdReady");
  _sdk.OnRewardedVideoAdUnavailableEvent += {this, [this] { Record("OnRewardedVideoAdUnavailable"); }};
  _sdk.OnRewardedVideoAdOpenedEvent += record("OnRewardedVideoAdOpened");
  _sdk.OnRewardedVideoAdRewardedEvent += recordWithPlacement("OnRewardedVideoAdRewarded");
  _sdk.OnRewardedVideoAdClickedEvent += recordWithPlacement("OnRewardedVideoAdClicked");
  _sdk.OnRewardedVideoAdClosedEvent += record("OnRewardedVideoAdClosed");
  _sdk.OnRewardedVideoAdShowFailedEvent += {
      this, [this](const auto& error, const auto& ad) { Record("OnRewardedVideoAdShowFailed", PayloadOf(ad, error)); }};
}

void AdEventAnalyticsModel::Record(const std::string& name, JsonObject payload) {
  _monitoring.RecordEvent(name, std::move(payload));
  // Each event overwrites the attribute, so it holds the name of the last one only.
  _monitoring.SetAttribute("last_rewarded_ad_event", name);
}

void AdEventAnalyticsModel::OnRestarted() {
  // Attributes are sent as text here: a second attempt is stored as "2".
  _monitoring.SetAttribute("restart_due_to_error", std::to_string(_restartManager.RestartAttempts()));
}

}  // namespace qs::marketing
