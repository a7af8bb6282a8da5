/*
 * Adds up frame times while a countdown runs, and acts once when the duration is reached. After
 * that, nothing happens until StartTimeout is called again, directly or by enabling the object.
 */
#include "client/gui/widgets/auto_hide_on_time_out.h"

template class qs::KnownComponent<qs::widgets::AutoHideOnTimeOut>;

namespace qs::widgets {

void AutoHideOnTimeOut::OnEnabled() {
  if (StartCountDownOnEnable) StartTimeout();
}

void AutoHideOnTimeOut::StartTimeout() {
  // Calling this during a countdown starts it over.
  _elapsedTime = 0;
  _isCountingDown = true;
}

void AutoHideOnTimeOut::OnUpdate(float seconds) {
  if (!_isCountingDown) return;
  _elapsedTime += seconds;
  // With a duration of 4 and frames of 0.5 seconds, the eighth update times out. A duration of
  // zero does so on the first update.
  if (_elapsedTime >= TimeoutDuration) TimeOut();
}

void AutoHideOnTimeOut::TimeOut() {
  // Cleared before the listeners run, so that a countdown which one of them starts is not
  // cancelled here.
  _isCountingDown = false;
  OnTimeOutTriggered();
  Act();
  // Comes in addition to the action, even if that is None.
  if (TriggeredAnimator && !AnimationToTrigger->empty()) TriggerAnimation();
}

void AutoHideOnTimeOut::Act() {
  switch (*ActionType) {
    case AutoHideActionType::None:
      return DoNothing();
    case AutoHideActionType::Deactivate:
      return DisableSceneObject();
    case AutoHideActionType::Destroy:
      return DestroySceneObject();
  }
}

void AutoHideOnTimeOut::DisableSceneObject() { Owner().SetActive(false); }
void AutoHideOnTimeOut::DestroySceneObject() { Destroy(Owner()); }
void AutoHideOnTimeOut::TriggerAnimation() { TriggeredAnimator->SetTrigger(*AnimationToTrigger); }

}  // namespace qs::widgets
