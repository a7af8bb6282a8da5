#pragma once

#include <vector>

#include "engine/input/pointer_event.h"

namespace qs {

// One finger or the mouse: turns where it is and whether it presses into the events that handlers get.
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
  void Release(Target hit);
  void Scroll(Vector2 delta);
  // Lets go of everything; nothing was clicked.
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
