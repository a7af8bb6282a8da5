/*
 * Drives two separate animations, the padlock's and the tooltip's, each through its own transition
 * helper. Unlocking sets the Locked flag to false, waits for the finish, raises the event and then
 * shows the rewards notification. The tooltip goes from Closed to Open to Hiding and back to
 * Closed, and _bubble guards each step against repeated calls.
 */
#include "client/gui/widgets/lock_animation_component_view.h"

#include <utility>

#include "client/gui/views/transition_animation_utility.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::widgets {
namespace {

using views::TransitionAnimationUtility;

constexpr AnimatorHash kLocked = "Locked";

// Created on first use: a presenter may call a view that has never been active.
TransitionAnimationUtility& Over(Animator& animator, std::shared_ptr<TransitionAnimationUtility>& transitions) {
  if (!transitions) transitions = Make<TransitionAnimationUtility>(animator);
  return *transitions;
}

const bool kGrownBubbleIsClosed = FinishSkeleton<LockAnimationComponentView>([](LockAnimationComponentView& view) {
  view.LockedTooltipAnimator->Owner().SetActive(false);
  view.AutoDismissSeconds = 3;
});

}  // namespace

void LockAnimationComponentView::Lock() {
  LockAnimator->SetBool(kLocked, true);
  SetUncollectedRewardsNotificationActive(false);
}

// With lockFirst, the lock animation must finish before Unlock starts, so the player sees the
// padlock close and then open.
void LockAnimationComponentView::ShowUnlockAnimation(bool lockFirst) {
  if (!lockFirst) return Unlock();
  SetUncollectedRewardsNotificationActive(false);
  Over(*LockAnimator, _lockedTransitions)
      .SetBool(kLocked, "LockedFinish", true)
      ->Then({this, &LockAnimationComponentView::Unlock});
}

void LockAnimationComponentView::Unlock() {
  Over(*LockAnimator, _lockedTransitions)
      .SetBool(kLocked, "UnlockedFinish", false)
      ->Then({this, &LockAnimationComponentView::OnUnlocked});
}

void LockAnimationComponentView::OnUnlocked() {
  UnlockAnimationFinished();
  SetUncollectedRewardsNotificationActive(true);
}

void LockAnimationComponentView::SetUncollectedRewardsNotificationActive(bool active) {
  if (UncollectedRewardsNotification) UncollectedRewardsNotification->SetActive(active);
}

void LockAnimationComponentView::ShowLockedTooltip() {
  // Only raises the request; the tooltip stays closed until ShowTooltip is called.
  if (_bubble == Bubble::Closed) OnShowTooltip();
}

void LockAnimationComponentView::SetLockedTooltipMessage(std::vector<FormatArgument> arguments) {
  // Passes the label's current key again, so only the arguments change.
  if (LockedTooltipMessage) LockedTooltipMessage->Translate(LockedTooltipMessage->TranslationKey, std::move(arguments));
}

void LockAnimationComponentView::ShowTooltip() {
  if (_bubble != Bubble::Closed) return;
  LockedTooltipAnimator->Owner().SetActive(true);
  _bubble = Bubble::Open;
  _autoDismissRoutine = StartRoutine(AutoDismiss());
}

Routine LockAnimationComponentView::AutoDismiss() {
  co_yield Wait::ForSeconds(AutoDismissSeconds);
  CloseIfOpened();
}

void LockAnimationComponentView::OnUpdate(float) {
  if (Engine::Current().Get<InputSystem>().PrimaryPressed()) CloseIfOpened();
}

void LockAnimationComponentView::CloseIfOpened() {
  if (_bubble != Bubble::Open) return;
  // Set before the animation starts, so a further press while it plays doesn't trigger it again.
  _bubble = Bubble::Hiding;
  // A leftover timer could close a later tooltip early: opened at 0 seconds with a 3 second delay,
  // closed at 1 and reopened at 2, it would vanish at 3.
  StopRoutine(std::exchange(_autoDismissRoutine, nullptr));
  Over(*LockedTooltipAnimator, _tooltipTransitions)
      .SetTrigger("Out", "OutFinish")
      ->Then({this, &LockAnimationComponentView::OnTooltipHidden});
}

void LockAnimationComponentView::OnTooltipHidden() {
  if (LockedTooltipAnimator) LockedTooltipAnimator->Owner().SetActive(false);
  _bubble = Bubble::Closed;
}

// A disabled animator never finishes its hide animation, so the tooltip would stay forever.
void LockAnimationComponentView::OnDisabled() {
  if (_bubble != Bubble::Hiding) return;
  // The helper exists here, because CloseIfOpened creates it on the way to hiding.
  _tooltipTransitions->Dispose();
  OnTooltipHidden();
}

}  // namespace qs::widgets
