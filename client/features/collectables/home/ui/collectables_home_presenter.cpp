/*
 * Runs the collectables home: it loads the album, lets a batch of handlers decide what comes next,
 * fills the view and plays the progress of the cards. RefreshHandlers is the hub. Changes of the
 * UI state, finished flights, loaded data and the end of a synchronisation lead there, and it
 * enables the batch only while no loading, upgrade or synchronisation is under way. The batch can
 * then call SetupView, which starts an upgrade or a synchronisation if there is progress to show.
 * When that synchronisation ends, RefreshHandlers shows the level rewards or gives the handlers
 * another turn.
 */
#include "client/features/collectables/home/ui/collectables_home_presenter.h"

#include <utility>

#include "base/log/log.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/collectables/album_extensions.h"
#include "client/features/collectables/cards/collectables_jackpot_item_upgrade_helper.h"
#include "client/features/collectables/cards/collectables_season_end_handler.h"
#include "client/features/collectables/collectables_analytics_model.h"
#include "client/features/collectables/collectables_card_reveal_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/collectables_view_assets_manager.h"
#include "client/features/collectables/collectables_wildcards_analytics_model.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/handlers/collectables_initialised_execution_handler.h"
#include "client/features/collectables/handlers/collectables_item_level_upgrade_handler.h"
#include "client/features/collectables/handlers/collectables_reward_handlers.h"
#include "client/features/collectables/handlers/collectables_set_complete_handlers.h"
#include "client/features/collectables/handlers/collectables_tutorial_handlers.h"
#include "client/features/collectables/home/ui/collectables_home_view_configuration.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/open_collectables_wildcards_cards_selection_command.h"
#include "client/features/collectables/prestige/collectables_prestige_facade.h"
#include "client/features/collectables/prestige/collectables_prestige_on_boarding_handler.h"
#include "client/features/collectables/prestige/open_collectables_prestige_on_boarding_command.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

using app::UIState;
using views::ViewDefinitions;

CollectablesHomePresenter::CollectablesHomePresenter() {
  // The order of registration is the order of urgency, so a new handler's place in this array
  // matters. SetupView takes part as the action of the first handler, which puts filling the view
  // into the same queue as the popups.
  const std::shared_ptr<popups::IHandler> mostUrgentFirst[] = {
      Make<CollectablesInitialisedExecutionHandler>(Action(this, &CollectablesHomePresenter::SetupView)),
      Make<WildCardTooltipTutorialJourneyHandler>(),
      Make<CollectablesShowMainTutorialPopupHandler>(),
      Make<UncollectedCollectableGiftRewardsHandler>(),
      Make<CollectablesShowCardsRevealHandler>(),
      Make<CollectablesHomeJackpotsSetCompleteHandler>(),
      Make<CollectablesItemLevelUpgradeHandler>(
          Callback<const ItemList&>(this, &CollectablesHomePresenter::ShowLevelUpgradeSummary)),
      Make<WildcardUpgradeRewardsDisplayHandler>(),
      Make<UnclaimedLevelRewardsHandler>(),
      Make<CollectablesCurrentSetCompleteHandler>(),
      Make<CollectablesSeasonEndHandler>(),
      Make<CollectablesPrestigeOnBoardingHandler>(Action(this, &CollectablesHomePresenter::ShowPrestigeOnBoarding)),
      Make<CollectablesTrophiesShowIntroPopupHandler>(),
  };
  for (const auto& each : mostUrgentFirst) _handlers->RegisterHandler(each);
}

void CollectablesHomePresenter::Initialize() {
  IgnoreBackButton = true;
  // The state stays active while another screen on the home's layer replaces the home. The trade screen changes it.
  const bool isReopened =
      _uiState.GetActiveStatus(UIState::CollectablesHome) || _uiState.GetActiveStatus(UIState::CollectablesTrade);
  // This must follow the reading of isReopened, which would otherwise be true at each start. It
  // also comes before the subscription below, so the home's own change does not call
  // RefreshHandlers.
  _uiState.UpdateState(UIState::CollectablesHome, true);
  _uiState.State().OnChange += {this, [this](const auto&) { RefreshHandlers(); }};
  _flights.AllAnimationsCompleted += {this, &CollectablesHomePresenter::RefreshHandlers};
  _collectables.Availability().OnChange += {this, &CollectablesHomePresenter::OnAvailabilityChanged};

  _interactions.StartRecording(monitoring::Interaction::Collectables);
  _analytics.LogCollectablesViewedEvent(_payload.SourceLocation);
  View().SetLoading(true);
  ListenToView();
  // RunningChanges goes up by one for each living AlbumChange, that is, for each request that is
  // altering the albums. While one runs, the data at hand is about to change, so the home fetches
  // it again.
  if (isReopened || _collectables.Data().RunningChanges > 0) {
    Spawn(RefreshCollectables());
  } else {
    // Even without a fetch OnDataReady has to run, because _isLoading starts as true and holds the
    // handlers back until then.
    _routines.NextFrame({this, &CollectablesHomePresenter::OnDataReady});
  }
}

