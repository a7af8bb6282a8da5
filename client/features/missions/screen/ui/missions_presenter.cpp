/*
 * Rebuilds the whole list of missions whenever a model reports a change that matters to it, and
 * turns the player's taps into game launches, shop visits and diamond trades. A change leads to
 * ShowMissions either at once or through RefreshMissionsList, which waits for the end of the
 * frame; ShowMissions disposes the old view models, makes new ones and hands them to the view. A
 * trade is a coroutine that asks the player, checks the offer again and ends in Finish, which may
 * outlive the screen. Since `_shown` can be replaced during a wait, the code that resumes reads it
 * or the models afresh.
 */
#include "client/features/missions/screen/ui/missions_presenter.h"

#include <algorithm>
#include <utility>

#include "api/games/records.h"
#include "api/shared/records.h"
#include "base/enum_name.h"
#include "base/scope_guard.h"
#include "client/core/app/application_model.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_chase_model.h"
#include "client/features/missions/mission_reward_multiplier.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/shop/open_shop_commands.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/features/starscapes/starscapes_previous_location_model.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/diamond_trade_model.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {

using errors::DiamondCurrencyErrors;
using seasons::SeasonsViewState;
using wallet::CurrencyType;
using wallet::DiamondTradeActionType;

void MissionsPresenter::Initialize() {
  BasePresenter::Initialize();
  // Has to come before ShowMissions, because the view's SetMissions chooses between a single tab
  // and the full list by whether the hub is enabled.
  View().SetMissionsHubEnabled(_hub.IsFeatureEnabled());
  _timeManager.TimeChanged += {this, &MissionsPresenter::OnTimeChanged};
  _wallets.DisplayBalanceChanged += {this, &MissionsPresenter::OnWalletsUpdated};
  _uiState.UpdateState(app::UIState::Missions, true);
  _missions.MissionsUpdatedPostprocess += {this, &MissionsPresenter::RefreshMissionsList};
  _items.OnItemsUpdated += {this, &MissionsPresenter::OnItemsUpdated};
  ShowTimeLeft();
  // The listener is also called right here with the current value. The view starts with its loader
  // shown, so without this call a list that is already loaded would stay hidden until the next
  // change.
  _missions.ShouldShowLoader().AddListenerAndCallIt({this, &MissionsPresenter::SetLoader});
  ShowMissions();
  View().SetCountdownContainerActive(true);
  View().GameSelected += {this, &MissionsPresenter::OnGameSelected};
  View().ShowPremiumMissionsInfoPopup += {this, &MissionsPresenter::OpenPremiumMissionsInfoPopup};
  View().OpenDiamondShop += {this, &MissionsPresenter::OpenShopWithDiamondPanel};
  View().ShowDiamondConfirmationPopup += {this, &MissionsPresenter::OpenDiamondConfirmationPopup};
  _labOverdrive.StateChanged += {this, &MissionsPresenter::OnLabOverdriveUpdated};
}

// Leaves `_shown` empty. A trade in Finish may still be running after this, which is why it asks
// HasPlayerLeft before it touches the view.
void MissionsPresenter::Dispose() {
  DisposeMissions();
  _uiState.UpdateState(app::UIState::Missions, false);
}

// A tab cannot close by itself, so it closes the seasons screen.
void MissionsPresenter::CloseView() {
  // The error reports take this method as their callback, and the player may have left by the time
  // it is called.
  if (!HasPlayerLeft()) View().Close();
}

// The pending refresh is stopped last because the list just made is as new as the one it would
// bring. This also clears `_refresh` when the refresh itself made the call.
void MissionsPresenter::ShowMissions() {
  DisposeMissions();
  _shown = _viewModelFactory.Create();
  View().SetMissions(_shown);
  StopMissionsRefresh();
}

void MissionsPresenter::DisposeMissions() {
  // `_shown` is emptied before anything is disposed, so a second call finds nothing left to
  // dispose twice. On the first ShowMissions it is still empty and the loop below has no entries.
  const MissionsViewModel old = std::exchange(_shown, {});
  old.Dispose();
  if (old.ExpiredMissionChase) old.ExpiredMissionChase->Dispose();
  for (const auto& each : old.TimedMissionObjectiveViewModels) each.second->Dispose();
}

void MissionsPresenter::RefreshMissionsList() {
  // Stopping the pending routine first keeps at most one alive, and `_refresh` is the handle to
  // it.
  StopMissionsRefresh();
  _refresh = _routines.AfterFrame({this, &MissionsPresenter::ShowMissions});
}

void MissionsPresenter::StopMissionsRefresh() {
  // The handle is cleared before the routine is stopped, so the method can be called at any time;
  // without a pending refresh it does nothing.
  if (const auto refresh = std::exchange(_refresh, nullptr)) _routines.StopRoutine(refresh);
}

