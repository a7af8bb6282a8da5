/*
 * Chooses by the lock which of two buttons works. The base class does the spinning, while closing
 * plays an animation and raises Closed after a fixed time, by default 0.42 seconds.
 */
#include "client/features/minigames/wheel/milestone_wheel_view.h"

#include "client/core/utils/timing/timer.h"
#include "engine/scene/game_object.h"

namespace qs::minigames {

MilestoneWheelView::MilestoneWheelView()
    : TurningWheel({.SpinTrigger = "spin_the_wheel", .RewardTrigger = "show_reward", .RewardState = "reward_unlock"}) {}

void MilestoneWheelView::OnCreated() {
  // Spin itself drops taps while the disc turns.
  SpinButton->Clicked += {this, &MilestoneWheelView::Spin};
  CloseButton->Clicked += {this, &MilestoneWheelView::Close};
}

void MilestoneWheelView::Show(const FortuneWheel& prizes, bool isLocked) {
  SetPrizes(prizes);
  Owner().SetActive(true);
  WheelAnimator->SetTrigger(isLocked ? "show_locked_wheel" : "show_unlocked_wheel");
  CloseButton->Interactable = isLocked;
  SpinButton->Interactable = !isLocked;
}

void MilestoneWheelView::Close() {
  // Off at once, so a second tap can't start another timer and raise Closed twice.
  CloseButton->Interactable = false;
  WheelAnimator->SetTrigger("hide_locked_wheel");
  utils::SetTimeout(*this, {this, [this] { Closed(); }}, HideAnimationDuration);
}

}  // namespace qs::minigames
