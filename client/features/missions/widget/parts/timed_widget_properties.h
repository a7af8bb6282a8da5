/*
 * Binds the countdown parts to their fields and to the interfaces through which the widget drives
 * them. The progress and locked parts of a chase join an objective half and a mission half, both
 * nested components. SetMissionTimer hands one view model to a part's timer view and, where there
 * is one, to its progress text. The progress parts also hold a swap animation, which
 * UpdateAnimation sends back to the objective.
 */
#pragma once

#include "client/features/missions/timers/mission_timer_view.h"
#include "client/features/missions/widget/parts/objective_widget_properties.h"
#include "client/features/missions/widget/parts/swap_animation_component.h"

// The parts of missions with a countdown: mission chases, and missions whose objectives are timed.
namespace qs::missions {

// Takes no timer, unlike the available part of timed objectives further down.
class MissionChaseAvailableObjectiveProperties final : public BaseWidgetProperties,
                                                       public IAvailableMissionObjective {};

class MissionChaseCompletedWidgetProperties final : public BaseWidgetProperties, public ICompletedMissionObjective {
 public:
  Ref<RectTransform> CollectionOrigin{"_collectionOrigin"};

  // Dereferences the field, so the origin has to be set before the transform is asked for.
  RectTransform& CollectionOriginTransform() const override { return *CollectionOrigin; }
};

// UpdateView fills the count and the segments. ProgressText gets its timer from the part that
// holds this widget, so a full display needs both calls.
class MissionChaseOverallProgressWidgetProperties final : public Component {
 public:
  Ref<MissionTimerProgressTextView> ProgressText{"_progressText"};
  Ref<Text> Progress{"_progress"};
  RefList<GameObject> ProgressSegments{"_progressSegments"};  // one lit for each completed objective

  void UpdateView(int completedObjectives, int allObjectives);
};

// Takes no total, since it lights segments and has no text such as "1/5".
class MissionChaseMissionLockedWidgetProperties final : public Component {
 public:
  Ref<MissionTimerProgressTextView> ProgressText{"_progressText"};
  RefList<GameObject> ProgressSegments{"_progressSegments"};

  void UpdateView(int completedObjectives);
};

// Progress and bet lock are written to the same ObjectiveProgressWidget, so this one part can
// stand for an open objective as well as for one locked by its bet.
class MissionChaseProgressWidgetProperties final : public BaseWidgetProperties,
                                                   public IObjectiveProgress,
                                                   public IMissionProgress,
                                                   public IObjectiveLocked,
                                                   public IAnimationSwappable {
 public:
  Ref<MissionChaseOverallProgressWidgetProperties> MissionProgressWidget{"_missionProgressWidget"};
  Ref<ObjectiveProgressWidgetProperties> ObjectiveProgressWidget{"_objectiveProgressWidget"};
  Ref<MissionTimerView> MissionTimer{"_missionTimer"};
  Ref<SwapAnimationComponent> SwapAnimation{"_swapAnimationComponent"};

  void UpdateView(const std::shared_ptr<const Objective>& objective) override;
  void SetBetLocked(const std::shared_ptr<const Objective>& objective) override;
  void UpdateMissionView(int completedObjectives, int allObjectives) override;
  // Shows the objective again and restarts its 2-second wait. While the part is inactive this does
  // nothing, and enabling it starts the cycle afresh.
  void UpdateAnimation() override { SwapAnimation->ForceUpdateOnObjective(); }
  void SetMissionTimer(const std::shared_ptr<IMissionTimerViewModel>& timer);
};

// Holds no swap animation, so an update here has no turn to restart.
class MissionChaseLockedWidgetProperties final : public BaseWidgetProperties,
                                                 public IMissionLocked,
                                                 public IObjectiveLocked {
 public:
  Ref<MissionChaseMissionLockedWidgetProperties> MissionLockedWidget{"_missionLockedWidget"};
  Ref<ObjectiveProgressWidgetProperties> ObjectiveLockedWidget{"_objectiveLockedWidget"};
  Ref<MissionTimerView> MissionTimer{"_missionTimer"};

  void SetBetLocked(const std::shared_ptr<const Objective>& objective) override;
  void UpdateMissionView(int completedObjectives) override;
  void SetMissionTimer(const std::shared_ptr<IMissionTimerViewModel>& timer);
};

class TimedObjectivesProgressProperties final : public BaseWidgetProperties,
                                                public IMissionProgress,
                                                public IObjectiveProgress,
                                                public IAnimationSwappable {
 public:
  // Several displays of one objective; UpdateView writes the same objective to each of them.
  RefList<ObjectiveProgressWidgetProperties> ObjectiveProgressWidgets{"_objectiveProgressWidgets"};
  Ref<MissionTimerView> ObjectiveTimer{"_timedMissionObjectiveTimer"};
  Ref<MissionTimerProgressTextView> ProgressText{"_progressText"};
  Ref<SwapAnimationComponent> SwapAnimation{"_swapAnimationComponent"};

  void UpdateView(const std::shared_ptr<const Objective>& objective) override;
  // The two counts have no place in this part, so a mission update merely brings the objective
  // back into view.
  void UpdateMissionView(int, int) override { UpdateAnimation(); }
  void UpdateAnimation() override { SwapAnimation->ForceUpdateOnObjective(); }
  void SetMissionTimer(const std::shared_ptr<IMissionTimerViewModel>& timer);
};

// Declares no UpdateAnimation although it holds a swap animation: that component starts when it is
// enabled and then goes on by itself. SetMissionTimer does not touch ObjectiveProgressWidget, so
// the objective has to be filled in separately.
class TimedObjectivesAvailableObjectiveProperties final : public BaseWidgetProperties,
                                                          public IAvailableMissionObjective {
 public:
  Ref<ObjectiveProgressWidgetProperties> ObjectiveProgressWidget{"_objectiveProgressWidget"};
  Ref<MissionTimerView> ObjectiveTimer{"_timedMissionObjectiveTimer"};
  Ref<SwapAnimationComponent> SwapAnimation{"_swapAnimationComponent"};

  void SetMissionTimer(const std::shared_ptr<IMissionTimerViewModel>& timer);
};

}  // namespace qs::missions
