/*
 * Declares the presenter that joins the missions view to the models of missions, wallets, seasons
 * and games. Its own state is small: the view models on display, the handle of a pending rebuild
 * and the flag of a running trade; the other members are the view model factory and injected
 * references. Handlers of model events lead to a rebuild of the list or an update of its clock and
 * loader, while handlers of view events open games, popups and the shop or start one of the two
 * offers.
 */
#pragma once

#include <cstdint>
#include <string>

#include "base/task.h"
#include "client/core/errors/error.h"
#include "client/features/missions/screen/impl/missions_view_model_factory.h"
#include "client/features/missions/screen/missions_view.h"
#include "client/features/wallet/currency_type.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// A declaration is enough for these types, since the class holds references to them. The source
// file includes the headers with their definitions.
class IUIStateModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::persistence_missions {
class IPersistenceModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::seasons {
class ISeasonModel;
}
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::slots {
class IGamesStorage;
class ISlotGameLoader;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::starscapes {
class IStarscapesPreviousLocationModel;
}
namespace qs::utils {
class IRoutineRunner;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IDiamondTradeAnalyticsModel;
class ITradeDiamondCommand;
}  // namespace qs::wallet

namespace qs::missions {

class IMissionsHubAnalyticsModel;
class IMissionsHubModel;

// Keeps a missions tab up to date, opens the games, and sells the premium mission and a new try at the mission chase
// for diamonds. A trade that has begun goes on when the player leaves.
class MissionsPresenter final : public views::BasePresenter<MissionsView> {
 public:
  void Initialize() override;
  void Dispose() override;

 protected:
  void CloseView() override;

 private:
  void ShowMissions();
  // Also leaves `_shown` empty. ShowMissions calls it before each new set, so view models that
  // have been replaced do not stay alive undisposed.
  void DisposeMissions();
  // Several updates in one frame rebuild the list once.
  void RefreshMissionsList();
  void StopMissionsRefresh();
  void ShowTimeLeft();
  // Called both by the missions model's loading state and by Finish. It needs the view, so a
  // caller that can run after the player has left must check HasPlayerLeft first.
  void SetLoader(bool isShown) { View().SetMissionsLoadingInProgress(isShown); }

  void OnTimeChanged(float);
  void OnWalletsUpdated(wallet::CurrencyType currency, std::int64_t balance);
  void OnItemsUpdated();
  void OnLabOverdriveUpdated();

  void OnGameSelected(int gameId, const MissionSelectedEventData& data);
  void RaiseBet();
  void LogPlayInteraction(int gameId, const MissionSelectedEventData& data);
  // Returns the name of the place for the analytics, or "unknown" with a silent report if the
  // active tab has none.
  std::string GetPlayLocation();

  void OpenPremiumMissionsInfoPopup();
  void OpenShopWithDiamondPanel(const std::string& location);

  void OpenDiamondConfirmationPopup(wallet::DiamondTradeActionType type);
  // Both offers take the same path: check that the trade is available, ask the player, check again
  // because the wait can be long, then hand the trade to Finish. Declining ends them without a
  // message.
  Task<> OfferPremiumMission();
  Task<> OfferMissionChase();
  Task<bool> Confirm(std::int64_t cost);
  // Takes a trade that has already been started. `error` is called only if the trade fails, to
  // make the error that is reported.
  Task<> Finish(Task<> trade, errors::CataloguedError error);

  // What the view was last given. Empty before the first ShowMissions and after Dispose, so its
  // optional parts must be checked before use.
  MissionsViewModel _shown;
  // Null while no rebuild is pending.
  RoutineHandle _refresh;
  // True from the start of Finish until the missions have been fetched again, not while the player
  // is still being asked.
  bool _isTrading = false;

  const MissionsViewModelFactory _viewModelFactory;
  IMissionsModel& _missions = Inject<IMissionsModel>();
  IMissionChaseModel& _missionChase = Inject<IMissionChaseModel>();
  IMissionsHubModel& _hub = Inject<IMissionsHubModel>();
  IMissionsHubAnalyticsModel& _hubAnalytics = Inject<IMissionsHubAnalyticsModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  charms::ICharmsBoostRewardsMultiplierModel& _charms = Inject<charms::ICharmsBoostRewardsMultiplierModel>();
  collectables::ILabOverdriveModel& _labOverdrive = Inject<collectables::ILabOverdriveModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  persistence_missions::IPersistenceModel& _persistence = Inject<persistence_missions::IPersistenceModel>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  seasons::ISeasonModel& _season = Inject<seasons::ISeasonModel>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  slots::ICurrentGameSession& _currentGame = Inject<slots::ICurrentGameSession>();
  slots::IGamesStorage& _gamesStorage = Inject<slots::IGamesStorage>();
  slots::ISlotGameLoader& _gameLoader = Inject<slots::ISlotGameLoader>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  starscapes::IStarscapesPreviousLocationModel& _previousLocation =
      Inject<starscapes::IStarscapesPreviousLocationModel>();
  utils::IRoutineRunner& _routines = Inject<utils::IRoutineRunner>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::IDiamondTradeModel& _diamondTrade = Inject<wallet::IDiamondTradeModel>();
  wallet::IDiamondTradeAnalyticsModel& _tradeAnalytics = Inject<wallet::IDiamondTradeAnalyticsModel>();
  wallet::ITradeDiamondCommand& _confirmTrade = Inject<wallet::ITradeDiamondCommand>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace qs::missions
