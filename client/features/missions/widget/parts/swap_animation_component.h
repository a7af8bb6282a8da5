#pragma once

#include <memory>

#include "engine/motion/animator.h"
#include "engine/scene/fields.h"

namespace qs::views {
class TransitionAnimationUtility;
}

namespace qs::missions {

// Turns a part of the mission widget back and forth: two seconds the objective, three seconds its mission.
class SwapAnimationComponent final : public Component {
 public:
  // The trigger "Swap" turns it and raises "WidgetTransitionToMissionCompleted" or
  // "WidgetTransitionToObjectiveCompleted" at the end; "Force Update" shows the objective at once.
  Ref<Animator> SwapAnimator{"_animator"};

  void ForceUpdateOnObjective();

  void OnEnabled() override;
  void OnDisabled() override { StopSwapRoutine(); }

 private:
  enum class CurrentAnimation { ToMission, ToObjective };

  void StartSwapRoutine();
  void StopSwapRoutine();
  Routine WaitAndTriggerSwapAnimation(float idleSeconds, const char* completed);

  CurrentAnimation _currentAnimation = CurrentAnimation::ToObjective;  // where the next swap leads
  std::shared_ptr<views::TransitionAnimationUtility> _transitions;
  RoutineHandle _swapRoutine;
};

}  // namespace qs::missions
