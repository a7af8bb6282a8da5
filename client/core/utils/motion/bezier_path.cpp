/*
 * Evaluates a chain of cubic curves by one parameter, and converts fractions of its length to that
 * parameter. Points and derivatives both go through FindOnPath, which picks the curve and the
 * place within it. BezierPathLength samples any path function into a table of lengths, which
 * GetParameter then interpolates.
 */
#include "client/core/utils/motion/bezier_path.h"

#include <utility>

#include "client/core/utils/motion/bezier.h"

namespace qs::utils {
namespace {

constexpr int kMeasures = 40;

struct PlaceOnPath {
  std::size_t First;  // index of the first of the curve's four points
  float T;            // the parameter within that curve
};

PlaceOnPath FindOnPath(const std::vector<Vector3>& points, float t) {
  // At 1 the split below would name a curve past the last, so the end is the last curve at its own
  // 1.
  if (t >= 1) return {points.size() - 4, 1};
  const std::size_t curves = (points.size() - 1) / 3;
  // With 7 points, so 2 curves, a t of 0.75 gives 1.5: first point 3, T 0.5.
  const float onCurves = Clamp01(t) * static_cast<float>(curves);
  const auto curve = static_cast<std::size_t>(onCurves);
  return {curve * 3, onCurves - static_cast<float>(curve)};
}

}  // namespace

Vector3 BezierPath::GetPoint(const std::vector<Vector3>& points, float t) {
  const auto [i, onCurve] = FindOnPath(points, t);
  return Bezier::GetPoint(points.at(i), points.at(i + 1), points.at(i + 2), points.at(i + 3), onCurve);
}

Vector3 BezierPath::GetFirstDerivative(const std::vector<Vector3>& points, float t) {
  const auto [i, onCurve] = FindOnPath(points, t);
  return Bezier::GetFirstDerivative(points.at(i), points.at(i + 1), points.at(i + 2), points.at(i + 3), onCurve);
}

BezierPathLength::BezierPathLength(const std::function<Vector3(float)>& getPoint) {
  float length = 0;
  Vector3 last = getPoint(0);
  _measures.assign(1, {});
  for (int i = 1; i < kMeasures; ++i) {
    const float t = static_cast<float>(i) / (kMeasures - 1);
    const Vector3 point = getPoint(t);
    length += (point - std::exchange(last, point)).Length();
    _measures.push_back({length, t});
  }
  // Avoids dividing by zero. All lengths stay 0, so no interval in GetParameter matches.
  if (length == 0) return;
  for (Measure& each : _measures) each.Length /= length;
}

float BezierPathLength::GetParameter(float lengthFraction) const {
  if (lengthFraction <= 0) return 0;
  if (lengthFraction >= 1) return 1;
  for (std::size_t i = 1; i < _measures.size(); ++i) {
    const Measure& from = _measures[i - 1];
    const Measure& to = _measures[i];
    // The strict upper bound skips stretches of zero length, so the divisor below is above zero.
    if (from.Length <= lengthFraction && lengthFraction < to.Length) {
      return Lerp(from.T, to.T, (lengthFraction - from.Length) / (to.Length - from.Length));
    }
  }
  return 0;
}

}  // namespace qs::utils
