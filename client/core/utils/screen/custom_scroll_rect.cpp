/*
 * Decides at the start of a drag whether this view or an ancestor scrolls, and sends the rest of
 * that drag the same way. Wheel events follow their own setting instead.
 */
#include "client/core/utils/screen/custom_scroll_rect.h"

#include <cmath>
#include <utility>

template class qs::KnownComponent<qs::utils::CustomScrollRect>;

namespace qs::utils {

void CustomScrollRect::OnInitializePotentialDrag(PointerEvent& event) {
  // The direction is not known yet, so both the ancestors and this view prepare for the drag.
  DeliverUp(Owner().Parent(), &IInitializePotentialDragHandler::OnInitializePotentialDrag, event);
  ScrollView::OnInitializePotentialDrag(event);
}

void CustomScrollRect::OnBeginDrag(PointerEvent& event) {
  const float sideways = std::abs(event.Delta.X);
  const float upwards = std::abs(event.Delta.Y);
  // In a vertical-only view, a first movement of (8, 3) goes to the parent and (3, 8) stays here.
  // An exact diagonal stays here too.
  _routeToParent = (!Horizontal && sideways > upwards) || (!Vertical && sideways < upwards);
  if (_routeToParent) {
    DeliverUp(Owner().Parent(), &IBeginDragHandler::OnBeginDrag, event);
  } else {
    ScrollView::OnBeginDrag(event);
  }
}

void CustomScrollRect::OnDrag(PointerEvent& event) {
  if (_routeToParent) {
    DeliverUp(Owner().Parent(), &IDragHandler::OnDrag, event);
  } else {
    ScrollView::OnDrag(event);
  }
}

void CustomScrollRect::OnEndDrag(PointerEvent& event) {
  // Clears the route as it reads it, so it cannot leak into the next drag.
  if (std::exchange(_routeToParent, false)) {
    DeliverUp(Owner().Parent(), &IEndDragHandler::OnEndDrag, event);
  } else {
    ScrollView::OnEndDrag(event);
  }
}

void CustomScrollRect::OnScroll(PointerEvent& event) {
  if (RouteScrollEventsToParent) {
    DeliverUp(Owner().Parent(), &IScrollHandler::OnScroll, event);
  } else {
    ScrollView::OnScroll(event);
  }
}

}  // namespace qs::utils
