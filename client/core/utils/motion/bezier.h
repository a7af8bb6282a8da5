#pragma once

#include "engine/math.h"

namespace qs::utils {

// Bezier curves from the first point to the last. A t outside 0 to 1 extrapolates the curve.
struct BezierCurveUtil {
  static constexpr Vector3 Quadratic(Vector3 p0, Vector3 p1, Vector3 p2, float t) {
    const float rest = 1 - t;
    return p0 * (rest * rest) + p1 * (2 * rest * t) + p2 * (t * t);
  }
  static constexpr Vector3 Cubic(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
    const float rest = 1 - t;
    return p0 * (rest * rest * rest) + p1 * (3 * rest * rest * t) + p2 * (3 * rest * t * t) + p3 * (t * t * t);
  }
};

// Bezier curves with t clamped to between 0 and 1, and their derivatives.
struct Bezier {
  static constexpr Vector3 GetPoint(Vector3 p0, Vector3 p1, Vector3 p2, float t) {
    return BezierCurveUtil::Quadratic(p0, p1, p2, Clamp01(t));
  }
  static constexpr Vector3 GetPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
    return BezierCurveUtil::Cubic(p0, p1, p2, p3, Clamp01(t));
  }
  // This overload does not clamp t.
  static constexpr Vector3 GetFirstDerivative(Vector3 p0, Vector3 p1, Vector3 p2, float t) {
    return (p1 - p0) * (2 * (1 - t)) + (p2 - p1) * (2 * t);
  }
  static constexpr Vector3 GetFirstDerivative(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) {
    return BezierCurveUtil::Quadratic(p1 - p0, p2 - p1, p3 - p2, Clamp01(t)) * 3;
  }
};

}  // namespace qs::utils
