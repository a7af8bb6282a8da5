#include "engine/input/touches.h"

#include <algorithm>
#include <utility>

namespace qs {
namespace {

bool HasEnded(const Touch& touch) { return touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Canceled; }

}  // namespace

void Touches::BeginFrame() {
  std::erase_if(_touches, HasEnded);
  for (Touch& each : _touches) each.Phase = TouchPhase::Stationary;
  for (const Touch& end : std::exchange(_ends, {})) Note(end.PointerId, end.Phase, end.Position);
}

void Touches::Note(int id, TouchPhase phase, Vector2 position) {
  const Touch touch{id, phase, position};
  const auto found = std::find_if(_touches.begin(), _touches.end(),
                                  [id](const Touch& each) { return each.PointerId == id && !HasEnded(each); });
  if (phase == TouchPhase::Began) {
    _touches.push_back(touch);
  } else if (found == _touches.end()) {
    return;
  } else if (found->Phase != TouchPhase::Began) {
    *found = touch;
  } else if (HasEnded(touch)) {
    _ends.push_back(touch);
  } else {
    found->Position = position;
  }
}

}  // namespace qs
