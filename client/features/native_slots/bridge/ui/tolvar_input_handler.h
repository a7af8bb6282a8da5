#pragma once

#include <memory>
#include <optional>

#include "engine/input/pointer_handlers.h"
#include "engine/input/touches.h"
#include "engine/scene/component.h"

namespace qs::native_slots {

class ITolvarMethods;

// Sends the slot engine one finger at a time. The engine counts pixels from the top left corner of the screen as it was
// when the game opened.
class TolvarInputHandler final : public Component,
                                 public IPointerDownHandler,
                                 public IPointerUpHandler,
                                 public IPointerExitHandler,
                                 public IBeginDragHandler,
                                 public IDragHandler,
                                 public IEndDragHandler {
 public:
  void Init(std::shared_ptr<ITolvarMethods> methods) { _methods = std::move(methods); }

  void OnCreated() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent&) override {}
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override {}

 private:
  void Send(const PointerEvent& event, TouchPhase phase) const;

  std::shared_ptr<ITolvarMethods> _methods;
  std::optional<int> _pointerId;
  Vector2 _screenAtCreation;
};

}  // namespace qs::native_slots
