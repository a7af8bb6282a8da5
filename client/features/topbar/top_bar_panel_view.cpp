#include "client/features/topbar/top_bar_panel_view.h"

#include <algorithm>

#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::topbar {
namespace {

constexpr float kCanvasHeight = 1080;

}  // namespace

void TopBarPanelView::OnCreated() { Platform::Get<IScreen>().Changed += {this, &TopBarPanelView::OnScreenChanged}; }

void TopBarPanelView::Configure(const Rectangle& gameRect) {
  const IScreen& screen = Platform::Get<IScreen>();
  _gameTop = gameRect.Y / screen.Size().Y;
  _isGamePortrait = qs::IsPortrait(screen.Orientation());
  if (const float gap = Gap(); gap > 0) MoveBy(gap);
}

// A window can change its shape during a game, which then keeps its place in proportion. But a screen that has turned
// shows another view, with the top bar at its edge.
void TopBarPanelView::OnScreenChanged() {
  const bool showsGame = qs::IsPortrait(Platform::Get<IScreen>().Orientation()) == _isGamePortrait;
  const float gap = _gameTop > 0 && showsGame ? Gap() : 0;
  if (_isMoved || gap > 0) MoveBy(std::max(0.0f, gap));
}

float TopBarPanelView::Gap() const {
  const IScreen& screen = Platform::Get<IScreen>();
  const auto [width, height] = screen.Size();
  const float reference = qs::IsPortrait(screen.Orientation()) ? width : height;
  return _gameTop * height * kCanvasHeight / reference - TopBarTransform->SizeDelta().Y;
}

void TopBarPanelView::MoveBy(float gap) {
  _isMoved = true;
  if (SpaceFillerTransform) SpaceFillerTransform->SetInset(Edge::Top, 0, gap);
  MainPanelTransform->SetOffsetMax({MainPanelTransform->OffsetMax().X, -gap});
}

}  // namespace qs::topbar
