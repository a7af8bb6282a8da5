#pragma once

#include <string>

#include "engine/math.h"
#include "engine/scene/game_object.h"

namespace qs {

// Whether a finger reaches a part, and where.
struct Reach {
  Vector2 Point;       // on the screen
  std::string WhyNot;  // empty if the part is reachable

  explicit operator bool() const { return WhyNot.empty(); }

  static Reach ForTap(GameObject& part);
  static Reach ForDrag(GameObject& part);
};

}  // namespace qs
