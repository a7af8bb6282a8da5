/*
 * Keeps the touches that are polled during a frame: Note records changes as they arrive, and
 * BeginFrame ages them.
 */
#include "engine/input/touches.h"

#include <algorithm>

namespace qs {
namespace {

bool HasEnded(const Touch& touch) { return touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Canceled; }

}  // namespace

void Touches::BeginFrame() {
  std::erase_if(_touches, HasEnded);
  for (Touch& each : _touches) each.Phase = TouchPhase::Stationary;
}

void Touches::Note(int id, TouchPhase phase, Vector2 position) {
  if (phase == TouchPhase::Began) return _touches.push_back({id, phase, position});
  // Skips ended touches, so an id reused within a frame updates its new touch.
  const auto found = std::find_if(_touches.begin(), _touches.end(),
                                  [id](const Touch& each) { return each.PointerId == id && !HasEnded(each); });
  if (found == _touches.end()) return;
  // A finger that lands and moves in one frame stays Began, so HasJustBegun still sees it; an end
  // replaces Began at once.
  const bool isNews = found->Phase != TouchPhase::Began || phase != TouchPhase::Moved;
  *found = {id, isNews ? phase : TouchPhase::Began, position};
}

bool Touches::HasJustBegun(int id) const {
  return std::ranges::any_of(
      _touches, [id](const Touch& each) { return each.PointerId == id && each.Phase == TouchPhase::Began; });
}

}  // namespace qs
