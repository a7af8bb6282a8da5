#pragma once

#include "base/event.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Tells of a quick move sideways, once a drag: one in which the finger jumps far enough between two events.
class SwipeDetector final : public Component, public IBeginDragHandler, public IEndDragHandler, public IDragHandler {
 public:
  Event<float> SwipeHappened;  // how far that jump went to the left, in pixels
  Setting<float> MinDistanceToDrag{"MinDistanceToDrag", 10};

  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override { _isDragging = false; }
  void OnDrag(PointerEvent& event) override;

 private:
  float _lastX = 0;
  bool _isDragging = false;
};

}  // namespace qs::widgets