void MissionsPresenter::ShowTimeLeft() {
  // Measured against the server's time, not the device's. The difference is passed on as it is, so
  // it falls below zero if the missions have expired and their successors have not come yet.
  View().SetMissionTimeLeft(_missions.MissionsExpirationTime().Value() - _application.ServerTime());
}

// The update of the missions can come up to a second after the mission chase has expired.
void MissionsPresenter::OnTimeChanged(float) {
  ShowTimeLeft();
  // The first condition limits this to a list that still shows the chase as running. Once a
  // rebuilt list has none, the ticks stop asking for refreshes.
  if (_shown.MissionChase && _missionChase.HasMissionChaseExpired()) RefreshMissionsList();
}

// The player can afford other trades now.
void MissionsPresenter::OnWalletsUpdated(CurrencyType currency, std::int64_t) {
  // The trades on this screen are paid in diamonds, so a change of another currency leaves the
  // list alone.
  if (currency == CurrencyType::Diamonds) ShowMissions();
}

// A charm's boost that multiplies the rewards may have begun or ended.
void MissionsPresenter::OnItemsUpdated() {
  const auto multipliers = MissionRewardMultipliersHelper::GetMissionRewardMultipliers(_charms);
  // Comparing the number with that of the shown list spares a rebuild for item updates that have
  // nothing to do with multipliers. Going from 0 to 1 or from 1 to 0 rebuilds the list.
  if (multipliers.size() != _shown.MultiplierRewardTypes.size()) RefreshMissionsList();
}

void MissionsPresenter::OnLabOverdriveUpdated() {
  const bool isActive = _labOverdrive.State() == collectables::LabOverdriveState::Active;
  // The start of the overdrive causes no rebuild here. Any other state does, provided that there
  // is a persistent mission for it.
  if (!isActive && _labOverdrive.PersistentLabOverdriveMission()) RefreshMissionsList();
}

void MissionsPresenter::OnGameSelected(int gameId, const MissionSelectedEventData& data) {
  // Logged before a view closes or a game loads, because the location is read from the season tab
  // that is active now.
  LogPlayInteraction(gameId, data);
  // The open game needs no loading: the bet is raised and the screen closes to reveal it. For
  // another game the loader takes over, and this method does not close the view itself.
  if (gameId == _currentGame.GameId()) {
    RaiseBet();
    _persistence.SetCurrentGameId(gameId);  // a mission that has paid makes room for the next one
    _previousLocation.ClearPreviousUIState();
    View().Close();
  } else {
    _previousLocation.ClearPreviousUIState();
    _gameLoader.OpenGame(gameId);
  }
}

// A lower bet would not advance the mission.
void MissionsPresenter::RaiseBet() {
  const auto bets = _player.BetConfiguration();
  if (!bets) return;
  const auto required = EligibilityExtension::GetDailyMissionMinBet(_missions, _currentGame.GameId());
  // The maximum means that a bet is raised but not lowered: with 50,000 required, a total bet of
  // 10,000 becomes 50,000, while 80,000 stays. Without a bet configuration the method has returned
  // above.
  _player.SetBet(std::max(bets->TotalBet(), required));
}

void MissionsPresenter::LogPlayInteraction(int gameId, const MissionSelectedEventData& data) {
  const auto game = _gamesStorage.GetGameDataByGameId(gameId);
  // A game that the storage does not know is not logged, but OnGameSelected still goes on with it.
  if (!game) return;
  const std::string location = GetPlayLocation();
  for (const auto& source : data.MissionInteractionsSources) {
    _hubAnalytics.LogMissionsHubMissionPlayInteraction(source, location, game->ProviderData->InternalName, gameId);
  }
}

// The hub check comes first, since the season's tabs say where the player is only while the hub is
// enabled.
std::string MissionsPresenter::GetPlayLocation() {
  if (!_hub.IsFeatureEnabled()) return "topbar";
  const SeasonsViewState tab = _season.CurrentStateActive().Value();
  if (tab == SeasonsViewState::Missions) return "mission_hub_daily";
  if (tab == SeasonsViewState::SpecialMissions) return "mission_hub_special";
  if (tab == SeasonsViewState::BoltOnMissions) return "mission_hub_bolton";

  // The exception is built for the report and not thrown, so a tab without a name here costs the
  // analytics their location but does not keep the game from opening.
  const ArgumentOutOfRangeException failure(
      "Unexpected SeasonsViewState enum value during play interaction. Unable to map it to a MissionHub tab location. "
      "(CurrentStateActive: " +
      EnumName(tab) + ")");
  _errors.ReportNewRelicHandledException(
      errors::MissionError::MissionHubLocationMismatchError().CloneWithException(std::make_exception_ptr(failure)),
      errors::ErrorSeverity::Silent);
  return "unknown";
}

void MissionsPresenter::OpenPremiumMissionsInfoPopup() {
  _viewManager.OpenView(views::ViewDefinitions::PremiumMissionsInfoPopup);
}

