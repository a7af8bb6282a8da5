#pragma once

#include <optional>

#include "engine/input/pointer_handlers.h"
#include "engine/input/touches.h"
#include "engine/scene/component.h"

namespace qs::slots {

// Passes the touches on its object to a game, one finger at a time.
class GameInputHandler : public Component,
                         public IPointerDownHandler,
                         public IPointerUpHandler,
                         public IPointerExitHandler,
                         public IBeginDragHandler,
                         public IDragHandler,
                         public IEndDragHandler {
 public:
  void OnCreated() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent&) override {}
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override {}

 protected:
  // The games count in the pixels of the screen as it was when they opened.
  Vector2 ScreenAtCreation() const { return _screenAtCreation; }

 private:
  virtual Vector2 ToGame(Vector2 screenPoint) const = 0;
  virtual void Send(int pointerId, Vector2 gamePoint, TouchPhase phase) = 0;

  std::optional<int> _pointerId;
  Vector2 _screenAtCreation;
};

}  // namespace qs::slots
