/*
 * Turns changes of missions, bet and UI state into calls on the mission widget's view. What the
 * widget should show is worked out by CheckWidgetState and put on screen by ShowWidgetState, with
 * CheckCurrentWidgetState joining the two. The missions themselves are kept in two lists, the
 * available ones and those of the open game, and GetBetLocks pairs missions with their bet locks
 * for the view. The services it works with are injected references that it does not own.
 */
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/core/app/ui_state.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/widget/ui/mission_widget_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// Used below only as references and template arguments, so a declaration is enough and the header
// need not include theirs.
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::notifications {
class INotificationsModel;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
class IZarnelBoostsModel;
}  // namespace qs::rewards
namespace qs::seasons {
class ISeasonalChallengesModel;
}
namespace qs::slots {
class IBetConfiguration;
class ICurrentGameSession;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::views {
class IQuellstarOrientationManager;
class IRootViewManager;
}  // namespace qs::views
namespace qs::wallet {
class ICoinWalletModel;
class IUncollectedOrbWalletModel;
}  // namespace qs::wallet

namespace qs::missions {

class IMissionChaseModel;
class IPremiumMissionNotificationManager;

// No member stores this value: it passes straight from the check to the display, so it cannot go
// stale between two changes.
enum class MissionWidgetState { NoMissions, AllMissionsCompleted, OtherMissions, CurrentMission, FailedMission };

// Decides which missions the top bar's widget follows, and queues the banners that come with their progress.
class MissionWidgetPresenter final : public views::BasePresenter<MissionWidgetView> {
 public:
  void Initialize() override;

 private:
  using BetLocks = MissionWidgetView::BetLocks;

  void CheckCurrentWidgetState() { ShowWidgetState(CheckWidgetState()); }
  // Not const, unlike GetAvailableMissions, so do not count on a check leaving the members as they
  // were.
  MissionWidgetState CheckWidgetState();
  void ShowWidgetState(MissionWidgetState state);
  MissionList GetAvailableMissions() const;
  void SetCurrentMissions();
  void ShowCurrentMissions();
  void SetMissionChaseTimer();
  std::shared_ptr<Mission> CurrentMissionChase() const;

  void FollowBet(const std::shared_ptr<slots::IBetConfiguration>& bet);
  bool IsBetLocked(const std::shared_ptr<const Objective>& objective) const;
  // Each pair holds a mission and whether the bet locks it. The view's CreateMissionWidgetLists
  // takes such a list as the complete set: a mission missing from it loses its widget once its
  // EndTime has passed.
  BetLocks GetBetLocks() const;
  // The view's UpdateMissionStatusForBet has a flag of the same name. When it is true and a lock
  // has changed, the view hands its whole list to the queue again, which may restart the rotation.
  void OnBetChanged() { UpdateActiveMissionsWithCurrentBet(true); }
  void UpdateActiveMissionsWithCurrentBet(bool shouldReset);

  void OnStateModelChanged(const std::shared_ptr<const app::StateProperties>& state);
  void OnObjectivesUpdated(const std::vector<UpdatedObjectiveEventPayload>& changes);
  void OnObjectivesCompleted(const ObjectiveList& objectives);
  // The view reports a finished celebration with each celebrated objective listed once, and a
  // prerequisite objective at once, in a list of its own.
  void OnMissionCompletedAnimationFinished(const ObjectiveList& objectives);
  void OnMissionRewarded(const std::vector<std::shared_ptr<rewards::IUncollectedReward>>& rewarded);
  void OnGetMissionsFailed();
  void CreateNotificationAnimation(Vector3 position, const std::shared_ptr<rewards::IReward>& reward);
  // The keys of _coinIncrements compare by pointer, so an entry is found again only with the very
  // same reward object, not with an equal copy.
  void DeferCoins(const std::shared_ptr<rewards::IReward>& reward);
  void ProcessMissionObjectiveOrbRewards(const std::vector<std::shared_ptr<rewards::IReward>>& rewards);

  void NotifyIfPrerequisiteObjectiveProgress(const std::vector<UpdatedObjectiveEventPayload>& changes);
  void NotifyIfPremiumMissionWasUnlocked(const std::shared_ptr<Objective>& objective);
  void NotifyIfPremiumMissionAvailableInLobby();
  void NotifyIfMissionChaseCompleted(const Objective& objective);
  void NotifyIfSeasonalChallengeProgressed(const ObjectiveList& objectives);
  void ShowSeasonalChallengeProgressNotification();
  void ShowSeasonalChallengeProgressNotificationAgain();
  bool IsInLobby() const;

  app::UIState _lastRootState{};
  MissionList _availableMissions;
  MissionList _currentMissions;  // the open game's missions that are not complete; empty in the lobby
  std::shared_ptr<MissionChaseTimerViewModel> _missionChaseTimer;
  // Weak, so that following a bet does not keep its configuration alive; lock() gives null once
  // the game has let go of it.
  std::weak_ptr<slots::IBetConfiguration> _followedBet;  // each game has its own
  // Add the coins of completed objectives to the counter when they land. Created before the celebration: a spin that
  // starts during it makes the counter include these coins.
  std::map<std::shared_ptr<rewards::IReward>, Action> _coinIncrements;

  // These initialisers run while the presenter is being constructed, before Initialize, so Inject
  // must be able to supply every service by then.
  slots::ICurrentGameSession& _currentGameSession = Inject<slots::ICurrentGameSession>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  IMissionsModel& _missionsModel = Inject<IMissionsModel>();
  IMissionChaseModel& _missionChaseModel = Inject<IMissionChaseModel>();
  seasons::ISeasonalChallengesModel& _seasonalChallenges = Inject<seasons::ISeasonalChallengesModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  effects::ICollectionAnimationModel& _collectionAnimations = Inject<effects::ICollectionAnimationModel>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  rewards::IZarnelBoostsModel& _zarnelBoosts = Inject<rewards::IZarnelBoostsModel>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  wallet::IUncollectedOrbWalletModel& _orbWallet = Inject<wallet::IUncollectedOrbWalletModel>();
  IPremiumMissionNotificationManager& _premiumMissions = Inject<IPremiumMissionNotificationManager>();
  views::IRootViewManager& _rootViews = Inject<views::IRootViewManager>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  wallet::ICoinWalletModel& _coinWallet = Inject<wallet::ICoinWalletModel>();
};

}  // namespace qs::missions
