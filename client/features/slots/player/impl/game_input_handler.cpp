/*
 * Follows one pointer from its press until it is released or leaves the object, and forwards its
 * positions in the game's coordinates. The stored pointer id is the only state: while it is set,
 * other fingers are ignored.
 */
#include "client/features/slots/player/game_input_handler.h"

#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::slots {
namespace {
constexpr float kOutOfScreenPosition = -1000;
}

void GameInputHandler::OnCreated() { _screenAtCreation = Platform::Get<IScreen>().Size(); }

void GameInputHandler::OnPointerDown(PointerEvent& event) {
  if (_pointerId) return;
  Send(event.PointerId, ToGame(event.Position), TouchPhase::Began);
  _pointerId = event.PointerId;
}

void GameInputHandler::OnDrag(PointerEvent& event) {
  // An empty id equals no pointer, so drags that continue after an exit are dropped.
  if (_pointerId == event.PointerId) Send(event.PointerId, ToGame(event.Position), TouchPhase::Moved);
}

void GameInputHandler::OnPointerUp(PointerEvent& event) {
  if (_pointerId != event.PointerId) return;
  // A release over another object must not end as a click, so it is treated as an exit.
  if (event.Hit.Get() != &Owner()) return OnPointerExit(event);
  Send(event.PointerId, ToGame(event.Position), TouchPhase::Ended);
  _pointerId.reset();
}

// A game drops a touch that moves far off the screen, without a click.
void GameInputHandler::OnPointerExit(PointerEvent& event) {
  if (_pointerId != event.PointerId) return;
  Send(event.PointerId, {kOutOfScreenPosition, kOutOfScreenPosition}, TouchPhase::Moved);
  _pointerId.reset();
}

}  // namespace qs::slots
