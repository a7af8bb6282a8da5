#pragma once

#include "engine/math.h"
#include "engine/scene/game_object.h"

namespace qs {

class Camera;

enum class PointerButton { Primary, Secondary, Middle };

// The state of a finger or the mouse, as passed to handlers. Points are pixels from the bottom left of the screen. The
// same object is used from press to release, so a handler can redirect the later events.
struct PointerEvent {
  static constexpr int kMouse = -1;  // fingers count from 0

  int PointerId = 0;
  PointerButton Button = PointerButton::Primary;
  Vector2 Position;
  Vector2 PressPosition;
  Vector2 Delta;        // since the last event
  Vector2 ScrollDelta;  // of the wheel: up and right are positive
  int ClickCount = 0;   // 2 for a double click

  Handle<GameObject> Hit;      // the object under the pointer now
  Handle<GameObject> Pressed;  // receives the release and the click
  Handle<GameObject> Dragged;  // receives the drag events
  Handle<Camera> HitCamera;    // the camera that saw the hit; null for a screen overlay canvas
  Handle<Camera> PressCamera;  // the same for the press

  bool IsDragging = false;
  bool UsesDragThreshold = true;  // if true, a drag begins only after the pointer moves a few pixels
};

}  // namespace qs