void CollectablesHomePresenter::ListenToView() {
  auto& view = View();
  view.CloseClicked += {this, &CollectablesHomePresenter::OnCloseClicked};
  view.TradeButtonClicked += {this, &CollectablesHomePresenter::ShowTradeView};
  view.TrophiesButtonClicked += {this, &CollectablesHomePresenter::ShowTrophies};
  view.InfoButtonClicked += {this, [this] { _viewManager.OpenView(ViewDefinitions::CollectablesMainTutorialPopup); }};
  view.SynchroniseViewCompleteReported += {this, &CollectablesHomePresenter::RefreshHandlers};
  // Each click raises this event, so the analytics also count clicks that only show the tooltip.
  // OpenWildcardsViewClicked follows only if there are unopened wildcards.
  view.WildcardsView->WildcardsButtonClicked += {this, [this] { _wildcardsAnalytics.SendWildcardButtonEvent(); }};
  view.WildcardsView->OpenWildcardsViewClicked += {this, &CollectablesHomePresenter::ShowWildcards};

  auto& album = *view.AlbumView;
  album.AlbumSetView->OnItemSelected += {this, &CollectablesHomePresenter::ShowItem};
  album.JackpotView->OnJackpotItemSelected += {this, &CollectablesHomePresenter::ShowItem};
  album.JackpotView->JackpotRewardButton->Clicked +=
      {this, [this] { _viewManager.OpenView(ViewDefinitions::CollectablesJackpotCardsPopupView); }};
  album.PrestigeView->OnPrestigeOnBoardingRequested += {this, &CollectablesHomePresenter::ShowPrestigeOnBoarding};
}

void CollectablesHomePresenter::Dispose() {
  _handlers->Destroy();
  _interactions.StopRecording();
  SettleLevelRewards();
}

// A handler that got its turn now could open a popup over a home that is going away.
void CollectablesHomePresenter::OnTransitionOutStarted() { _handlers->DisableHandlers(); }

// Decides from the present state alone, so extra calls do no more than repeat the decision.
// Waiting level rewards go before the handlers, which get their turn on a later call that finds
// the list empty.
void CollectablesHomePresenter::RefreshHandlers() {
  if (HasPlayerLeft()) return;
  const UIState location = _uiState.Location();
  // The tutorial layer counts as an uncovered home, so the handlers keep their turn under a
  // tutorial.
  if (location != UIState::CollectablesHome && location != UIState::TutorialLayer) {
    _handlers->DisableHandlers();
  } else if (_isLoading || _isUpgrading || View().IsSynchronisingView()) {
    return;  // another call follows
  } else if (!_levelRewards.empty()) {
    ShowLevelRewards();
  } else {
    _handlers->EnableHandlers();
  }
}

// Something else may have fetched the cards, such as the end of the event that had raised their rewards.
void CollectablesHomePresenter::OnAvailabilityChanged(
    const std::shared_ptr<const CollectablesAvailability>& availability) {
  if (availability->IsReady) RefreshHandlers();
}

void CollectablesHomePresenter::OnDataReady() {
  _isLoading = false;
  RefreshHandlers();
}

// The failure is kept until after the catch block, so that one check of HasPlayerLeft covers both
// results and neither touches the view of a closed home. After a failure _isLoading stays true,
// and the handlers are not enabled until a later refresh succeeds.
Task<> CollectablesHomePresenter::RefreshCollectables() {
  // The callback of the prestige on-boarding starts this too, and it may come when the home has
  // already closed.
  if (HasPlayerLeft()) co_return;
  _isLoading = true;
  View().SetLoading(true);
  std::exception_ptr failure;
  try {
    co_await LoadCollectables();
  } catch (...) {
    failure = std::current_exception();
  }
  if (HasPlayerLeft()) co_return;
  if (failure) co_return OnRequestFailed(failure);
  OnDataReady();
}

