#pragma once

#include "engine/math.h"

namespace qs::effects {

// A point of a line that is drawn as a strip.
struct LineElement {
  Vector2 Position;
  float Thickness = 0;  // half the strip's width at this point
};

// Returns a unit vector, or zero if the points are almost equal.
inline Vector2 DirectionBetween(Vector2 from, Vector2 to) {
  const float distance = (to - from).Length();
  return distance > 0.00001f ? (to - from) / distance : Vector2();
}

}  // namespace qs::effects
