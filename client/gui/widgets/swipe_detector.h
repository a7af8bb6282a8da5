#pragma once

#include "base/event.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Detects a horizontal swipe, at most once per drag: the finger must move far enough between two drag events.
class SwipeDetector final : public Component, public IBeginDragHandler, public IEndDragHandler, public IDragHandler {
 public:
  Event<float> SwipeHappened;  // the distance in pixels, positive to the left
  Setting<float> MinDistanceToDrag{"MinDistanceToDrag", 10};

  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override { _isDragging = false; }
  void OnDrag(PointerEvent& event) override;

 private:
  float _lastX = 0;
  bool _isDragging = false;
};

}  // namespace qs::widgets
