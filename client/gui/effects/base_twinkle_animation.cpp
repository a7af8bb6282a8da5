/*
 * Counts update time until it exceeds the delay, then calls the subclass's Twinkle in each later
 * update. The LED time ignores that count and runs from the last clock restart.
 */
#include "client/gui/effects/base_twinkle_animation.h"

#include "engine/engine.h"

namespace qs::effects {

void BaseTwinkleAnimation::OnUpdate(float seconds) {
  if (_animationStarted) {
    Twinkle();
  } else if (_timer > StartDelay) {
    _animationStarted = true;
  } else {
    _timer += seconds;
  }
}

void BaseTwinkleAnimation::RestartClock() { _startTime = Engine::Current().Time().SinceStart; }

float BaseTwinkleAnimation::LedTime() const {
  // The subtraction is done in double, so a long session costs no precision. For example, 2 s
  // after a restart, an offset of 0.5 and a speed of 8 give 20.
  return (static_cast<float>(Engine::Current().Time().SinceStart - _startTime) + StartOffset) * TwinklingSpeed;
}

}  // namespace qs::effects
