/*
 * Turns the mediation SDK's callbacks into promises, analytics events and the provider's own
 * events. The constructor subscribes to everything, but shows are refused until Initialise has
 * started the SDK. A rewarded video is kept in _video from the request until OnClosed fulfils its
 * promise or OnShowFailed fails it, while the reward arrives separately through OnRewarded.
 * Interstitials take another path: they are handed to _interstitials, and only its availability is
 * passed on from here.
 */
#include "client/features/marketing/ads/impl/iron_source_provider.h"

#include <utility>
#include <vector>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/promise_utils.h"
#include "base/text.h"
#include "client/core/analytics/kit/events.h"
#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/features/notices/gdpr/gdpr_service.h"

namespace qs::marketing {
namespace {

const std::vector<std::string> kAdUnits = {"interstitial", "rewardedvideo"};

// The name gets a common prefix, so "ready" is sent as "ironsource_video_ad_ready".
void SendVideoEvent(const std::string& what, const JsonObject& details = {}) {
  JsonObject event{{"eventName", "ironsource_video_ad_" + what}};
  event.insert(details.begin(), details.end());
  kit::Events::SendInGameEvent(std::move(event));
}

// Gives a promise that has already failed, so callers handle a refusal in the same way as a
// failure during the show.
std::shared_ptr<IPromise<>> FailedShow(AdsErrorType type, const std::string& message, const std::string& placement) {
  return FailedPromise(std::make_exception_ptr(AdsProviderException(type, message, placement)));
}

}  // namespace

IronSourceProvider::IronSourceProvider() {
  _gdpr.ConsentUpdated += {this, &IronSourceProvider::OnConsentUpdated};
  _engine.OnPause += {this, &IronSourceProvider::OnPause};

  _sdk.OnRewardedVideoAdAvailableEvent += {this, [this](const auto&) { OnAvailable(); }};
  _sdk.OnRewardedVideoAdUnavailableEvent += {this, &IronSourceProvider::OnUnavailable};
  _sdk.OnRewardedVideoAdReadyEvent += {this, [](const auto&) { SendVideoEvent("ready"); }};
  _sdk.OnRewardedVideoAdOpenedEvent += {this, [](const auto&) { SendVideoEvent("opened"); }};
  _sdk.OnRewardedVideoAdClosedEvent += {this, [this](const auto&) { OnClosed(); }};
  _sdk.OnRewardedVideoAdRewardedEvent += {this, [this](const auto& placement, const auto&) { OnRewarded(placement); }};
  _sdk.OnRewardedVideoAdShowFailedEvent += {this, [this](const auto& error, const auto&) { OnShowFailed(error); }};
  _sdk.OnRewardedVideoAdLoadFailedEvent += {this, [](const auto&) { SendVideoEvent("load_failed"); }};
  _sdk.OnRewardedVideoAdClickedEvent += {this, [](const IIronSource::Placement& placement, const auto&) {
                                           // A click without a placement sends no event, since
                                           // there is no name to report.
                                           if (placement) {
                                             SendVideoEvent("clicked", {{"placementName", placement->PlacementName}});
                                           }
                                         }};
  _interstitials->AvailabilityChanged +=
      {this, [this](bool isAvailable) { OnInterstitialAvailabilityChanged(isAvailable); }};
}

void IronSourceProvider::Initialise(const AdsProviderConfig& config) {
  // A repeated call changes nothing, not even the user ID. Another player is set with SetUserId.
  if (_isInitialised) {
    return Log::Info(this, "Attempted to initialise when IronSource agent is already initialised, ignoring call");
  }
  // Set before the SDK calls, so a listener that runs during Init already finds the provider
  // started.
  _isInitialised = true;
  _userId = config.UserId;
  _sdk.SetUserId(config.UserId);
  Log::Debug(this, "Initialising with adUnit: {0}", Join(kAdUnits, ", "));
  _sdk.SetMetaData("is_test_suite", "disabled");
  _sdk.Init(config.AppKey, kAdUnits);
  _interstitials->Load();
}

void IronSourceProvider::SetUserId(const std::string& userId) {
  // The exchange stores the new ID and returns the old one, so the SDK hears only of changes: with
  // "7" stored, "7" does nothing and "8" is passed on. Before the start the ID isn't even stored,
  // because Initialise brings its own.
  if (_isInitialised && std::exchange(_userId, userId) != userId) _sdk.SetUserId(userId);
}

void IronSourceProvider::OnPause(bool isPaused) {
  if (_isInitialised) _sdk.OnApplicationPause(isPaused);
}

// The key asks whether the data must not be sold, so it is the opposite of the consent.
void IronSourceProvider::OnConsentUpdated(bool hasConsent) {
  // Unlike OnPause, this doesn't wait for the start, so a consent that is known early reaches the
  // SDK before Init.
  _sdk.SetMetaData("do_not_sell", hasConsent ? "false" : "true");
  _sdk.SetConsent(hasConsent);
  Log::Debug(this, "The player's consent to the sale of data is configured as: {0}", hasConsent);
}

bool IronSourceProvider::IsPlacementCapped(const std::string& placement) const {
  // An empty placement counts as not capped, and the SDK isn't asked before the start.
  return _isInitialised && !placement.empty() && _sdk.IsRewardedVideoPlacementCapped(placement);
}

std::shared_ptr<IPromise<>> IronSourceProvider::RefuseBeforeStart(const std::string& kind,
                                                                  const std::string& placement) const {
  const std::string message =
      Format("Attempted to show {0} when IronSource agent is not initialised (placement: {1})", kind, placement);
  Log::Info(this, "{0}", message);
  return FailedShow(AdsErrorType::AgentNotInitialised, message, placement);
}

std::shared_ptr<IPromise<>> IronSourceProvider::ShowRewardedVideo(const std::string& placement) {
  // Sent for every request, also for one that is refused or joins a running show, so it doesn't
  // count videos that were really shown.
  SendVideoEvent("show", {{"placementName", placement}});
  if (!_isInitialised) return RefuseBeforeStart("video", placement);
  // The second caller gets the first one's promise, even if it named another placement.
  if (_video) {
    Log::Info(this, "A show rewarded video request is currently in-flight");
    return _video->Result;
  }
  // The cap is checked first, so a capped placement is reported as PlacementCapReached even when
  // there is no video either.
  const bool isCapped = IsPlacementCapped(placement);
  if (isCapped || !_sdk.IsRewardedVideoAvailable()) {
    const auto type = isCapped ? AdsErrorType::PlacementCapReached : AdsErrorType::VideoNotAvailable;
    Log::Info(this, "Fail to Show Video with errorType: {0}", type);
    return FailedShow(type, "Video is unavailable", placement);
  }
  // Stored before the SDK is called, so that a callback during the call finds it. The local
  // pointer keeps the promise for the return, even if such a callback has already cleared _video.
  const auto video = std::make_shared<const Video>(placement);
  _video = video;
  Log::Debug(this, "RequestVideo placementName: {0}", placement);
  _sdk.ShowRewardedVideo(placement);
  return video->Result;
}

std::shared_ptr<IPromise<>> IronSourceProvider::ShowInterstitial(const std::string& placement) {
  return _isInitialised ? _interstitials->Show(placement) : RefuseBeforeStart("interstitial ad", placement);
}

void IronSourceProvider::OnAvailable() {
  SendVideoEvent("available", {{"isAvailableFlag", true}});
  OnRewardedVideoAdAvailable();
}

// This doesn't end a show, because the mediation also reports it while the last video plays.
void IronSourceProvider::OnUnavailable() {
  SendVideoEvent("available", {{"isAvailableFlag", false}});
  OnRewardedVideoAdUnavailable();
}

void IronSourceProvider::OnRewarded(const IIronSource::Placement& placement) {
  if (placement) SendVideoEvent("rewarded", {{"placementName", placement->PlacementName}});
  // Once the video is closed or given up, a reward still reaches analytics but is no longer
  // announced to listeners.
  if (_video) OnVideoAdRewarded();
}

// Forgets the video before it tells the caller, who may show the next one.
void IronSourceProvider::OnClosed() {
  SendVideoEvent("closed");
  if (const auto video = std::exchange(_video, nullptr)) video->Result->Dispatch();
}

// A null error is logged with a fixed text and sends no "failed" event. The SDK's code and
// description go to the log and analytics only; the caller's exception has a general message.
void IronSourceProvider::OnShowFailed(const IIronSource::Error& error) {
  const std::string warning = error ? Format("IronSource: showVideoError code={0} {1}", error->Code, error->Description)
                                    : "OnVideoAdShowFailed invoked with a null IronSourceError object";
  Log::Warn(this, "{0}", warning);
  if (error) SendVideoEvent("failed", {{"errorMessage", warning}});
  // Cleared before the promise fails, so a caller that retries at once starts a new show instead
  // of joining the failed one.
  const auto video = std::exchange(_video, nullptr);
  if (!video) return Log::Warn(this, "videoToken is null during the call of OnVideoAdShowFailed");
  video->Result->ReportFail(std::make_exception_ptr(
      AdsProviderException(AdsErrorType::VideoFailedToShow, "Failed to show video", video->Placement)));
}

}  // namespace qs::marketing
