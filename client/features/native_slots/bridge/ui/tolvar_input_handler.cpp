/*
 * Converts touches from screen points to the pixels of the screen size at creation, and passes
 * them to the engine.
 */
#include "client/features/native_slots/bridge/ui/tolvar_input_handler.h"

#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::native_slots {

Vector2 TolvarInputHandler::ToGame(Vector2 screenPoint) const {
  const Vector2 screen = Platform::Get<IScreen>().Size();
  // Flips and scales: with a height of 1000 at creation and 500 now, Y 100 becomes 1000 / 500 *
  // (500 - 100) = 800.
  return {ScreenAtCreation().X / screen.X * screenPoint.X,
          ScreenAtCreation().Y / screen.Y * (screen.Y - screenPoint.Y)};
}

void TolvarInputHandler::Send(int pointerId, Vector2 gamePoint, TouchPhase phase) {
  _methods->ProcessTouch({pointerId, gamePoint.X, gamePoint.Y, phase});
}

}  // namespace qs::native_slots
