/*
 * Runs the star map screen: loads its data, fills the view, keeps the countdowns of the timed
 * constellations going and turns clicks into commands. Initialize hooks up the view's events and
 * spawns Load, which goes on to ShowMap once the data is there, unless the player has left. Icons
 * follow in spawned tasks of their own, so the map does not wait for them. Clock ticks start near
 * the end of ShowMap and work on the two optional end times that ShowConstellation sets.
 */
#include "client/features/starscapes/home/ui/starscapes_home_presenter.h"

#include <utility>

#include "base/promise_bridge.h"
#include "base/when_all.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/starscapes/assets/starscapes_asset_download_manager.h"
#include "client/features/starscapes/assets/starscapes_icon_asset.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/starscapes/starscapes_v2_analytics_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {

using app::UIState;

namespace {

constexpr const char* kIntroSeenFlag = "starscapes_past_constellations_intro_seen";
// The intro needs strictly more than this left: with 60 seconds to go it stays away, with 61 it
// can open.
const TimeSpan kOneMinute = TimeSpan::FromMinutes(1);

}  // namespace

void StarscapesHomePresenter::Initialize() {
  _uiState.UpdateState(UIState::StarscapesHome, true);
  _interactions.StartRecording(monitoring::Interaction::StarscapesNonLinear);
  ListenToView();
  Spawn(Load());
}

void StarscapesHomePresenter::ListenToView() {
  auto& view = View();
  view.CloseClicked += {this, &StarscapesHomePresenter::OnCloseClicked};
  view.SectorButtonClicked += {this, [this](const auto& sector) { _openSector.Execute({sector}, true); }};
  view.TemporalConstellationButtonClicked += {this, &StarscapesHomePresenter::OpenConstellation};
  view.ZarnelButtonClicked +=
      {this, [this] { _openSeasons.Execute(UIState::Rewards, /*closePopups=*/true, UIState::StarscapesHome); }};
  view.SectorExploredAnimationSeen +=
      {this, [this](const auto& sector) { _home.SetFirstTimeExploredAnimationSeen(*sector); }};
  view.TemporalConstellationExploredAnimationSeen +=
      {this, [this](const auto& constellation) { _home.SetFirstTimeExploredAnimationSeen(*constellation); }};
}

// Takes back what Initialize set: the UI state flag and the recording. The countdown is null if no
// revived satellite was shown, for example when the player leaves during the load.
void StarscapesHomePresenter::Dispose() {
  _uiState.UpdateState(UIState::StarscapesHome, false);
  if (_reviveCountdown) _reviveCountdown->Dispose();
  _interactions.StopRecording();
  _analytics.LogStarscapesV2CloseEvent();
}

Task<> StarscapesHomePresenter::Load() {
  try {
    // The map waits for both, so a failure that surfaces here, even one of the rewards alone, ends
    // in OnLoadFailed and no map is shown.
    co_await WhenAll({_home.LoadHome(/*includeSeasonalConstellation=*/true), ToTask(_refreshRewards.Execute())});
  } catch (...) {
    co_return OnLoadFailed(std::current_exception());
  }
  if (!HasPlayerLeft()) ShowMap();
}

void StarscapesHomePresenter::ShowMap() {
  // Read before the sectors are shown: the explored home sector then marks its animation as seen.
  const auto home = HomeSectorProgress::Of(_home.Sectors());
  View().ConfigureSectors(_home.Sectors(), home, _home.IsStarscapesLinearProgressCopied());
  for (const auto& each : _home.Sectors()) Spawn(ShowSectorIcon(each));
  ShowSeasonalConstellation(home);
  ShowThemedConstellation(home);
  // Subscribed after the constellations are laid out, so no tick comes before their items and end
  // times are set, and a failed load brings no ticks at all.
  _time.TimeChanged += {this, &StarscapesHomePresenter::OnTimeChanged};
  _openOnBoarding.Execute();
}

void StarscapesHomePresenter::ShowSeasonalConstellation(HomeSectorProgress home) {
  const auto constellation = _seasonal.CurrentConstellation();
  if (!constellation) return;
  ShowConstellation(constellation, home);
  if (home.IsCompleted) ShowRevivedSatellite();
}

void StarscapesHomePresenter::ShowThemedConstellation(HomeSectorProgress home) {
  const auto constellation = _themed.CurrentConstellation();
  if (!constellation) return View().ClearThemedConstellation();
  ShowConstellation(constellation, home);
}

void StarscapesHomePresenter::ShowConstellation(std::shared_ptr<TemporalConstellation> constellation,
                                                HomeSectorProgress home) {
  const auto type = constellation->Type();
  const DateTime end = constellation->ActiveTo();
  View().ConfigureConstellation(constellation, home);
  // An end in the future goes into the member that OnTimeChanged counts down. One that has passed
  // is shown as ended at once and is not stored, so no tick deals with it again.
  if (end > Now()) {
    (type == TemporalConstellationType::Seasonal ? _seasonalEnd : _themedEnd) = end;
  } else {
    View().UpdateTimer(type, TimeSpan());
    View().OnConstellationEnd(type);
  }
  Spawn(ShowConstellationIcon(std::move(constellation)));
}

