#pragma once

#include <string>
#include <vector>

#include "base/container.h"
#include "client/features/persistence_missions/bars/ui/mission_bar.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::collectables {
class ILabOverdriveModel;
}
namespace qs::missions {
class IMissionsModel;
struct UpdatedObjectiveEventPayload;
}  // namespace qs::missions
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::persistence_missions {

class IOpenPersistenceGamePopupCommand;
class IPersistenceModel;

// Follows the mission of the open game for a bar. If the game has no mission any more, the bar keeps the last one.
class MissionBarPresenter : public views::ViewPresenter {
 public:
  void Initialize() override;

 protected:
  using MissionPtr = IMissionBar::MissionPtr;

  virtual IMissionBar& Bar() const = 0;
  virtual void OpenPopup(const MissionPtr& mission) = 0;

  // Null until the game has a mission.
  const MissionPtr& CurrentMission() const { return _mission; }
  void SetUpBar();

  IOpenPersistenceGamePopupCommand& OpenPopupCommand = Inject<IOpenPersistenceGamePopupCommand>();
  slots::IUnifiedPlayer& Player = Inject<slots::IUnifiedPlayer>();
  missions::IMissionsModel& Missions = Inject<missions::IMissionsModel>();
  collectables::ILabOverdriveModel& LabOverdrive = Inject<collectables::ILabOverdriveModel>();

 private:
  void TakeCurrentMission();
  void OnObjectivesUpdated(const std::vector<missions::UpdatedObjectiveEventPayload>& changes);
  void OnObjectivesCompleted(const std::vector<std::shared_ptr<missions::Objective>>& completed);
  void Celebrate();
  void OnUncollectedRewardsUpdated();
  void OnUiStateChanged(std::shared_ptr<const app::StateProperties> state);
  void OnTimeChanged(float);
  void OnCollectButtonClicked();

  bool IsInMission(const missions::Objective& objective) const;
  bool DoesQualifyForBet(const std::shared_ptr<missions::Objective>& objective) const;
  int CountUncollectedRewards() const;
  TimeSpan TimeLeft() const;

  IPersistenceModel& _persistence = Inject<IPersistenceModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshRewards =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();

  MissionPtr _mission;
  std::string _shownInstanceId;
  DateTime _missionEnd;
  bool _isComplete = false;
  bool _isCompletionReported = false;
  bool _seemsPaid = false;     // complete without a waiting reward, unless the list of rewards is late
  bool _lacksRewards = false;  // of a completed objective, because the refresh has failed
};

}  // namespace qs::persistence_missions
