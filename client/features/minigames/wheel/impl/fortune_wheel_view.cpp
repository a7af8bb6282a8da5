/*
 * Keeps the wheel locked until Unlock brings the prizes, then lets a tap spin it and turns the
 * button off. The turn itself belongs to the base class, which calls OnSpinCompleted at its end.
 */
#include "client/features/minigames/wheel/fortune_wheel_view.h"

#include "engine/scene/game_object.h"

namespace qs::minigames {

FortuneWheelView::FortuneWheelView()
    : TurningWheel({.SpinTrigger = "Spin", .RewardTrigger = "Reward", .RewardState = "WheelWin", .Overshoots = false}) {
}

void FortuneWheelView::OnCreated() {
  // Follows the flag, so an earlier Unlock is not undone.
  LockOverlay->SetActive(_isLocked);
  SpinButton->Clicked += {this, [this] {
                            if (_isLocked) return;
                            SpinButton->Interactable = false;
                            Spin();
                          }};
}

void FortuneWheelView::Unlock(const FortuneWheel& prizes) {
  SetPrizes(prizes);
  _isLocked = false;
  LockOverlay->SetActive(false);
}

void FortuneWheelView::OnSpinCompleted() {
  // Comes before the event, because a listener may trigger the hide animation at once.
  WheelAnimator->SetTrigger("Idle");
  SpinCompleted();
}

Task<> FortuneWheelView::PlayHideAnimation() {
  if (HasHideAnimations) co_await PlayToEnd("Hide", "WheelHide");
}

}  // namespace qs::minigames
