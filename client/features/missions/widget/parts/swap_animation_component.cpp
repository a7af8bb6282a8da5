/*
 * Keeps a widget part turning between an objective and its mission while the component is enabled.
 * One routine covers one idle period: it waits, fires the swap trigger and ends, and the
 * transition's completion callback starts the next one. Stopping therefore has to cover both a
 * waiting routine and a turn under way.
 */
#include "client/features/missions/widget/parts/swap_animation_component.h"

#include "client/gui/views/transition_animation_utility.h"
#include "engine/motion/animator_script.h"
#include "engine/scene/game_object.h"

namespace qs::missions {
namespace {

constexpr float kObjectiveIdleSeconds = 2;
constexpr float kMissionIdleSeconds = 3;
constexpr const char* kSwap = "Swap";
constexpr const char* kMissionShown = "WidgetTransitionToMissionCompleted";
constexpr const char* kObjectiveShown = "WidgetTransitionToObjectiveCompleted";

// Gives the swap trigger both end events, half a second after it; the constant exists to run the
// lambda during static initialisation.
const bool kSwapEnds = [] {
  for (const char* end : {kMissionShown, kObjectiveShown}) {
    AnimatorScript::Add(AnimatorStimulus::Trigger(kSwap), end, 0.5f);
  }
  return true;
}();

}  // namespace

void SwapAnimationComponent::OnEnabled() {
  if (!_transitions) _transitions = Make<views::TransitionAnimationUtility>(*SwapAnimator);
  _currentAnimation = CurrentAnimation::ToObjective;
  StartSwapRoutine();
}

void SwapAnimationComponent::ForceUpdateOnObjective() {
  if (!Owner().IsActiveInHierarchy() || !_transitions) return;
  SwapAnimator->SetTrigger("Force Update");
  _currentAnimation = CurrentAnimation::ToObjective;
  StartSwapRoutine();
}

void SwapAnimationComponent::StartSwapRoutine() {
  StopSwapRoutine();
  const bool showsObjective = _currentAnimation == CurrentAnimation::ToObjective;
  // The field is flipped before the wait. After enabling it is ToObjective, so this pass waits 2
  // seconds and expects the mission event; the next finds ToMission, waits 3 seconds and expects
  // the objective event.
  _currentAnimation = showsObjective ? CurrentAnimation::ToMission : CurrentAnimation::ToObjective;
  _swapRoutine = StartRoutine(showsObjective ? WaitAndTriggerSwapAnimation(kObjectiveIdleSeconds, kMissionShown)
                                             : WaitAndTriggerSwapAnimation(kMissionIdleSeconds, kObjectiveShown));
}

void SwapAnimationComponent::StopSwapRoutine() {
  StopRoutine(_swapRoutine);
  _swapRoutine = nullptr;
  // Once the routine has fired the trigger its handle is empty, so a turn in progress is reached
  // here through _transitions.
  if (_transitions) _transitions->Dispose();
}

Routine SwapAnimationComponent::WaitAndTriggerSwapAnimation(float idleSeconds, const char* completed) {
  co_yield Wait::ForSeconds(idleSeconds);
  _transitions->SetTrigger(kSwap, completed)->Then({this, &SwapAnimationComponent::StartSwapRoutine});
  _swapRoutine = nullptr;
}

}  // namespace qs::missions
