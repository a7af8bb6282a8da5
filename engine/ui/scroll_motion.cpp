/*
 * Computes the resistance past an edge and the damped return to a target. Neither function keeps
 * state, so the caller holds the speed between calls.
 */
#include "engine/ui/scroll_motion.h"

#include <algorithm>
#include <cmath>

namespace qs {

float RubberDelta(float overStretching, float viewSize) {
  // A pull of 100 in a view of 100 gives (1 - 1 / 1.55) * 100, about 35.5.
  const float reach = (1 - 1 / (std::abs(overStretching) * 0.55f / viewSize + 1)) * viewSize;
  return overStretching < 0 ? -reach : reach;
}

float SmoothDamp(float current, float target, float& speed, float smoothTime, float seconds) {
  const float omega = 2 / std::max(0.0001f, smoothTime);
  const float x = omega * seconds;
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const float change = current - target;
  const float step = (speed + omega * change) * seconds;
  speed = (speed - omega * step) * decay;
  const float next = target + (change + step) * decay;
  if ((target - current > 0) != (next > target)) return next;
  speed = 0;  // it overshot
  return target;
}

}  // namespace qs