void MissionsPresenter::OpenShopWithDiamondPanel(const std::string& location) {
  _tradeAnalytics.LogGetMoreClicked(location);
  _shop.OpenInTab(shop::ShopTab::Diamonds);
}

void MissionsPresenter::OpenDiamondConfirmationPopup(DiamondTradeActionType type) {
  // Finish holds this flag until the trade and the fetch after it have ended, so a tap in that
  // time starts no second trade.
  if (_isTrading) return;
  // The last trade may have succeeded although its response was lost.
  if (_missions.AreOutdated()) return _missions.GetMissions().Ignore();
  if (type == DiamondTradeActionType::PremiumMission) Spawn(OfferPremiumMission());
  if (type == DiamondTradeActionType::MissionChase) Spawn(OfferMissionChase());
}

Task<> MissionsPresenter::OfferPremiumMission() {
  const auto action = _diamondTrade.GetActionData(wallet::TradingLocations::PremiumMission);
  const auto isOnSale = [this] { return _shown.PremiumMission && _shown.PremiumMission->IsDiamondTradeAvailable(); };
  if (!action || !isOnSale()) co_return;
  // Dereferences the premium mission without a check, so it may be called only after isOnSale has
  // returned true. The order of the two conditions after the confirmation keeps to this.
  const auto objectiveId = [this] { return _shown.PremiumMission->CurrentObjective->Objective->InstanceId; };
  // A copy, because a refresh during the wait replaces the view models. Comparing the ids tells
  // the mission the player agreed to from another one that is also on sale.
  const std::string asked = objectiveId();
  if (!co_await Confirm(_shown.PremiumMission->DiamondTradeButtonsViewModel->DiamondCost)) co_return;
  // The mission may have ended or been unlocked while the player decided. The next day has another one.
  if (!isOnSale() || objectiveId() != asked) {
    _errors.Report(DiamondCurrencyErrors::ErrorUnlockingPremiumMission(), {this, &MissionsPresenter::CloseView});
    co_return;
  }
  co_await Finish(_diamondTrade.Trade(action->ActionId), DiamondCurrencyErrors::ErrorUnlockingPremiumMission);
}

Task<> MissionsPresenter::OfferMissionChase() {
  if (!_shown.ExpiredMissionChase || !_shown.ExpiredMissionChase->IsDiamondTradeAvailable()) co_return;
  if (!co_await Confirm(_shown.ExpiredMissionChase->DiamondTradeButtonsViewModel->DiamondCost)) co_return;
  // All missions may have been reset while the player decided.
  const auto chase = _missionChase.CurrentMissionChase();
  // Asks the model and not `_shown`, so the answer is current and the id passed to RetryMission is
  // that of the present chase. A chase that is running again needs no new try.
  if (!chase || !_missionChase.HasMissionChaseExpired()) {
    _errors.Report(DiamondCurrencyErrors::ErrorRevivingMissionChase(), {this, &MissionsPresenter::CloseView});
    co_return;
  }
  co_await Finish(_missions.RetryMission(chase->InstanceId), DiamondCurrencyErrors::ErrorRevivingMissionChase);
}

Task<bool> MissionsPresenter::Confirm(std::int64_t cost) {
  // Passes the screen's token to the question, so unlike the trade in Finish it is bound to the
  // screen.
  return wallet::IsTradeConfirmed(_confirmTrade, cost, Token());
}

// Neither step is cancelled with the screen: the diamonds are spent, and the player must see so.
Task<> MissionsPresenter::Finish(Task<> trade, errors::CataloguedError error) {
  _isTrading = true;
  SetLoader(true);
  // Runs on each way out, after a failure too. The flag is reset even if the player has left,
  // while the loader is touched only if the view is still there.
  const ScopeGuard end([this] {
    _isTrading = false;
    if (!HasPlayerLeft()) SetLoader(false);
  });
  // The model gets the trade before it is awaited, so it knows of it whatever the outcome.
  // OpenDiamondConfirmationPopup asks AreOutdated before it offers another trade.
  _missions.OutdateBy(trade);
  try {
    co_await trade;
    const Task<> fetch = _missions.GetMissions();
    fetch.Ignore();  // the trade has succeeded all the same
    // Waits for the end of the fetch without taking on its failure. Awaiting the fetch itself
    // would throw into the catch below and report a paid trade as failed.
    co_await fetch.Ended();
  } catch (...) {
    // The catalogue entry keeps the original exception. A player who is still here gets to see the
    // error; after they have left, it is reported silently.
    const auto failure = error().CloneWithException(std::current_exception());
    if (!HasPlayerLeft()) {
      _errors.Report(failure, {this, &MissionsPresenter::CloseView});
    } else {
      _errors.ReportNewRelicHandledException(failure, errors::ErrorSeverity::Silent);
    }
  }
  // Reached after a failure as well, because the catch block does not rethrow. The displayed
  // diamonds are brought into line only now, when the outcome is known.
  _wallets.SynchroniseDisplayBalance(CurrencyType::Diamonds);
}

}  // namespace qs::missions