// A finished prestige set begins anew, unless it was replayed too often.
Task<> CollectablesHomePresenter::LoadCollectables() {
  const auto set = _prestige.CurrentSet();
  if (set && _prestige.IsCurrentSetPrestige() && CollectablesExtensions::AreAllItemsShown(*set) &&
      _collectables.IsSetReplayable(set->Id())) {
    co_await _upgrades.ReplaySet(set->Id());
  }
  // This comes last so that it fetches the album as the replay has left it. If ReplaySet throws,
  // the refresh is skipped and the exception reaches RefreshCollectables.
  co_await _collectables.Refresh();
}

// Loading and upgrading share this. A refusal because the season has ended gets its own popup,
// while other failures are reported together with an action that restarts.
void CollectablesHomePresenter::OnRequestFailed(const std::exception_ptr& failure) {
  if (IsRefusedAfterSeason(failure)) {
    const auto& seasonEnded = ViewDefinitions::CollectablesSeasonEndedPopup;  // which a handler may have opened already
    if (!_viewManager.IsViewOpen(*seasonEnded)) _viewManager.OpenView(seasonEnded);
  } else {
    _errors.Report(errors::Error::GenericError().CloneWithException(failure), _restarts.RestartAction());
  }
}

void CollectablesHomePresenter::SetupView() {
  const auto album = _prestige.CurrentAlbum();  // null if the season is over, of which a handler informs the player
  // The handler's action runs later than RefreshHandlers, so its conditions are checked again
  // here. Otherwise a late call could start a second upgrade or synchronisation on top of the
  // running one.
  if (HasPlayerLeft() || _isLoading || !album || _isUpgrading || View().IsSynchronisingView()) return;
  const int setId = _collectables.CurrentSetId();
  View().SetLoading(false);
  // The model counts replays from 0 and the view from 1: a set collected for the first time has 0
  // and is passed as 1, its first replay has 1 and is passed as 2. CollectedItems has to be read
  // here, before ShowProgress resets it.
  View().SetupView(
      {.Album = album,
       .CurrentSetId = setId,
       .CurrentReplay = _collectables.CurrentSetReplay() + 1,
       .UpdatedItems = _cardReveal.CollectedItems(),
       .IsItemUpgradePending = _upgrades.CanUpgradeItemLevels() || _letters.IsJackpotItemUpgradeAvailable(),
       .CanPlayerUpgradeToPrestige = _prestige.CanPlayerUpgradeToPrestige(),
       .IsCurrentSetPrestige = _prestige.IsCurrentSetPrestige(),
       .IsCollectablesTradePossible = AlbumExtensions::IsTradePossibleForAlbum(album, setId),
       .HasUnseenTrophies = _trophies.HasUnseenTrophies(),
       .IsWildcardsEnabled = _wildcards.IsFeatureEnabled(),
       .UnopenedWildcardsAmount = static_cast<int>(_wildcards.Wildcards().size())});
  // New card levels need the backend, so their progress waits for the answer in UpgradeItemLevels.
  // Letters and newly turned cards need no request and are played at once. With none of the three,
  // the home stays as it was just set up.
  if (_upgrades.CanUpgradeItemLevels()) {
    Spawn(UpgradeItemLevels());
  } else if (_letters.IsJackpotItemUpgradeAvailable() || !_cardReveal.CollectedItems().empty()) {
    ShowProgress();
  }
}

// The reset keeps the next SetupView from playing the same cards again. It comes after SetupView
// has passed them to the view.
void CollectablesHomePresenter::ShowProgress() {
  View().StartSynchronisingView();
  _cardReveal.Reset();
}

// Stores the rewards without showing them, because the player first sees the cards rise. The end
// of that synchronisation leads through RefreshHandlers to ShowLevelRewards. After a failure
// nothing is played, and the collected cards stay in _cardReveal for another attempt.
Task<> CollectablesHomePresenter::UpgradeItemLevels() {
  _isUpgrading = true;
  View().SetUpgrading(true);
  std::exception_ptr failure;
  try {
    _levelRewards = co_await _upgrades.UpgradeItemLevels(_collectables.CurrentSetId());
  } catch (...) {
    failure = std::current_exception();
  }
  _isUpgrading = false;
  // Dispose may have run during the request and found _levelRewards still empty, so the rewards
  // that came afterwards are settled here.
  if (HasPlayerLeft()) co_return SettleLevelRewards();
  View().SetUpgrading(false);
  if (failure) co_return OnRequestFailed(failure);
  ShowProgress();
}

