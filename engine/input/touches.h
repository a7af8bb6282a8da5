#pragma once

#include <vector>

#include "engine/math.h"

namespace qs {

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

// A finger on the screen in this frame, or the mouse while its primary button is down.
struct Touch {
  int PointerId = 0;
  TouchPhase Phase = TouchPhase::Began;
  Vector2 Position;
};

// The touches of a frame, for code that polls once per frame.
class Touches {
 public:
  void BeginFrame();
  void Note(int id, TouchPhase phase, Vector2 position);
  bool HasJustBegun(int id) const;
  const std::vector<Touch>& All() const { return _touches; }

 private:
  std::vector<Touch> _touches;
};

}  // namespace qs
