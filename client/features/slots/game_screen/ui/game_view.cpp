/*
 * Lays out the frame around a game. Configure converts the game's pixel rectangle to canvas units,
 * gives the sidebars the same left and right edges, and passes the gap below the game to the
 * IGameRectView found on GameRect. Initialize has to come first, because it looks that view up.
 */
#include "client/features/slots/game_screen/ui/game_view.h"

#include <algorithm>

#include "client/core/utils/screen/device_utils.h"
#include "client/features/slots/game_screen/ui/game_layout.h"
#include "engine/assets/assets.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::slots::PortraitGameRectView>;

namespace qs::slots {
namespace {

[[maybe_unused]] const bool kHasGameRectView =
    AmendSkeleton<GameView>("_gameRect", {.Make = &ComponentType::Of<GameRectView>()});

}  // namespace

void GameRectView::SetRect(float bottom) {
  BottomBar->Owner().SetActive(false);
  if (utils::DeviceUtils::ScreenOffsets().BottomOffset <= 0 || bottom <= 0) return;
  BottomBar->SetAnchoredPosition({BottomBar->AnchoredPosition().X, std::min(BottomBar->SizeDelta().Y, bottom)});
}

void PortraitGameRectView::SetRect(float bottom) {
  BottomBarFiller->Owner().SetActive(bottom > 0);
  if (bottom > 0) BottomBarFiller->SetInset(Edge::Bottom, 0, bottom);
}

void GameView::Initialize() {
  RootView::Initialize();
  _gameRectView = GameRect->Get<IGameRectView>();
  Spawn(Assets::Current().UnloadUnused());
}

void GameView::Configure(const Rectangle& actualRect) {
  const Vector2 screen = ScreenSize();
  // A square screen counts as portrait.
  const Vector2 target = screen.Y < screen.X ? LandscapeCanvasTargetSize : PortraitCanvasTargetSize;
  // The axes are crossed: side gaps occur when the canvas is scaled to the screen's height, and the reverse.
  FrameGame(*FullRect, actualRect, {target.Y / screen.Y, target.X / screen.X});

  // Only the horizontal offsets are copied, so the sidebars keep their own top and bottom.
  Sidebars->SetOffsetMin({FullRect->OffsetMin().X, Sidebars->OffsetMin().Y});
  Sidebars->SetOffsetMax({FullRect->OffsetMax().X, Sidebars->OffsetMax().Y});
  Sidebars->Owner().SetActive(actualRect.Width < screen.X);
  // On a 1440 by 3200 screen, a game that ends at 2800 leaves 400 pixels, which is 1080 * 400 /
  // 1440 = 300 units.
  _gameRectView->SetRect(target.X * (screen.Y - actualRect.YMax()) / screen.X);
}

void GameView::StopBackgroundMusic() {
  if (IdleMusicStop) IdleMusicStop->Stop();
}

}  // namespace qs::slots
