/*
 * Turns presses and drags into a value from 0 to 1 and anchors the handle to show it. A press
 * records in _grip how far from the handle's centre it landed, and Follow subtracts that on each
 * drag, so a grabbed handle doesn't jump. Values from the pointer go through SetValue, which
 * notifies only when the limited value differs.
 */
#include "engine/ui/scrollbar.h"

#include <algorithm>

#include "engine/graphics/camera.h"

namespace qs {

template class KnownComponent<Scrollbar>;

namespace {

float Along(Vector2 vector, SlideDirection direction) {
  return AxisOf(direction) == Axis::Horizontal ? vector.X : vector.Y;
}

}  // namespace

void Scrollbar::SetValue(float value) {
  if (Clamp01(value) == _value) return;
  SetValueSilently(value);
  OnChanged.Invoke();
  Changed(_value);
}

void Scrollbar::ShowValue() {
  if (!HandleRect) return;
  const float size = Clamp01(Size);
  // The handle moves over the room it leaves free: size 0.2 and value 0.5 put it from 0.4 to 0.6.
  const float first = _value * (1 - size);
  AnchorAlong(*HandleRect, Direction, first, first + size);
}

void Scrollbar::OnEnabled() {
  Selectable::OnEnabled();
  ShowValue();
}

void Scrollbar::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  _grip = 0;
  if (!HandleRect) return;
  const auto point = ScreenToLocal(event.PressCamera.Get(), event.Position, *HandleRect);
  const Rectangle handle = HandleRect->LocalRectangle();
  if (point && handle.Contains(*point)) {
    _grip = Along(*point - handle.Center(), Direction);
  } else {
    // A press beside the handle centres it on the pointer, as _grip is 0.
    Follow(event);
  }
}

void Scrollbar::OnDrag(PointerEvent& event) { Follow(event); }

void Scrollbar::Follow(const PointerEvent& event) {
  if (event.Button != PointerButton::Primary || !IsInteractable() || !HandleRect || !HandleRect->Parent()) return;
  const RectTransform& track = *HandleRect->Parent();
  auto point = ScreenToLocal(event.PressCamera.Get(), event.Position, track);
  if (!point) return;
  (AxisOf(Direction) == Axis::Horizontal ? point->X : point->Y) -= _grip;
  SetValue(ShareAlong(track, Direction, *point, Clamp01(Size) * Along(track.Size(), Direction)));
}

}  // namespace qs
