#pragma once

#include <vector>

#include "client/core/app/ui_state.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_base_tutorial_manager.h"
#include "client/features/tutorials/ftue_next_gen_first_app_journey_tutorial_manager.h"
#include "client/features/tutorials/ftue_next_gen_mission_notification.h"

namespace qs::lobby {
class ILobbyBottomBarModel;
class ILobbyTilesProvider;
}  // namespace qs::lobby
namespace qs::missions {
class IMissionsModel;
}
namespace qs::notifications {
class IMilestoneNotificationModel;
class INotificationsModel;
}  // namespace qs::notifications
namespace qs::slots {
class ICurrentGameSession;
class IGamesStorage;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::tutorials {

// Leads a new player from the lobby into the first game, and there through the first mission.
class FtueNextGenFirstAppJourneyTutorialManager final : public FtueNextGenBaseTutorialManager,
                                                        public IFtueNextGenFirstAppJourneyTutorialManager {
 public:
  using Interfaces = TypeList<IFtueNextGenFirstAppJourneyTutorialManager, FtueNextGenFirstAppJourneyTutorialManager,
                              IJourneysTutorialManagerBase, IStartupTutorial>;

  FtueNextGenFirstAppJourneyTutorialManager()
      : FtueNextGenBaseTutorialManager(FtueNextGenTutorialType::FirstAppOpening) {}
  void Initialize() override;

  bool CanShowMilestoneTutorialStep() const override;
  // Points to the spin button, unless the player cannot use it: the hint would keep all other popups from him.
  bool TryShowHintToSpin();
  // Points to the missions, if the journey is at that step.
  void TryShowFirstMission();

 private:
  std::vector<TutorialEvent> TutorialEvents() const override {
    return {TutorialEvent::ShowWelcomeToGamePopup, TutorialEvent::BottomBar, TutorialEvent::FirstSlotTutorial};
  }
  void OpenExpectedTutorial() override;
  void ExecuteAfterAdvanceStep() override { TryShowFirstMission(); }
  void ExecuteAfterJourneyFinished() override;

  void OnUiStateChanged(app::UIState from, app::UIState to);
  bool IsGameCovered() const;
  void CloseHintToSpin();
  void OnMilestonePresented();
  void OnMissionsUpdated();
  void ShowBanner(FtueNextGenMissionNotificationType type);
  void PromoteRedirectGame();

  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  lobby::ILobbyBottomBarModel& _bottomBar = Inject<lobby::ILobbyBottomBarModel>();
  lobby::ILobbyTilesProvider& _tiles = Inject<lobby::ILobbyTilesProvider>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  notifications::IMilestoneNotificationModel& _milestones = Inject<notifications::IMilestoneNotificationModel>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  slots::ICurrentGameSession& _game = Inject<slots::ICurrentGameSession>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  slots::IGamesStorage& _games = Inject<slots::IGamesStorage>();
  bool _isHintToSpinOpen = false;
  bool _hasShownFirstMission = false;  // since the player left the lobby
};

}  // namespace qs::tutorials
