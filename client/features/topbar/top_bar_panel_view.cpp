#include "client/features/topbar/top_bar_panel_view.h"

#include "engine/input/screen.h"
#include "engine/platform.h"

namespace qs::topbar {
namespace {

constexpr float kCanvasHeight = 1080;

}  // namespace

void TopBarPanelView::Configure(const Rectangle& gameRect) {
  const IScreen& screen = Platform::Get<IScreen>();
  const float reference = qs::IsPortrait(screen.Orientation()) ? screen.Size().X : screen.Size().Y;
  float gap = gameRect.Y * kCanvasHeight / reference;
  if (gap <= 0) return;
  gap -= TopBarTransform->SizeDelta().Y;
  if (gap <= 0) return;

  if (SpaceFillerTransform) SpaceFillerTransform->SetInset(Edge::Top, 0, gap);
  MainPanelTransform->SetOffsetMax({MainPanelTransform->OffsetMax().X, -gap});
}

}  // namespace qs::topbar
