/*
 * Turns a game's pixel rectangle into edge offsets for a scene rectangle, and looks up the scale
 * of the surrounding canvas. FrameNativeGame only chooses a scale and leaves the offsets to
 * FrameGame.
 */
#include "client/features/slots/game_screen/ui/game_layout.h"

#include "base/log/kit_log.h"
#include "client/gui/views/main_scene.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas.h"

namespace qs::slots {

Vector2 ScreenSize() { return Platform::Get<IScreen>().Size(); }

void FrameGame(RectTransform& frame, const Rectangle& gameRect, Vector2 scale) {
  const Vector2 screen = ScreenSize();
  // On a 1000 by 2000 screen, a game at (0, 100) of 1000 by 1700 gets the offsets (0, 200) and (0,
  // -100) at scale 1.
  frame.SetOffsetMin(Vector2{gameRect.X, screen.Y - gameRect.YMax()} * scale);
  frame.SetOffsetMax(Vector2{gameRect.XMax() - screen.X, -gameRect.Y} * scale);
}

float FrameNativeGame(RectTransform& frame, const Rectangle& gameRect) {
  const float scale = gameRect.Height / ScreenSize().Y;
  FrameGame(frame, gameRect, {scale, scale});
  return scale;
}

float RootCanvasScaleFactor(const GameObject& object) {
  const Canvas* canvas = object.GetInParents<Canvas>();
  if (!canvas) return 1;
  // Another canvas is only logged, and its scale factor is still returned.
  if (const std::string& name = canvas->Root().Name(); name != app::MainScene::kCanvasName) {
    kit::Log::Warn("Canvas {0} for TolvarSafeArea not found, found {1} instead!", app::MainScene::kCanvasName, name);
  }
  return canvas->ScaleFactor();
}

}  // namespace qs::slots
