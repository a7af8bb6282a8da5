/*
 * Runs one rewarded ad behind a popup and turns whatever happens into a single answer to the
 * requester. The ad is requested once the opening transition has finished. Completion, failure, a
 * lost connection and the close button all lead to End, which lets the first outcome through, logs
 * it and then answers through the request's response. An alarm uncovers the close button if the
 * wait drags on.
 */
#include "client/features/marketing/ads/ui/wait_for_ads_popup_presenter.h"

#include <utility>

#include "base/promise_group.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/core/network/network_reachability.h"
#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/features/marketing/ads/impl/rewarded_ads_service.h"
#include "engine/waits.h"

namespace qs::marketing {
namespace {

const TimeSpan kPatience = TimeSpan::FromSeconds(30);

}  // namespace

void WaitForAdsPopupPresenter::Initialize() {
  _interactions.StartRecording(monitoring::Interaction::Ads);
  IgnoreBackButton = true;
  _reachability.ReachabilityChanged += {this, &WaitForAdsPopupPresenter::OnReachabilityChanged};
  _engine.OnPause += {this, &WaitForAdsPopupPresenter::OnPause};
  View().CloseClicked += {this, [this] {
                            _ads.GiveUpAd();
                            End(WatchAdResponse::Cancelled);
                          }};
}

void WaitForAdsPopupPresenter::Dispose() {
  StopWaitingForAd();
  _interactions.StopRecording();
  // Releases a requester who is still waiting when the popup goes away without an outcome. A
  // response that has been set already stays as it is.
  _request.Response.TrySetCancelled();
}

void WaitForAdsPopupPresenter::OnTransitionInFinished() {
  // From here on a lost connection or a resume counts; before this both are ignored.
  _isStarted = true;
  OfferToCancelLater();
  _show = _ads.ShowRewardedAd(_request.PlacementName);
  // The handlers are attached after the promise is stored, so that End finds it in the field and
  // can dispose of it even if a handler runs at once.
  _show->Then({this, [this] { End(WatchAdResponse::Complete); }});
  _show->Fail({this, &WaitForAdsPopupPresenter::OnShowFailed});
}

void WaitForAdsPopupPresenter::OnShowFailed(const std::exception_ptr& failure) {
  // An aborted show is not reported as an error, but it still ends the popup as failed.
  if (!As<OperationAbortedException>(failure))
    _errors.Report(errors::QsError::NoAdsAvailable().CloneWithException(failure));
  End(WatchAdResponse::Failed);
}

void WaitForAdsPopupPresenter::OnReachabilityChanged(bool isReachable) {
  if (isReachable || !IsShowing()) return;
  _errors.Report(errors::QsError::LostConnectionWhileShowingAnAd());
  End(WatchAdResponse::Failed);
}

void WaitForAdsPopupPresenter::OnPause(bool isPaused) {
  if (!isPaused && IsShowing()) OfferToCancelLater();
}

// The ad covers the popup and pauses the client. If the player still sees the popup after this time, no ad will come.
void WaitForAdsPopupPresenter::OfferToCancelLater() {
  // The action is bound to the same object and method each time, so removing it drops the alarm
  // set earlier and the wait starts anew. If the client resumes 20 seconds into the first wait,
  // the button is due at 50 seconds and not at 30.
  const Action offer(this, &WaitForAdsPopupPresenter::OfferToCancel);
  _timeManager.RemoveAlarm(offer);
  _timeManager.AddAlarm(kPatience, offer);
}

void WaitForAdsPopupPresenter::OfferToCancel() {
  // The alarm is not removed when an outcome is settled, so it can go off while the response is
  // still delayed. The button then stays hidden.
  if (IsShowing()) View().ShowAdCancelButton();
}

// Otherwise an ad that has not begun yet could begin after the player has gone on.
void WaitForAdsPopupPresenter::StopWaitingForAd() {
  // Null if the popup goes away before its opening transition has finished.
  if (_show) _show->Dispose();
}

void WaitForAdsPopupPresenter::End(WatchAdResponse response) {
  // Sets the flag and tests its old value in one step. If a lost connection has ended the popup as
  // failed, a later completion returns here and is neither logged nor answered.
  if (std::exchange(_hasEnded, true)) return;
  StopWaitingForAd();
  if (response == WatchAdResponse::Complete) _analytics.LogDisplayAdCompleted();
  if (response == WatchAdResponse::Cancelled) _analytics.LogDisplayAdCancelled();
  if (response == WatchAdResponse::Failed) _analytics.LogDisplayAdFailed();
  _analytics.LogDisplayAdClosed();
  Spawn(Respond(response));
}

// On some devices the screen needs a moment to turn back after an ad.
Task<> WaitForAdsPopupPresenter::Respond(WatchAdResponse response) {
  const auto settings = _featureFlags.GetSetting<const app::AdsRotationDurationFeatureSetting>();
  // Without the setting the delay is zero seconds.
  co_await Delay(TimeSpan::FromSeconds(settings ? settings->Delay : 0), Token());
  _request.Response.TrySetResult(response);
}

}  // namespace qs::marketing
