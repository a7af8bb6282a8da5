#include "client/features/native_slots/bridge/ui/tolvar_input_handler.h"

#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::native_slots {
namespace {
constexpr float kOutOfScreenPosition = -1000;
}

void TolvarInputHandler::OnCreated() { _screenAtCreation = Platform::Get<IScreen>().Size(); }

void TolvarInputHandler::OnPointerDown(PointerEvent& event) {
  if (_pointerId) return;
  Send(event, TouchPhase::Began);
  _pointerId = event.PointerId;
}

void TolvarInputHandler::OnDrag(PointerEvent& event) {
  if (_pointerId == event.PointerId) Send(event, TouchPhase::Moved);
}

void TolvarInputHandler::OnPointerUp(PointerEvent& event) {
  if (_pointerId != event.PointerId) return;
  if (event.Hit.Get() != &Owner()) return OnPointerExit(event);
  Send(event, TouchPhase::Ended);
  _pointerId.reset();
}

// The engine drops a touch that moves far off the screen, without a click.
void TolvarInputHandler::OnPointerExit(PointerEvent& event) {
  if (_pointerId != event.PointerId) return;
  _methods->ProcessTouch({event.PointerId, kOutOfScreenPosition, kOutOfScreenPosition, TouchPhase::Moved});
  _pointerId.reset();
}

void TolvarInputHandler::Send(const PointerEvent& event, TouchPhase phase) const {
  const Vector2 screen = Platform::Get<IScreen>().Size();
  _methods->ProcessTouch({event.PointerId, _screenAtCreation.X / screen.X * event.Position.X,
                          _screenAtCreation.Y / screen.Y * (screen.Y - event.Position.Y), phase});
}

}  // namespace qs::native_slots
