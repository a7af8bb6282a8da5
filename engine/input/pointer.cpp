/*
 * Turns a pointer's position and button changes into handler calls that all carry the one event
 * kept by the pointer. Press chooses who gets the release and who gets the drag and stores both in
 * that event, so later calls reach these objects even after the pointer has left them. MoveTo
 * updates the hover before the drag, and Release and Cancel both finish in End.
 */
#include "engine/input/pointer.h"

#include <algorithm>
#include <utility>

#include "engine/graphics/camera.h"
#include "engine/input/pointer_handlers.h"

namespace qs {

void Pointer::See(Target hit) {
  _event.Hit = hit.Object;
  _event.HitCamera = hit.SeenBy;
}

void Pointer::MoveTo(Vector2 position, Target hit) {
  _event.Delta = position - _event.Position;
  _event.Position = position;
  See(hit);
  if (_isDown || IsMouse()) Hover(hit.Object);
  if (_isDown && _event.Delta != Vector2{}) Drag();
}

void Pointer::Press(Target hit, PointerButton button, double now) {
  See(hit);
  _event.Button = button;
  _isDown = true;
  _mayClick = true;
  _event.Delta = {};
  _event.PressPosition = _event.Position;
  _event.PressCamera = hit.SeenBy;
  _event.IsDragging = false;
  _event.UsesDragThreshold = true;
  Hover(hit.Object);

  _event.Pressed = FindHandler<IPointerDownHandler>(hit.Object);
  if (!_event.Pressed) _event.Pressed = FindHandler<IPointerClickHandler>(hit.Object);
  // Time runs from press to press, and the earlier press must have ended in a click on this
  // object. Clicks pressed at 1.0, 1.2 and 1.4 seconds count 1, 2 and 3; one at 1.8 starts again
  // at 1.
  const bool isRepeated = _clicked && _clicked == _event.Pressed && now - _pressTime < kMultiClickSeconds;
  _event.ClickCount = isRepeated ? _event.ClickCount + 1 : 1;
  _pressTime = now;
  _event.Dragged = FindHandler<IDragHandler>(hit.Object);
  Deliver(_event.Pressed.Get(), &IPointerDownHandler::OnPointerDown, _event);
  Deliver(_event.Dragged.Get(), &IInitializePotentialDragHandler::OnInitializePotentialDrag, _event);
}

void Pointer::Drag() {
  if (!_event.Dragged) return;
  if (!_event.IsDragging) {
    const float distance = (_event.Position - _event.PressPosition).Length();
    // The distance is from the press, not from the last move: with steps of 4 pixels, the drag
    // begins at the third, at 12.
    if (_event.UsesDragThreshold && distance < kDragThreshold) return;
    Deliver(_event.Dragged.Get(), &IBeginDragHandler::OnBeginDrag, _event);
    _event.IsDragging = true;
  }
  // Dragging a different object, such as a list around a button, cancels the click on the pressed one.
  if (_event.Pressed && !(_event.Pressed == _event.Dragged)) {
    // Pressed is cleared before the call, so Release cannot send a second OnPointerUp.
    Deliver(std::exchange(_event.Pressed, nullptr).Get(), &IPointerUpHandler::OnPointerUp, _event);
    _mayClick = false;
  }
  Deliver(_event.Dragged.Get(), &IDragHandler::OnDrag, _event);
}

bool Pointer::Release(Target hit) {
  See(hit);
  const Handle<GameObject> pressed = std::exchange(_event.Pressed, nullptr);
  Deliver(pressed.Get(), &IPointerUpHandler::OnPointerUp, _event);
  GameObject* clicked = FindHandler<IPointerClickHandler>(_event.Hit.Get());
  const bool isClick = _mayClick && clicked && pressed == clicked;
  if (isClick) {
    _clicked = clicked;
    Deliver(clicked, &IPointerClickHandler::OnPointerClick, _event);
  }
  End();
  return isClick;
}

void Pointer::Cancel() {
  See({});
  _mayClick = false;
  Deliver(std::exchange(_event.Pressed, nullptr).Get(), &IPointerUpHandler::OnPointerUp, _event);
  End();
  Hover(nullptr);
}

// Safe to call twice, since a handler may already have ended the press.
void Pointer::End() {
  _isDown = false;
  _mayClick = false;
  const Handle<GameObject> dragged = std::exchange(_event.Dragged, nullptr);
  if (std::exchange(_event.IsDragging, false)) Deliver(dragged.Get(), &IEndDragHandler::OnEndDrag, _event);
  if (!IsMouse()) Hover(nullptr);
}

void Pointer::Scroll(Vector2 delta) {
  _event.ScrollDelta = delta;
  // Scrolling goes to the hit of the latest move, press or release, so the position must be
  // updated first.
  DeliverUp(_event.Hit.Get(), &IScrollHandler::OnScroll, _event);
  _event.ScrollDelta = {};
}

// Compares the old and new chains of parents. Moving from a button to a label in the same panel
// exits the button and enters the label, but the panel gets neither event.
void Pointer::Hover(GameObject* over) {
  const auto before = std::exchange(_entered, {});
  for (GameObject* each = over; each; each = each->Parent()) _entered.push_back(each);
  for (const auto& each : before) {
    if (each && !(over && over->IsBelow(*each))) Deliver(each.Get(), &IPointerExitHandler::OnPointerExit, _event);
  }
  // Loops over a copy, because a handler that calls back into this pointer would replace _entered.
  for (const auto& each : std::vector(_entered)) {
    const bool isNew = std::find(before.begin(), before.end(), each) == before.end();
    if (isNew) Deliver(each.Get(), &IPointerEnterHandler::OnPointerEnter, _event);
  }
}

}  // namespace qs
