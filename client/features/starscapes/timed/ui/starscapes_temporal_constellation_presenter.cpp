/*
 * Drives a carousel of timed constellations and the panel that describes the one in its centre.
 * The list is loaded and sorted once; after that, positions in it (_active, _current, _revived)
 * decide what is drawn. Clicks, swipes and clock ticks move these positions, then ShowActive
 * refreshes the panel and FillCarousel the slots, whose drawings arrive later in coroutines.
 * Animated moves come in two halves: one handler starts the move and hides the navigation buttons,
 * and the handlers for its end refill the slots and bring the buttons back.
 */
#include "client/features/starscapes/timed/ui/starscapes_temporal_constellation_presenter.h"

#include <algorithm>
#include <utility>

#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/starscapes/assets/starscapes_asset_download_manager.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_home_model.h"
#include "client/features/starscapes/starscapes_extensions.h"
#include "client/features/starscapes/starscapes_v2_analytics_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {
namespace {

constexpr float kFutureConstellationDisplayDelay = 3;

}  // namespace

void StarscapesTemporalConstellationPresenter::Initialize() {
  ListenToView();
  // Set before the load starts, because OnLoaded clears it; the other way round, a load that
  // finished at once would leave the screen loading.
  View().SetLoadingState(true);
  Spawn(Load());
}

void StarscapesTemporalConstellationPresenter::ListenToView() {
  auto& view = View();
  view.CloseClicked += {this, &StarscapesTemporalConstellationPresenter::OnCloseClicked};
  view.ActiveConstellation->BuyPlanetsClicked += {this, &StarscapesTemporalConstellationPresenter::BuyPlanets};
  // The lambda reads _current at the click, since clock ticks can change it after this
  // subscription.
  view.NavigateToCurrentConstellation += {this, [this] { FadeTo(_current); }};
  view.NavigateToRevivedConstellation += {this, &StarscapesTemporalConstellationPresenter::OnNavigateToRevived};
  view.ScrollLeft += {this, [this] { OnScroll(-1); }};
  view.ScrollRight += {this, [this] { OnScroll(1); }};
  view.ScrollEnded += {this, &StarscapesTemporalConstellationPresenter::OnScrollEnded};
  view.FadeOutEnded += {this, &StarscapesTemporalConstellationPresenter::OnFadeOutEnded};
  view.FadeInEnded += {this, &StarscapesTemporalConstellationPresenter::OnFadeInEnded};
  view.ZarnelButtonClicked += {this, [this] {
                                 _openSeasons.Execute(app::UIState::Rewards, /*closePopups=*/true,
                                                      app::UIState::StarscapesSeasonalConstellation);
                               }};
  view.GalaxyButtonClicked += {this, [this] { _viewManager.OpenView(views::ViewDefinitions::StarscapesHome); }};
}

Task<> StarscapesTemporalConstellationPresenter::Load() {
  try {
    co_await _model.LoadTemporalConstellations();
  } catch (...) {
    co_return OnLoadFailed(std::current_exception());
  }
  // The player may have closed the screen during the await. This also stands outside the try
  // block, so an exception from OnLoaded is not reported as a failed load.
  if (!HasPlayerLeft()) OnLoaded();
}

void StarscapesTemporalConstellationPresenter::OnLoaded() {
  _constellations = _model.TemporalConstellations();
  // The code below dereferences At(_current), which would be null for an empty list.
  if (_constellations.empty()) return LeaveForHome();
  // Sorting comes before any IndexOf, because the positions stored below would otherwise point at
  // the wrong entries. Equal start times keep the model's order.
  std::ranges::stable_sort(_constellations, {}, [](const auto& each) { return each->ActiveFrom(); });
  _current = FindCurrent();
  // Without a revived constellation, null is looked up and not found, so _revived becomes kNowhere
  // and the code that goes through At skips it.
  _revived = IndexOf(_model.HasRevivedConstellation() ? _model.RevivedConstellation() : nullptr);
  const int wanted = IndexOf(_wanted);
  _active = wanted == kNowhere ? _current : wanted;

  View().SetLoadingState(false);
  if (_extraTiers.IsFeatureEnabled()) View().ActiveConstellation->SetSeasonResetLocalisationString();
  StartReviveCountdown();
  ShowAll();
  // Subscribed after the positions are set, as OnTimeChanged relies on a valid _active and
  // _current.
  _time.TimeChanged += {this, &StarscapesTemporalConstellationPresenter::OnTimeChanged};
  At(_current)->StatusUpdated += {this, &StarscapesTemporalConstellationPresenter::OnCurrentCompleted};
}

void StarscapesTemporalConstellationPresenter::StartReviveCountdown() {
  const auto revived = At(_revived);
  if (!revived) return;
  const auto countdown =
      Make<widgets::TimerViewModel>(_time, _serverTime, revived->ReviveTo(), revived->ReviveDuration());
  // A constellation that is completed already gets a countdown that stands still.
  countdown->SetTimerRunning(!revived->IsCompleted());
  View().SetUpRevivedTimer(revived, countdown);
  revived->StatusUpdated += {this, &StarscapesTemporalConstellationPresenter::OnRevivedCompleted};
}