void CollectablesHomePresenter::ShowLevelRewards() {
  // The list is emptied before the popup opens. Otherwise the next RefreshHandlers would show the
  // same rewards again, and ShowItem would go on ignoring clicks.
  auto rewards = std::exchange(_levelRewards, {});
  const auto& ofWildcards = _wildcards.GetUpgradeRewards();
  // The copy has to come before the clear, which could empty the list that ofWildcards refers to.
  rewards.insert(rewards.end(), ofWildcards.begin(), ofWildcards.end());
  _wildcards.ClearUpgradeRewards();
  ViewManagerCollectablesHomeExtensions::ShowCollectablesItemLevelUpgradeRewards(_viewManager, std::move(rewards));
}

// The backend has paid them already. If the home closes before they are shown, the counters still show them.
void CollectablesHomePresenter::SettleLevelRewards() {
  // The exchange empties the list, so a second call, as from Dispose after UpgradeItemLevels,
  // fetches nothing.
  if (!std::exchange(_levelRewards, {}).empty()) _catchUp.FetchEverything();
}

void CollectablesHomePresenter::ShowLevelUpgradeSummary(const ItemList& items) {
  _upgrades.SetItemsWithUpgradableItemLevel(items);
  ViewManagerCollectablesHomeExtensions::ShowCardsCollectablesItemLevelUpgradeSummaryView(_viewManager, items);
}

void CollectablesHomePresenter::OnCloseClicked() {
  _flights.SynchronizeAllWalletsDisplayBalances();
  _wildcards.ClearUpgradeRewards();  // those of new levels that no popup has shown have just counted
  CloseView();
}

void CollectablesHomePresenter::CloseView() {
  // A home that is merely replaced by another screen keeps this state active, and Initialize takes
  // that as the sign to fetch the data again. Clearing it here makes the next visit count as a new
  // one.
  _uiState.UpdateState(UIState::CollectablesHome, false);
  _trophyAssets.UnloadCollectablesTrophiesSeasonBundles();
  BaseClosablePresenter::CloseView();
}

void CollectablesHomePresenter::ShowTradeView() {
  if (auto album = _prestige.CurrentAlbum()) {
    ViewManagerCollectablesHomeExtensions::ShowCollectablesTradeView(_viewManager, std::move(album));
  } else {
    Log::Warn(this, "Unable to find current album. CollectablesTradeView won't show.");
  }
}

void CollectablesHomePresenter::ShowTrophies() {
  if (_trophies.IsTrophiesAvailable()) return _viewManager.OpenView(ViewDefinitions::CollectablesTrophiesView);
  // Without trophies to show, the player gets a popup whose action opens the collectables anew
  // behind a loading screen.
  views::QuellstarViewManagerExtensions::OpenTrophiesGenericReloadDataPopup(
      _viewManager, {this, [this] { _openCollectables.Execute(/*shouldShowLoadingScreen=*/true, ""); }});
}

void CollectablesHomePresenter::ShowWildcards() {
  // While prestige is on offer, the wildcards button leads there and not to the selection of
  // cards.
  if (_prestige.CanPlayerUpgradeToPrestige()) return ShowPrestigeOnBoarding();
  _openWildcards.Execute(/*shouldRefresh=*/false);
}

// Clicks on cards do nothing from the moment an upgrade brings rewards until ShowLevelRewards
// takes them, which includes the synchronisation in between.
void CollectablesHomePresenter::ShowItem(std::shared_ptr<Item> item) {
  if (!_levelRewards.empty()) return;  // the home is about to show them, so it must stay open
  ViewManagerCollectablesHomeExtensions::ShowCollectablesItemsView(_viewManager, std::move(item));
}

void CollectablesHomePresenter::ShowPrestigeOnBoarding() {
  // The callback ignores its argument: whatever the on-boarding reports, the album is fetched
  // again.
  _openPrestigeOnBoarding.Execute({this, [this](bool) { Spawn(RefreshCollectables()); }});
}

}  // namespace qs::collectables
