#pragma once

#include <vector>

#include "engine/input/pointer_event.h"

namespace qs {

// One finger or the mouse. Turns its position and button state into events for the handlers.
class Pointer {
 public:
  static constexpr float kDragThreshold = 10;  // pixels
  static constexpr double kMultiClickSeconds = 0.3;

  struct Target {
    GameObject* Object = nullptr;
    Camera* SeenBy = nullptr;
  };

  explicit Pointer(int id) { _event.PointerId = id; }

  void MoveTo(Vector2 position, Target hit);
  void Press(Target hit, PointerButton button, double now);
  // Returns whether it was a click.
  bool Release(Target hit);
  void Scroll(Vector2 delta);
  // Ends the press, drag and hover without a click.
  void Cancel();

  bool IsDown() const { return _isDown; }
  bool IsMouse() const { return _event.PointerId < 0; }
  Vector2 Position() const { return _event.Position; }

 private:
  void See(Target hit);
  void Hover(GameObject* over);
  void Drag();
  void End();

  PointerEvent _event;
  std::vector<Handle<GameObject>> _entered;  // from the innermost outwards
  double _pressTime = -1;
  Handle<GameObject> _clicked;
  bool _isDown = false;
  bool _mayClick = false;
};

}  // namespace qs
