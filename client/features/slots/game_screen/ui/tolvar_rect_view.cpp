/*
 * Fits the button over the game and the bottom bar to the width that the framed game takes up.
 * FrameNativeGame returns the scale that converts screen pixels to the layout's units, and all
 * later sizes use it. The button's size is multiplied in place, so a second call on the same view
 * would stretch it again.
 */
#include "client/features/slots/game_screen/tolvar_rect_view.h"

#include "client/features/slots/game_screen/ui/game_layout.h"

template class qs::KnownComponent<qs::slots::TolvarRectView>;

namespace qs::slots {
namespace {

constexpr float kTolvarRectBaseWidth = 1888;
constexpr float kWidthSegments = 4;

}  // namespace

void TolvarRectView::Initialize(const Rectangle& gameRect) {
  const float scale = FrameNativeGame(*FullRect, gameRect);
  const float gameWidth = gameRect.Width * scale;
  const float screenWidth = ScreenSize().X * scale;
  // Only the width is stretched. A game that is 2360 units wide gives 2360 / 1888 = 1.25, so a
  // button 200 wide becomes 250 wide and keeps its height.
  const Vector2 stretch{gameWidth / kTolvarRectBaseWidth, 1};
  TolvarButton->SetSizeDelta(TolvarButton->SizeDelta() * stretch);

  // When the game is wider than the screen, the bar follows the screen's width instead of the
  // game's, and the button returns to its anchor horizontally.
  if (screenWidth < gameWidth) {
    const float margin = scale * WidthDifference / kWidthSegments;
    TolvarButton->SetAnchoredPosition({0, TolvarButton->AnchoredPosition().Y});
    BottomBar->SetSizeDelta({screenWidth + margin, BottomBar->SizeDelta().Y + margin});
  } else {
    TolvarButton->SetAnchoredPosition(TolvarButton->AnchoredPosition() * stretch);
    BottomBar->SetSizeDelta({FullRect->Size().X, BottomBar->SizeDelta().Y});
  }
}

}  // namespace qs::slots
