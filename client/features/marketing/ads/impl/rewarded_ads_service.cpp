#include "client/features/marketing/ads/impl/rewarded_ads_service.h"

#include "api/ads/client.h"
#include "api/init/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/account/user_service.h"
#include "client/core/analytics/kit/events.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/ads/impl/rewarded_ads_provider.h"

namespace qs::marketing {
namespace {

constexpr const char* kImprovedHandlingFlag = "feature_ads_improved_handling";

}  // namespace

void RewardedAdsService::Initialize() {
  _dataRouter.Subscribe<api::init::IInitData>({this, [this](const auto&) { _hasInitData = true; }});
  _account.UserChanged += {this, &RewardedAdsService::ForgetPlayer};
  _mediation.OnRewardedVideoAdAvailable += {this, &RewardedAdsService::OnAdAvailable};
  _mediation.OnRewardedVideoAdUnavailable += {this, &RewardedAdsService::OnAdUnavailable};
}

// Until the mediation has started, nobody knows whether there is an ad, so it is offered.
bool RewardedAdsService::CanShowRewardedAd() const {
  if (_isStarted && _featureFlags.IsFeatureEnabled(kImprovedHandlingFlag)) return _isAdAvailable;
  return _hasInitData;
}

bool RewardedAdsService::IsPlacementCapped(const std::string& placementName) const {
  return _mediation.IsPlacementCapped(placementName);
}

Seq<std::shared_ptr<api::ads::IPlacement>> RewardedAdsService::Placements() const {
  if (!_settings) return {};
  return _settings->Placements;
}

std::shared_ptr<IPromise<>> RewardedAdsService::Refresh() { return _refresh = ToPromise(FetchSettings()); }

Task<> RewardedAdsService::FetchSettings() {
  try {
    _settings = co_await _api.AdsInfo();
  } catch (const OperationCancelledException&) {
    throw;
  } catch (const std::exception& failure) {
    _settings = nullptr;
    kit::Events::SendInGameEvent(
        {{"eventName", "rewarded_ads_get_placements_failed"}, {"errorMessage", failure.what()}});
    throw;
  }
  // The backend pays the rewards to this player, who may have another game account than the last one.
  if (_isStarted) _mediation.SetUserId(std::to_string(_settings->UserId));
}

// The steps don't keep this object alive: it holds the promises for which they wait.
std::shared_ptr<IPromiseGroup> RewardedAdsService::ShowRewardedAd(const std::string& placementName) {
  auto show = Make<SequentialPromiseGroup>()
                  ->Add([this] { return _refresh ? _refresh : Refresh(); }, 1)
                  ->Add([this] { return StartMediation(); }, 1)
                  ->Add([this, placementName] { return _mediation.ShowRewardedVideo(placementName); }, 1);
  show->Do();
  return show;
}

void RewardedAdsService::GiveUpAd() { _mediation.GiveUpRewardedVideo(); }

// The mediation's first report decides. If it has no ad then, every show fails until it reports one.
std::shared_ptr<IPromise<>> RewardedAdsService::StartMediation() {
  if (_start) return _start;
  _start = Make<Promise<>>();
  if (!_settings || !_settings->DisplayadEnabled) {
    Log::Info(this, "RewardedAds: adsDisplaySettings.DisplayadEnabled is false");
    OnAdUnavailable();
  } else if (_isStarted) {  // for another player
    _start->Dispatch();
  } else {
    _isStarted = true;
    _mediation.Initialise({.UserId = std::to_string(_settings->UserId), .AppKey = _settings->AppKey});
    Log::Info(this, "IronSource Initialized");
    kit::Events::SendInGameEvent({{"eventName", "rewarded_ads_initialised"}});
  }
  return _start;
}

void RewardedAdsService::OnAdAvailable() {
  _isAdAvailable = true;
  if (_start && _start->State() == PromiseState::Failed) _start = nullptr;
  if (_start) _start->Dispatch();
}

void RewardedAdsService::OnAdUnavailable() {
  _isAdAvailable = false;
  if (_start) _start->ReportFail(std::make_exception_ptr(Exception("Video Ad not Available...")));
}

void RewardedAdsService::ForgetPlayer() { _settings = nullptr, _refresh = nullptr, _start = nullptr; }

}  // namespace qs::marketing