std::shared_ptr<TemporalConstellation> StarscapesTemporalConstellationPresenter::At(int index) const {
  // With three constellations, 0 to 2 give an entry, while -1 and 3 give null, so callers can
  // probe a neighbour without checking the bounds first.
  return index >= 0 && index < std::ssize(_constellations) ? _constellations[index] : nullptr;
}

int StarscapesTemporalConstellationPresenter::IndexOf(
    const std::shared_ptr<TemporalConstellation>& constellation) const {
  // Compares pointers, not ids: another object for the same constellation is not found.
  const auto found = std::ranges::find(_constellations, constellation);
  return found == _constellations.end() ? kNowhere : static_cast<int>(found - _constellations.begin());
}

// Without a current constellation, the last one stands for it.
int StarscapesTemporalConstellationPresenter::FindCurrent() {
  const int current = IndexOf(_model.CurrentConstellation());
  // An end equal to now is not over yet, which agrees with the free StatusOf, where it still
  // counts as Present.
  _isCurrentOver = current != kNowhere && At(current)->ActiveTo() < Now();
  return current == kNowhere ? static_cast<int>(_constellations.size()) - 1 : current;
}

TemporalConstellationStatus StarscapesTemporalConstellationPresenter::StatusOf(
    const std::shared_ptr<TemporalConstellation>& constellation) const {
  // The qualified name reaches the free function; the bare name would find this member instead.
  return starscapes::StatusOf(*constellation, Now());
}

DateTime StarscapesTemporalConstellationPresenter::Now() const { return _serverTime.Time().Now(); }

void StarscapesTemporalConstellationPresenter::ShowAll() {
  FillCarousel();
  ShowActive();
  UpdateScrollLimits();
  UpdateNavigationButtons();
}

// Needs _active inside the list, because StatusOf dereferences the entry. The status is remembered
// so that OnTimeChanged can tell when the panel is out of date.
void StarscapesTemporalConstellationPresenter::ShowActive() {
  const auto active = At(_active);
  _shownStatus = StatusOf(active);
  _model.SetActiveShopConstellation(active);
  View().ActiveConstellation->SetConstellation(active, _shownStatus);
}

void StarscapesTemporalConstellationPresenter::UpdateScrollLimits() {
  // With five constellations, position 0 allows only right, position 4 only left, and a single
  // constellation allows neither.
  View().SetCanScroll(/*canScrollRight=*/_active < std::ssize(_constellations) - 1, /*canScrollLeft=*/_active != 0);
}

void StarscapesTemporalConstellationPresenter::UpdateNavigationButtons() {
  const auto active = At(_active);
  View().UpdateNavigationButtonsVisibility(StatusOf(active), active->Id());
}

void StarscapesTemporalConstellationPresenter::FillCarousel() {
  // A new number makes the drawings still loading for the previous filling stale, so that they
  // cannot land in a slot that now shows something else.
  const int filling = ++_filling;
  const auto& slots = View().Elements;
  // Puts _active in the middle. With five slots and _active at 0, first is -2: slots 0 and 1 are
  // hidden and slot 2 shows the active one.
  const int first = _active - (static_cast<int>(slots.size()) - 1) / 2;
  for (std::size_t i = 0; i < slots.size(); ++i) {
    const auto constellation = At(first + static_cast<int>(i));
    if (!constellation) {
      slots[i]->Owner().SetActive(false);
      continue;
    }
    const auto status = StatusOf(constellation);
    slots[i]->SetConstellationType(status);
    if (status == TemporalConstellationStatus::Future) {
      slots[i]->DisplayFutureConstellation();
    } else {
      slots[i]->DisplayLoadingState();
      Spawn(ShowDrawing(i, constellation, filling));
    }
  }
}

Task<> StarscapesTemporalConstellationPresenter::ShowDrawing(std::size_t slot,
                                                             std::shared_ptr<TemporalConstellation> constellation,
                                                             int filling) {
  std::shared_ptr<StarscapesConstellationConfiguration> drawing;
  try {
    drawing = co_await _assets.GetStarscapesConstellationConfiguration(*constellation);
  } catch (...) {
    // Checked before anything is shown: a stale, abandoned or cancelled request must not open a
    // popup or touch a slot.
    if (filling != _filling || HasPlayerLeft() || IsCancellation(std::current_exception())) co_return;
    // Compared with _active as it is now, which a scroll may have moved since the slots were
    // filled. A failure of the active one opens the reload popup.
    if (constellation == At(_active)) co_return OnDrawingFailed();
    co_return View().Elements[slot]->DisplayFutureConstellation();  // the others can still be played
  }
  if (filling != _filling || HasPlayerLeft()) co_return;
  const auto& element = View().Elements[slot];
  element->SetConstellationType(StatusOf(constellation));  // it may have changed meanwhile
  element->DisplayConstellation(*constellation, drawing);
}

