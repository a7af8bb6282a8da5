/*
 * Lays out the game screen's widgets around a native game and shows the measured sizes in debug
 * mode. TolvarGameView::Initialize stores the game's and the safe area's rectangles, frames the
 * game and starts FinishLayout, which waits for the end of the frame before it fits the safe area
 * between the bars and divides its width into three panels. The debug overlay reads the same two
 * stored rectangles, so Initialize must run before debug mode is switched on.
 */
#include "client/features/slots/game_screen/ui/tolvar_game_view.h"

#include <algorithm>
#include <cmath>

#include "base/format.h"
#include "client/features/slots/game_screen/ui/game_layout.h"
#include "engine/graphics/camera.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::slots {
namespace {

constexpr float kWidthPanelPercent = 0.09f;  // the least share of a side panel
// The two shares belong together: 0.82 for the reels leaves 0.18, which is 0.09 for each side
// panel.
constexpr float kReelsShareOfGame = 0.82f;

// In whole pixels from the screen's bottom left.
Rectangle OnScreen(const RectTransform& rect) {
  // Fractions are cut off so that the edges of different rectangles are compared in whole pixels.
  const auto project = [](Vector3 corner) {
    const Vector2 point = WorldToScreen(Camera::Main(), corner);
    return Vector2{std::trunc(point.X), std::trunc(point.Y)};
  };
  const auto corners = rect.WorldCorners();
  const Vector2 min = project(corners[0]), max = project(corners[2]);
  return {min.X, min.Y, max.X - min.X, max.Y - min.Y};
}

}  // namespace

void GameSafeArea::OnCreated() { _safeArea = Platform::Get<IScreen>().SafeArea(); }

void GameSafeArea::Configure() {
  const Vector2 screen = ScreenSize();
  Vector2 min{_safeArea.X / screen.X, _safeArea.Y / screen.Y};
  Vector2 max{_safeArea.XMax() / screen.X, _safeArea.YMax() / screen.Y};
  // The device's safe area is applied first, because the rectangle measured below must already
  // reflect it when it is compared with the bars.
  Rect().SetAnchors(min, max);

  const Rectangle own = OnScreen(Rect());
  const float topBarEdge = OnScreen(TopBarContainer->TopBarRectTransform()).Y;
  const float bottomBarEdge = OnScreen(*BottomBarRect).YMax();
  // A bar trims the area only where the two overlap. On a screen 1080 pixels high, a top bar whose
  // lower edge is at 972 moves the top anchor to 972 / 1080 = 0.9; if the safe area already ends
  // below that edge, its own limit stays.
  if (topBarEdge < own.YMax()) max.Y = topBarEdge / screen.Y;
  if (own.Y < bottomBarEdge) min.Y = bottomBarEdge / screen.Y;
  Rect().SetAnchors(min, max);
}

void TolvarGameArea::OnCreated() { _canvasScaleFactor = RootCanvasScaleFactor(Owner()); }

void TolvarGameArea::Setup(const Rectangle& tolvarRect, const Rectangle& safeAreaRect) {
  const float safeWidth = safeAreaRect.Width * _canvasScaleFactor;
  // The width that the reels don't need is split between the side panels. With a safe width of
  // 2000 and a game 1500 wide, the reels take 1230, so 770 / 2000 = 0.385 is free: each side gets
  // 0.1925 and the game 0.615. With a game 2000 wide, the sides get their minimum of 0.09. A safe
  // width of zero also ends at that minimum, without a division by zero.
  const float freeShare = safeWidth > 0 ? (safeWidth - kReelsShareOfGame * tolvarRect.Width) / safeWidth : 0;
  const float side = std::max(freeShare / 2, kWidthPanelPercent);
  LeftPanel->FlexibleWidth = side;
  RightPanel->FlexibleWidth = side;
  GameArea->FlexibleWidth = 1 - 2 * side;
}

void TolvarGameArea::SetDebugMode(bool enable) {
  for (const LayoutElement* panel : {&*LeftPanel, &*GameArea, &*RightPanel}) {
    // A panel without an image is skipped.
    if (auto* tint = panel->Owner().Get<Image>()) tint->SetEnabled(enable);
  }
}

void GameInfoView::OnEnabled() { _canvasScaleFactor = RootCanvasScaleFactor(Owner()); }

void GameInfoView::Show(const Rectangle& tolvarRect, const Rectangle& safeAreaRect) {
  const IScreen& screen = Platform::Get<IScreen>();
  const int screenRatio = screen.Height() > 0 ? screen.Width() / screen.Height() : 0;
  const Vector2 safe = safeAreaRect.Size() * _canvasScaleFactor;
  ScreenResolution->SetText(Format("Screen {0} x {1} // AR: {2}", screen.Width(), screen.Height(), screenRatio));
  TOLVARResolution->SetText(
      Format("TOLVAR {0} x {1} // AR: {2}", tolvarRect.Width, tolvarRect.Height, tolvarRect.Width / tolvarRect.Height));
  SafeResolution->SetText(Format("Safe {0} x {1} // AR: {2}", static_cast<int>(safe.X), static_cast<int>(safe.Y),
                                 safeAreaRect.Width / safeAreaRect.Height));
}

void TolvarGameView::Initialize(const Rectangle& gameRect) {
  _safeAreaRect = SafeArea->Rect().LocalRectangle();
  _tolvarRect = gameRect;
  FrameNativeGame(*FullRect, gameRect);
  StartRoutine(FinishLayout());
}

Routine TolvarGameView::FinishLayout() {
  co_yield Wait::EndOfFrame();  // the bars are laid out during this frame
  SafeArea->Configure();
  GameArea->Setup(_tolvarRect, _safeAreaRect);

  // If the framed game ends above the bottom of its parent, the fill is stretched up to the game's
  // lower edge; otherwise it is hidden.
  const float gap = FullRect->OffsetMin().Y;
  BottomFill->Owner().SetActive(gap > 0);
  if (gap > 0) BottomFill->SetOffsetMax({BottomFill->OffsetMax().X, gap});
}

void TolvarGameView::SetDebugMode(bool enable) {
  GameArea->SetDebugMode(enable);
  // The overlay is activated before it is filled, because GameInfoView reads its canvas scale
  // factor in OnEnabled and Show multiplies by it.
  InfoView->Owner().SetActive(enable);
  if (enable) InfoView->Show(_tolvarRect, _safeAreaRect);
}

}  // namespace qs::slots
