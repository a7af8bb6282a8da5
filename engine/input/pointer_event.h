#pragma once

#include "engine/math.h"
#include "engine/scene/game_object.h"

namespace qs {

class Camera;

enum class PointerButton { Primary, Secondary, Middle };

// What a finger or the mouse does, as its handlers see it. Points are pixels from the bottom left of the screen.
// The same record serves from the press to the release, so a handler may redirect what follows.
struct PointerEvent {
  static constexpr int kMouse = -1;  // fingers count from 0

  int PointerId = 0;
  PointerButton Button = PointerButton::Primary;
  Vector2 Position;
  Vector2 PressPosition;
  Vector2 Delta;        // since the last event
  Vector2 ScrollDelta;  // of the wheel: up and right are positive
  int ClickCount = 0;   // 2 for a double click

  Handle<GameObject> Hit;      // what lies under the pointer now
  Handle<GameObject> Pressed;  // who gets the release, and the click
  Handle<GameObject> Dragged;  // who gets the drag
  Handle<Camera> HitCamera;    // the one that saw the hit; none where the canvas lies flat on the screen
  Handle<Camera> PressCamera;  // the same for the press

  bool IsDragging = false;
  bool UsesDragThreshold = true;  // a drag begins only after some pixels
};

}  // namespace qs
