#pragma once

#include <functional>
#include <vector>

#include "engine/math.h"

namespace qs::utils {

// Cubic curves in a row. Neighbours share a joint: the first curve has the points 0 to 3, the next one 3 to 6. t is the
// parameter over all curves: 0 is the first point, 1 the last.
struct BezierPath {
  static Vector3 GetPoint(const std::vector<Vector3>& points, float t);
  static Vector3 GetFirstDerivative(const std::vector<Vector3>& points, float t);
};

// Converts a fraction of a path's length to its parameter, for places at equal distances. It measures the path once.
class BezierPathLength {
 public:
  explicit BezierPathLength(const std::function<Vector3(float)>& getPoint);

  // Returns 0 for a path without length.
  float GetParameter(float lengthFraction) const;

 private:
  struct Measure {
    float Length = 0;  // as a fraction of the total length
    float T = 0;
  };
  std::vector<Measure> _measures;
};

}  // namespace qs::utils
