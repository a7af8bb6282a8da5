/*
 * Hands the touches that land on the button to the GameInputHandler above it in the scene. The
 * four handlers differ only in the method that they name, and PassOn does the work.
 */
#include "sandbox/games/native_game_button.h"

#include "client/features/slots/player/game_input_handler.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::sandbox::NativeGameButton>;

namespace qs::sandbox {
namespace {

// The game ignores touches that hit another object than its own.
void PassOn(const Component& button, PointerEvent event, void (slots::GameInputHandler::*handle)(PointerEvent&)) {
  // The button has to lie below an object with this handler, as the result is used unchecked.
  auto* game = button.Owner().GetInParents<slots::GameInputHandler>();
  // The event is a copy, so the caller still sees the button as hit. A hit on some other object is
  // passed on unchanged.
  if (event.Hit.Get() == &button.Owner()) event.Hit = &game->Owner();
  (game->*handle)(event);
}

}  // namespace

void NativeGameButton::OnPointerDown(PointerEvent& event) {
  PassOn(*this, event, &slots::GameInputHandler::OnPointerDown);
}
void NativeGameButton::OnPointerUp(PointerEvent& event) { PassOn(*this, event, &slots::GameInputHandler::OnPointerUp); }
void NativeGameButton::OnPointerExit(PointerEvent& event) {
  PassOn(*this, event, &slots::GameInputHandler::OnPointerExit);
}
void NativeGameButton::OnDrag(PointerEvent& event) { PassOn(*this, event, &slots::GameInputHandler::OnDrag); }

}  // namespace qs::sandbox
