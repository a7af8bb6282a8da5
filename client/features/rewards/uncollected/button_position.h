#pragma once

#include "engine/math.h"

namespace qs::rewards {

// Passed instead of a button's world position when a reward has no origin on screen. Nothing flies then, and the
// counters update at once.
inline constexpr Vector3 ButtonPositionUnavailable{-100000, -100000, 0};

inline bool IsButtonPositionUnavailable(Vector3 position) {
  const Vector3 offset = position - ButtonPositionUnavailable;
  return Dot(offset, offset) < 1e-10f;
}

}  // namespace qs::rewards
