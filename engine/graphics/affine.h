#pragma once

#include "engine/math.h"
#include "engine/scene/rect_transform.h"

namespace qs {

// A transform from one space into another, computed once for many points.
struct Affine {
  Vector3 Origin;
  Vector3 X{1, 0, 0};  // the transformed unit vector of each axis
  Vector3 Y{0, 1, 0};
  Vector3 Z{0, 0, 1};

  static Affine ToWorld(const RectTransform& rect) {
    const Vector3 origin = rect.ToWorld({});
    return {origin, rect.ToWorld({1, 0, 0}) - origin, rect.ToWorld({0, 1, 0}) - origin,
            rect.ToWorld({0, 0, 1}) - origin};
  }

  friend Vector3 operator*(const Affine& way, Vector3 point) {
    return way.Origin + way.X * point.X + way.Y * point.Y + way.Z * point.Z;
  }
};

}  // namespace qs
