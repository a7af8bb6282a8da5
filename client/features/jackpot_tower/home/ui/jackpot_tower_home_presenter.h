/*
 * Declares the presenter that leads the player through a run and connects the tower model, the
 * trades and the popups with the view. The work is split into coroutines that share three fields:
 * _hasRun decides whether the screen stays open, _sequences counts what is still playing, and
 * _isExpired stops the normal course once the tower has ended. A new coroutine that plays a result
 * must take part in the count and check _isExpired after its waits. The services are held as
 * references, so forward declarations are enough for their types here.
 */
#pragma once

#include <exception>
#include <memory>
#include <string>

#include "client/features/jackpot_tower/home/ui/jackpot_tower_home_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IPersistentStoreModel;
class IRestartManager;
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::views {
class CataloguedView;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::jackpot_tower {

class JackpotTowerAnalyticsModel;
class JackpotTowerInfoJourneysTutorialManager;
class JackpotTowerInteractiveJourneysTutorialManager;
class JackpotTowerTradeModel;

// The climb: the player picks a door on each floor, until he has picked a wrong one, reaches the top or leaves.
class JackpotTowerHomePresenter final : public views::BaseClosablePresenter<JackpotTowerHomeView> {
 public:
  // Changing this key would lose the stored door of players who left after a wrong pick.
  static constexpr const char* LastSelectedDoorKey = "JackpotTowerLastSelectedDoor";
  static constexpr float WaitTimeBeforeExpiredPopup = 1;  // in seconds

  void Initialize() override;
  // Takes back the UI state and the recording that Initialize starts even without a run.
  void Dispose() override;

 private:
  using SelectDoorResponse = JackpotTowerGameView::SelectDoorResponse;

  // Closes the screen if there is no run, and otherwise catches an end of the tower that came
  // before the events were attached.
  void OnTransitionInFinished() override;
  void ConfigureJackpotTower();
  void ShowSpecialKeys();
  void InitializeOrbOddsInfo();
  Task<> ResumeRun();

  void OnDoorClicked(int door);
  // Takes no door, because the view knows which one was picked last.
  Task<> SelectDoor();
  // Both handlers expect the input to be blocked and the sequence to be counted by SelectDoor,
  // which also catches their exceptions.
  Task<> HandleCorrectDoor(SelectDoorResponse answer, CancellationToken token);
  Task<> HandleWrongDoor(CancellationToken token);

  std::string CurrentCollectableCurrency();
  Task<> PlayAnimationAndCollectOrb(CancellationToken token);
  // Lets its exceptions through: PlayAnimationAndCollectOrb or SelectDoor, depending on the path,
  // has to catch them.
  Task<> CollectJackpotTowerOrb(CancellationToken token);

  // May be called repeatedly; only the first call has an effect.
  void OnJackpotTowerExpired();
  Task<> OfferRewardsOfExpiredTower();
  void CloseRelatedViews();

  void OnExitClicked(const rewards::RewardList& rewards);
  void OnUIStateChanged(const std::shared_ptr<const app::StateProperties>&);
  void OpenInfoPopup(bool isTutorial);
  // Takes its own copy of the rewards, which it moves into the payload.
  void OpenRewardsPopup(const views::CataloguedView& popup, rewards::RewardList rewards);

  void ReportAndRestart(const errors::CataloguedError& error, const std::exception_ptr& failure);

  // These services are not owned and must outlive the presenter.
  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  JackpotTowerTradeModel& _trades = Inject<JackpotTowerTradeModel>();
  JackpotTowerAnalyticsModel& _analytics = Inject<JackpotTowerAnalyticsModel>();
  JackpotTowerInfoJourneysTutorialManager& _infoTutorial = Inject<JackpotTowerInfoJourneysTutorialManager>();
  JackpotTowerInteractiveJourneysTutorialManager& _interactiveTutorial =
      Inject<JackpotTowerInteractiveJourneysTutorialManager>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  // Set once in Initialize and read when the opening transition has finished.
  bool _hasRun = false;
  int _sequences = 0;       // that the player is watching: a pick with its result, or the orb for his keys
  bool _isExpired = false;  // then no further sequence begins, and a failure of the running one no longer matters
};

}  // namespace qs::jackpot_tower
