#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/ordered_map.h"
#include "client/core/audio/audio_config.h"
#include "client/features/missions/widget/parts/mission_widget_state_selector.h"
#include "client/features/missions/widget/ui/mission_widget.h"
#include "client/features/missions/widget/ui/mission_widget_queue_manager.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/views/sub_view.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animator.h"

namespace qs::missions {

// The top bar's panel that shows the missions of the open game one after another, or a summary of all missions. A
// summary ends the rotation. While completed objectives are celebrated, only a failure is shown at once; the presenter
// asks for any other summary again at the end.
class MissionWidgetView final : public views::SubView {
 public:
  using BetLocks = OrderedMap<std::shared_ptr<Mission>, bool>;  // whether the bet is wrong for the current objective
  using CompletedObjectives = std::vector<std::pair<std::shared_ptr<Objective>, std::shared_ptr<Mission>>>;

  Event<Vector3, const std::shared_ptr<rewards::IReward>&> CreateCollectionAnimation;  // from a position in the world
  Event<const ObjectiveList&> MissionCompletedAnimationFinished;
  Event<> OnObjectiveExpired;

  // Call both before any other method.
  void SetupModelReferences(app::IServerTimeProvider& serverTime, app::ITimeManager& timeManager);
  void SetIsPortrait(bool isPortrait) { _surroundings.IsPortraitGame = isPortrait; }
  void Initialize() override;
  void Dispose() override;

  void ShowNoCurrentMissionWidget(const MissionList& missions);
  void ShowNoMissionsAvailableWidget();
  void ShowAllMissionsCompletedWidget();
  void ShowGetMissionsFailedWidget();

  // Rotates these missions.
  void CreateMissionWidgetLists(const BetLocks& missions);
  // Introduces the missions once in the life of the view.
  void ShowMissionWidgets();
  void SetMissionChaseTimer(const Mission& mission, std::shared_ptr<MissionChaseTimerViewModel> timer);
  void UpdateMissionStatusForBet(const BetLocks& missions, bool shouldReset);
  void UpdateObjectives(MissionWidgetQueueManager::ObjectivesToMissions objectives);
  void EnqueueCompletedObjectives(CompletedObjectives objectives);
  void SynchroniseMissionRewards(const rewards::RewardSeq& rewards);
  void RemoveFrenzyWidget();

 private:
  using Entry = MissionWidgetQueueManager::Entry;

  Entry MakeWidget(std::shared_ptr<Mission> mission) const;
  Entry FindWidget(const Mission& mission) const;
  std::vector<Entry> AllWidgets() const;
  void Reset();

  void ShowWidget(const Entry& widget);
  void RefreshShownWidget();
  void Show(IBaseWidgetProperties& part);
  void ShowIfNew(IBaseWidgetProperties& part);
  void EndRotation();

  void SynchroniseObjectiveRewards(const Entry& widget);
  void SynchroniseRewards(const ICompletedMissionObjective& part, const rewards::RewardSeq& rewards);
  void OnTimedMissionFinished(const Entry& widget);
  Task<> DisplayObjectiveExpiry(Entry widget);

  Ref<Animator> _animator{"_animator"};
  Ref<MissionWidgetStateSelector> _missionWidgetStateSelector{"_missionWidgetStateSelector"};
  Asset<audio::AudioConfig> _zarnelSound{"_zarnelSound", Presence::Optional};

  const std::shared_ptr<MissionWidgetQueueManager> _missionWidgetQueueManager = Make<MissionWidgetQueueManager>();
  MissionWidget::Surroundings _surroundings;
  OrderedMap<std::string, Entry> _missionsWidgets;  // by the mission's InstanceId
  Entry _currentWidget;                             // null while the shown part belongs to no entry
  Handle<IBaseWidgetProperties> _currentWidgetProperties;
  bool _isFirstTime = true;
};

}  // namespace qs::missions
