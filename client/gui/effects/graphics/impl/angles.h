#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

#include "client/core/utils/math_utils.h"
#include "engine/math.h"

// Angles in the plane, in degrees, counter-clockwise from the right.
namespace qs::effects::angles {

inline constexpr float kRadiansPerDegree = std::numbers::pi_v<float> / 180;

// The unit vector with this angle.
inline Vector2 Direction(float degrees) {
  return {std::cos(degrees * kRadiansPerDegree), std::sin(degrees * kRadiansPerDegree)};
}

// Returns -180 to 180.
inline float Of(Vector2 direction) { return std::atan2(direction.Y, direction.X) / kRadiansPerDegree; }

// Returns 0 to 360.
inline float Wrap(float degrees) { return std::clamp(utils::MathUtils::Mod(degrees, 360.0f), 0.0f, 360.0f); }

}  // namespace qs::effects::angles
