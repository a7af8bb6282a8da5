/*
 * A countdown that ends in up to three steps: it raises an event, applies the chosen action, and
 * sets an animator trigger if one is configured. The actions are virtual, so a derived class can
 * replace what each of them does while the timing stays the same.
 */
#pragma once

#include <string>

#include "base/event.h"
#include "engine/motion/animator.h"

namespace qs::widgets {

enum class AutoHideActionType { None, Deactivate, Destroy };

// Hides, destroys or animates its object some time after the object has appeared.
class AutoHideOnTimeOut : public Component {
 public:
  // Raised before the action, so listeners run before the object is deactivated or destroyed by
  // it.
  Event<> OnTimeOutTriggered;

  Setting<float> TimeoutDuration{"_timeoutDuration", 4};
  // If false, the countdown waits for a call to StartTimeout.
  Setting<bool> StartCountDownOnEnable{"_startCountDownOnEnable", true};
  Setting<AutoHideActionType> ActionType{"_actionType", AutoHideActionType::Deactivate};
  Ref<Animator> TriggeredAnimator{"_animator", Presence::Optional};
  // Leave empty for no trigger. It has no effect without TriggeredAnimator.
  Setting<std::string> AnimationToTrigger{"_animationToTrigger"};

  void StartTimeout();
  // Also affects a running countdown.
  void SetTimeOutDuration(float seconds) { TimeoutDuration = seconds; }

  // Called for the action None, which lets a derived class put its own action there.
  virtual void DoNothing() {}
  virtual void DisableSceneObject();
  virtual void DestroySceneObject();
  virtual void TriggerAnimation();

 protected:
  void OnEnabled() override;
  void OnUpdate(float seconds) override;

 private:
  void TimeOut();
  void Act();

  float _elapsedTime = 0;
  bool _isCountingDown = false;
};

}  // namespace qs::widgets
