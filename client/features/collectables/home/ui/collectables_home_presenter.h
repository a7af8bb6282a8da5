/*
 * Declares the presenter that connects the collectables home view with the models of the album,
 * its upgrades, wildcards, trophies and prestige. Initialize subscribes to them and begins
 * loading, and Dispose ends the handlers and settles what was not shown. Between the two, events
 * drive the work, and two flags and a list of rewards record which step is under way.
 */
#pragma once

#include <exception>
#include <memory>
#include <vector>

#include "base/container.h"
#include "client/features/collectables/collectables_album_upgrade_model.h"
#include "client/features/collectables/collectables_home_view_model.h"
#include "client/features/collectables/home/ui/collectables_home_view.h"
#include "client/gui/popups/handler_batch.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class ICatchUp;
class IRestartManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::utils {
class IRoutineRunner;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class CollectablesAnalyticsModel;
class CollectablesCardRevealModel;
class CollectablesJackpotItemUpgradeHelper;
class CollectablesPrestigeFacade;
class CollectablesWildcardsAnalyticsModel;
class ICollectablesModel;
class ICollectablesTrophiesModel;
class ICollectablesViewAssetsManager;
class IOpenCollectablesCommand;
class IOpenCollectablesPrestigeOnBoardingCommand;
class IOpenCollectablesWildcardsCardsSelectionCommand;
class IWildcardsModel;
struct CollectablesAvailability;

// The player leaves the home by its close button only.
//
// Whenever nothing covers the home, its handlers get a turn: one of them may open a popup, and the home shows the
// present state of the album one frame later. Other screens on its layer replace it; when they close, the layer's
// history opens the home again.
class CollectablesHomePresenter final : public views::BaseClosablePresenter<CollectablesHomeView>,
                                        public views::IPayloadReceiver<CollectablesHomeViewModel> {
 public:
  // Only registers the handlers. They get no turn before Initialize has led to OnDataReady.
  CollectablesHomePresenter();

  // Has to be called before Initialize, which logs the payload's source location.
  void SetPayload(CollectablesHomeViewModel payload) override { _payload = std::move(payload); }
  void Initialize() override;
  void Dispose() override;

 protected:
  void OnTransitionOutStarted() override;
  // Clears the home's UI state and unloads the trophies' bundles before the base class closes the
  // view.
  void CloseView() override;

 private:
  void ListenToView();
  // Call this after anything that may let the handlers go on. A new step that must hold them back
  // needs a condition here and in SetupView, and has to call this when it ends.
  void RefreshHandlers();
  void OnAvailabilityChanged(const std::shared_ptr<const CollectablesAvailability>& availability);
  void OnDataReady();

  // Ends in OnDataReady or OnRequestFailed, or without either if the player has left in the
  // meantime.
  Task<> RefreshCollectables();
  Task<> LoadCollectables();
  void OnRequestFailed(const std::exception_ptr& failure);

  // Runs as a handler's action and is not called directly, so it waits for its turn in the batch.
  void SetupView();
  void ShowProgress();
  Task<> UpgradeItemLevels();
  void ShowLevelRewards();
  // Acts only if rewards are waiting, so more than one place may call it.
  void SettleLevelRewards();
  void ShowLevelUpgradeSummary(const std::vector<std::shared_ptr<Item>>& items);

  void OnCloseClicked();
  void ShowTradeView();
  void ShowTrophies();
  void ShowWildcards();
  void ShowItem(std::shared_ptr<Item> item);
  void ShowPrestigeOnBoarding();

  CollectablesAnalyticsModel& _analytics = Inject<CollectablesAnalyticsModel>();
  CollectablesCardRevealModel& _cardReveal = Inject<CollectablesCardRevealModel>();
  CollectablesJackpotItemUpgradeHelper& _letters = Inject<CollectablesJackpotItemUpgradeHelper>();
  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
  CollectablesWildcardsAnalyticsModel& _wildcardsAnalytics = Inject<CollectablesWildcardsAnalyticsModel>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesTrophiesModel& _trophies = Inject<ICollectablesTrophiesModel>();
  ICollectablesViewAssetsManager& _trophyAssets = Inject<ICollectablesViewAssetsManager>();
  IOpenCollectablesCommand& _openCollectables = Inject<IOpenCollectablesCommand>();
  IOpenCollectablesPrestigeOnBoardingCommand& _openPrestigeOnBoarding =
      Inject<IOpenCollectablesPrestigeOnBoardingCommand>();
  IOpenCollectablesWildcardsCardsSelectionCommand& _openWildcards =
      Inject<IOpenCollectablesWildcardsCardsSelectionCommand>();
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  utils::IRoutineRunner& _routines = Inject<utils::IRoutineRunner>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  CollectablesHomeViewModel _payload;
  // Filled by the constructor, switched on and off by RefreshHandlers and destroyed in Dispose.
  const std::shared_ptr<popups::HandlerBatch> _handlers = Make<popups::HandlerBatch>();
  // Starts as true so that events arriving before the first data cannot enable the handlers.
  // OnDataReady is the one place that clears it.
  bool _isLoading = true;
  // Covers only the request for new levels. The view itself keeps track of the synchronisation
  // that follows.
  bool _isUpgrading = false;
  // Filled by UpgradeItemLevels, emptied by ShowLevelRewards or SettleLevelRewards.
  ICollectablesAlbumUpgradeModel::Rewards _levelRewards;  // not shown yet
};

}  // namespace qs::collectables
