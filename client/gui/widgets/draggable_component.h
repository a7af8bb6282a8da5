#pragma once

#include "base/event.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/component.h"

namespace qs::widgets {

// Reports the screen position while its object is dragged.
class DraggableComponent final : public Component,
                                 public IDragHandler,
                                 public IBeginDragHandler,
                                 public IEndDragHandler {
 public:
  Event<Vector3> DragStarted;
  Event<Vector3> Drag;
  Event<Vector3> DragEnded;

  void OnDrag(PointerEvent& event) override { Drag(event.Position); }
  void OnBeginDrag(PointerEvent& event) override { DragStarted(event.Position); }
  void OnEndDrag(PointerEvent& event) override { DragEnded(event.Position); }
};

// A view that can be dragged.
class IDraggableObject {
 public:
  virtual ~IDraggableObject() = default;
  virtual widgets::DraggableComponent& DraggableComponent() const = 0;
};

}  // namespace qs::widgets
