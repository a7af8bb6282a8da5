#include "client/features/script_slots/player/ui/pellacor_input_handler.h"

#include "client/features/script_slots/bridge/pellacor_platform.h"
#include "engine/graphics/graphic.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/ui/canvas.h"

namespace qs::script_slots {

PellacorInputHandler& PellacorInputHandler::Create(GameObject& root, std::shared_ptr<IPellacorPlatform> platform) {
  GameObject& surface = root.AddChild("PellacorInputHandler");
  surface.Rect().Stretch();
  surface.Add<Canvas>();
  surface.Add<GraphicRaycaster>();
  surface.Add<Graphic>();  // draws nothing, but catches touches
  auto& handler = surface.Add<PellacorInputHandler>();
  handler._platform = std::move(platform);
  return handler;
}

// The game keeps the height and the aspect ratio that the screen had when it opened, and is centred on the screen.
Vector2 PellacorInputHandler::ToGame(Vector2 screenPoint) const {
  const Vector2 screen = Platform::Get<IScreen>().Size(), game = ScreenAtCreation();
  const float aspect = game.X / game.Y;
  return {(screenPoint.X - (screen.X - aspect * screen.Y) / 2) / screen.Y / aspect * game.X,
          screenPoint.Y / screen.Y * game.Y};
}

void PellacorInputHandler::Send(int, Vector2 gamePoint, TouchPhase phase) {
  _platform->SendTouchEvent(gamePoint.X, gamePoint.Y, phase);
}

}  // namespace qs::script_slots