void StarscapesTemporalConstellationPresenter::OnDrawingFailed() {
  views::QuellstarViewManagerExtensions::OpenStarscapesGenericReloadDataPopup(
      _viewManager, popups::GenericReloadPopupConfigurations::SeasonalConstellationsDataConfiguration,
      {this, &StarscapesTemporalConstellationPresenter::LeaveForHome});
}

void StarscapesTemporalConstellationPresenter::OnScroll(int direction) {
  if (!At(_active + direction)) return;
  View().DisableNavigationButtons();
  _active += direction;
  // The panel switches at once, but the slots wait for OnScrollEnded, since they belong to the
  // running animation.
  ShowActive();
}

void StarscapesTemporalConstellationPresenter::OnScrollEnded() {
  // The view locked scrolling when the rotation began, and this opens it again within the limits
  // of the new position.
  UpdateScrollLimits();
  FillCarousel();
  UpdateNavigationButtons();
}

void StarscapesTemporalConstellationPresenter::FadeTo(int index) {
  if (!At(index)) return;
  View().DisableNavigationButtons();
  View().FadeOut();
  // Just the position changes here. Panel and slots follow in OnFadeOutEnded, so that the player
  // does not see them switch.
  _active = index;
}

void StarscapesTemporalConstellationPresenter::OnFadeOutEnded() {
  ShowActive();
  UpdateScrollLimits();
  FillCarousel();
}

void StarscapesTemporalConstellationPresenter::OnFadeInEnded() {
  // The navigation buttons stay hidden through both halves of the fade, so a click cannot start
  // another fade in between.
  UpdateNavigationButtons();
  UpdateScrollLimits();
}

void StarscapesTemporalConstellationPresenter::OnNavigateToRevived() {
  if (const auto revived = At(_revived)) _analytics.LogStarscapesRevivedConstellationViewed(revived->Id());
  FadeTo(_revived);
}

void StarscapesTemporalConstellationPresenter::OnCurrentCompleted(const Constellation&) {
  ShowActive();
  utils::SetTimeout(View(), {this, &StarscapesTemporalConstellationPresenter::ShowNext},
                    kFutureConstellationDisplayDelay);
}

void StarscapesTemporalConstellationPresenter::ShowNext() {
  // Does nothing after the last constellation. The step counts from _current, not from _active:
  // with _current at 2, the player is taken to 3 even if he has scrolled to 0.
  if (!At(_current + 1)) return;
  _active = _current + 1;
  ShowActive();
  UpdateScrollLimits();
  FillCarousel();
}

void StarscapesTemporalConstellationPresenter::OnTimeChanged(float) {
  View().ActiveConstellation->UpdateTime(Now());
  // Must run before FindCurrent, which sets _isCurrentOver for an end that has just passed and
  // would make this call return early.
  EndCurrentIfOver();
  const int current = FindCurrent();
  // After an end, _current is kNowhere, which FindCurrent does not return for a list with entries,
  // so this branch is then certain to run. ShowAll is kept for real changes, because it requests
  // the drawings anew.
  if (current != _current) {
    _current = _active = current;
    ShowAll();
  } else if (StatusOf(_model.ActiveShopConstellation()) != _shownStatus) {
    ShowAll();  // a future constellation has begun, for example
  }
}

void StarscapesTemporalConstellationPresenter::EndCurrentIfOver() {
  const auto current = At(_current);
  if (_isCurrentOver || current->ActiveTo() >= Now()) return;
  _model.ExpireCurrentConstellation();
  if (current == _constellations.back()) {  // none follows, and this one must not end again
    _time.TimeChanged -= {this, &StarscapesTemporalConstellationPresenter::OnTimeChanged};
  }
  _current = kNowhere;  // so that what follows is shown, even if it is the same constellation
}

void StarscapesTemporalConstellationPresenter::BuyPlanets(const std::shared_ptr<TemporalConstellation>& constellation) {
  // Without an available star there is nothing to sell, and the click has no effect.
  if (auto star = StarscapesExtensions::GetNextAvailableStar(*constellation)) {
    _showPlanetShop.Execute(std::move(star), constellation->Type());
  }
}

void StarscapesTemporalConstellationPresenter::OnCloseClicked() {
  CloseView();
  // Browsing has set the model's active constellation to whatever was looked at, so it is put back
  // to the current one.
  _model.SetActiveShopConstellation(At(_current));
  _home.ReloadHome();
}

void StarscapesTemporalConstellationPresenter::LeaveForHome() {
  CloseView();
  _viewManager.OpenView(views::ViewDefinitions::StarscapesHome);
}

}  // namespace qs::starscapes
