/*
 * Compares each drag event with the one before it, so a slow drag whose steps stay within the
 * limit never counts as a swipe.
 */
#include "client/gui/widgets/swipe_detector.h"

#include <cmath>

template class qs::KnownComponent<qs::widgets::SwipeDetector>;

namespace qs::widgets {

void SwipeDetector::OnBeginDrag(PointerEvent& event) {
  _lastX = event.Position.X;
  _isDragging = true;
}

void SwipeDetector::OnDrag(PointerEvent& event) {
  if (!_isDragging) return;
  // A move from X 100 to 85 gives 15, which exceeds the default limit of 10.
  const float toTheLeft = std::exchange(_lastX, event.Position.X) - event.Position.X;
  if (std::abs(toTheLeft) <= MinDistanceToDrag) return;
  // Ends the detection before the event is raised; later moves of this drag are ignored.
  _isDragging = false;
  SwipeHappened(toTheLeft);
}

}  // namespace qs::widgets
