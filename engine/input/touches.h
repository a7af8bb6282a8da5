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

// The touches of a frame, for those who look once a frame. A finger that came and went within one frame is seen to go
// in the next.
class Touches {
 public:
  void BeginFrame();
  void Note(int id, TouchPhase phase, Vector2 position);
  const std::vector<Touch>& All() const { return _touches; }

 private:
  std::vector<Touch> _touches;
  std::vector<Touch> _ends;
};

}  // namespace qs
