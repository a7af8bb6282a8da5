#include "client/features/marketing/ads/impl/show_ads_command.h"

#include <utility>

#include "base/scope_guard.h"
#include "base/text.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/app/foreground_service.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/audio/audio_clip.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/marketing/ads/impl/ad_request.h"
#include "client/features/marketing/rewarded_ads_service.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::marketing {

std::shared_ptr<IPromise<WatchAdResponse>> ShowAdsCommand::Execute(const std::string& placementName) {
  auto outcome = Make<Promise<WatchAdResponse>>();
  const bool isShowingAd = _uiState.GetActiveStatus(app::UIState::WaitingForAds);  // the player tapped twice
  if (!isShowingAd) Spawn(Show(placementName, outcome));
  return outcome;
}

// The client can be destroyed while the screen still turns for the popup. The guards hold the container weakly, so they
// then leave its services alone.
Task<> ShowAdsCommand::Show(std::string placementName, std::shared_ptr<IPromise<WatchAdResponse>> outcome) {
  _uiState.UpdateState(app::UIState::WaitingForAds, true);
  const ScopeGuard end(Action(&_container, [this] { _uiState.UpdateState(app::UIState::WaitingForAds, false); }));
  const bool hasPlacement = !Trim(placementName).empty();
  outcome->Dispatch(hasPlacement ? co_await Play(std::move(placementName)) : ReportMissingAd());
  _ads.Refresh();  // the placement may have to wait now
}

WatchAdResponse ShowAdsCommand::ReportMissingAd() {
  _analytics.LogDisplayAdNoneAvailable();
  _analytics.LogDisplayAdClosed();
  _errors.Report(errors::QsError::NoAdsAvailable());
  return WatchAdResponse::NoAdsAvailable;
}

Task<WatchAdResponse> ShowAdsCommand::Play(std::string placementName) {
  _backgroundRestarts.BlockRestartInBackground();
  _foreground.SetEnabled(false);
  SetMusicPaused(true);
  const ScopeGuard end(Action(&_container, [this] {
    _backgroundRestarts.UnblockRestartInBackground();
    _foreground.SetEnabled(true);
    SetMusicPaused(false);
    _audio.SetMuteAll(false, audio::MuteReason::TemporaryMute);
  }));

  // Only the popup keeps the request. If it cannot open, the request is dropped, and this wait ends.
  AdRequest request{.PlacementName = std::move(placementName)};
  const Task<WatchAdResponse> response = request.Response.GetTask();
  _viewManager.OpenView(views::ViewDefinitions::WaitForAdsPopup, {.Payload = views::Payload(std::move(request))});
  _analytics.LogDisplayAdOpened();
  co_return co_await response;
}

void ShowAdsCommand::SetMusicPaused(bool isPaused) {
  if (const auto music = _audio.GetPlayingAudioClipByGroup("Music")) music->SetPause(isPaused);
}

}  // namespace qs::marketing
