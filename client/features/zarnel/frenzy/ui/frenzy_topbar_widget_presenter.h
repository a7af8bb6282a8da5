/*
 * Declares the presenter that connects the frenzy widget with the models behind it. Three kinds of
 * input drive it: the start and end of the frenzy, mission and bet events, and changes of the UI
 * state. The first governs the others, since mission events are followed only from the first
 * activation on.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/features/missions/missions_model.h"
#include "client/features/zarnel/frenzy_topbar_widget.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// References and smart pointers to these types are all the class holds, so their headers are left
// to the source file.
class IAlarm;
class IAlarmScheduler;
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IAllocatedItemTimeExtensionAnimationModel;
}
namespace qs::slots {
class IBetConfiguration;
class IUnifiedPlayer;
}  // namespace qs::slots
namespace qs::views {
class IRootViewManager;
}

namespace qs::zarnel {

class IExtraTiersFrenzyModel;

// The top bar creates it when it first shows the widget, which can be before the frenzy starts.
class FrenzyTopbarWidgetPresenter final : public views::BasePresenter<FrenzyTopbarWidget> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnActiveChanged(bool isActive);
  // Runs on each tick of the countdown, and directly where the time has to be right at once.
  void UpdateTime();
  void StopCountdown();

  void ShowMission();
  void ShowMissionOnceItArrives();
  void ShowObjective(const std::shared_ptr<missions::Objective>& objective);
  void FollowBet(const std::shared_ptr<slots::IBetConfiguration>& bet);
  // Also the handler of the followed bet's change event, so it must cope with a missing bet or
  // objective.
  void CheckBet();

  void OnObjectivesUpdated(const std::vector<missions::UpdatedObjectiveEventPayload>& changes);
  Task<> ShowProgress(missions::UpdatedObjectiveEventPayload change);
  // Does the work for ShowProgress, which only adds the error handling.
  Task<> ShowProgressOf(missions::UpdatedObjectiveEventPayload change);
  Task<> FlyZarnel(std::shared_ptr<missions::Objective> objective);

  // Adds or removes the widget as the place where won time is animated, depending on whether the
  // top bar is visible.
  void UpdateTimeExtensionTarget(const std::shared_ptr<const app::StateProperties>& state);

  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  rewards::IAllocatedItemTimeExtensionAnimationModel& _timeExtensions =
      Inject<rewards::IAllocatedItemTimeExtensionAnimationModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  views::IRootViewManager& _rootViews = Inject<views::IRootViewManager>();
  effects::ICollectionAnimationModel& _collectionAnimations = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();

  // Null while no countdown runs.
  std::shared_ptr<app::IAlarm> _countdown;
  std::weak_ptr<slots::IBetConfiguration> _followedBet;  // each game has its own
  // Once set it stays set, unlike the next flag, which starts over with each frenzy.
  bool _followsMissions = false;
  bool _isMissionShown = false;
};

}  // namespace qs::zarnel