void StarscapesHomePresenter::ShowRevivedSatellite() {
  if (!_seasonal.HasRevivedConstellation()) return;
  const auto revived = _seasonal.RevivedConstellation();
  const bool isIntroduced = ShouldIntroducePastConstellations(*revived);
  if (isIntroduced) {
    const Action onClosed(this, [this] { View().OnPastConstellationsIntroPopupClosed(); });
    _viewManager.OpenView(views::ViewDefinitions::StarscapesPastContellationIntroPopup,
                          {.Payload = views::Payload(onClosed)});
  }
  _reviveCountdown = Make<widgets::TimerViewModel>(_time, _serverTime, revived->ReviveTo(), revived->ReviveDuration());
  // A completed constellation still gets its satellite, but its timer is not set running.
  _reviveCountdown->SetTimerRunning(!revived->IsCompleted());
  _reviveCountdown->TimerExpired += {this, &StarscapesHomePresenter::OnReviveEnded};
  View().ConfigureRevivedSatellite(revived, _reviveCountdown, isIntroduced);
}

bool StarscapesHomePresenter::ShouldIntroducePastConstellations(const TemporalConstellation& revived) const {
  // The default of true makes a missing flag count as seen, so the intro needs an explicit false.
  return !revived.IsCompleted() && !_userFlags.GetFlag(kIntroSeenFlag, /*defaultValue=*/true) &&
         revived.ReviveTo() - Now() > kOneMinute;
}

void StarscapesHomePresenter::OnReviveEnded() { View().HideRevivedSatellite(); }

Task<> StarscapesHomePresenter::ShowSectorIcon(std::shared_ptr<Sector> sector) {
  if (const auto icon = co_await WaitForIcon(_assets.GetSectorIcon(*sector))) View().ShowSectorIcon(*sector, icon);
}

Task<> StarscapesHomePresenter::ShowConstellationIcon(std::shared_ptr<TemporalConstellation> constellation) {
  if (const auto icon = co_await WaitForIcon(_assets.GetConstellationIcon(*constellation))) {
    View().ShowConstellationIcon(*constellation, icon);
  }
}

Task<std::shared_ptr<const Sprite>> StarscapesHomePresenter::WaitForIcon(
    Task<std::shared_ptr<StarscapesIconAsset>> download) {
  // The callers are spawned and not awaited, so a failed download is caught here and becomes null
  // for them.
  try {
    const auto asset = co_await std::move(download);
    if (!HasPlayerLeft()) co_return asset->Icon.Get();
  } catch (...) {
    OnIconFailed(std::current_exception());
  }
  co_return nullptr;
}

void StarscapesHomePresenter::OnIconFailed(const std::exception_ptr& failure) {
  // The exchange must come last: a cancellation, or a failure after the player has left, then does
  // not use up the single popup. If three icons fail, the first sets the flag and goes on, and the
  // other two find it true and return.
  if (HasPlayerLeft() || IsCancellation(failure) || std::exchange(_hasIconFailed, true)) return;
  auto configuration = popups::GenericReloadPopupConfigurations::SectorDataConfiguration;
  configuration.Uid = _errors.ReportNewRelicHandledException(
      errors::AssetError::GenericAssetError().CloneWithException(failure), errors::ErrorSeverity::Silent);
  views::QuellstarViewManagerExtensions::OpenStarscapesGenericReloadDataPopup(
      _viewManager, std::move(configuration), {this, &StarscapesHomePresenter::CloseView});
}

void StarscapesHomePresenter::OnTimeChanged(float) {
  // The seasonal result is dropped, because its item stays on the map in its ended state. A themed
  // end makes the presenter ask the model again, which shows another constellation or clears the
  // place.
  UpdateCountdown(_seasonalEnd, _seasonal, TemporalConstellationType::Seasonal);
  if (UpdateCountdown(_themedEnd, _themed, TemporalConstellationType::Themed)) {
    ShowThemedConstellation(HomeSectorProgress::Of(_home.Sectors()));
  }
}

// With an end of 12:00:00, a tick at 11:59:30 shows 30 seconds and returns false. A tick at
// 12:00:00 leaves zero, which is not above zero, so the end is reset, the view and the model are
// told, and the result is true. The next tick finds no end and returns at once, so one end is
// handled once.
bool StarscapesHomePresenter::UpdateCountdown(std::optional<DateTime>& end,
                                              StarscapesTemporalConstellationsModel& model,
                                              TemporalConstellationType type) {
  if (!end) return false;
  const TimeSpan remaining = *end - Now();
  if (remaining > TimeSpan()) {
    View().UpdateTimer(type, remaining);
    return false;
  }
  end.reset();
  View().OnConstellationEnd(type);
  model.ExpireCurrentConstellation();
  return true;
}

DateTime StarscapesHomePresenter::Now() const { return _serverTime.Time().Now(); }

void StarscapesHomePresenter::OpenConstellation(std::shared_ptr<TemporalConstellation> constellation) {
  // Must come before the pointer is moved into the command.
  if (_seasonal.IsConstellationRevivedConstellation(*constellation)) {
    _analytics.LogStarscapesRevivedConstellationViewed(constellation->Id());
  }
  _openConstellation.Execute(std::move(constellation));
}

void StarscapesHomePresenter::OnCloseClicked() {
  // The reload popup for icons calls CloseView directly; this path, for the close button, also
  // tells the home model.
  CloseView();
  _home.HandleHomeViewClosed();
}

}  // namespace qs::starscapes
