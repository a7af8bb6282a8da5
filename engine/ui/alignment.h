#pragma once

#include "engine/scene/rect_transform.h"

namespace qs {

enum class Alignment {
  UpperLeft,
  UpperCenter,
  UpperRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  LowerLeft,
  LowerCenter,
  LowerRight,
};

// The fraction of the free space that comes before the content: 0, 0.5 or 1, from the left or from the top.
constexpr float ShareBefore(Alignment alignment, Axis axis) {
  const int index = static_cast<int>(alignment);
  return static_cast<float>(axis == Axis::Horizontal ? index % 3 : index / 3) * 0.5f;
}

}  // namespace qs
