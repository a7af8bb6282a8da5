/*
 * Sets the layer's scale again before each render, so a rotation needs no event of its own.
 */
#include "client/gui/views/ui/orientation_layer_scaler.h"

#include "engine/input/screen.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::views::OrientationLayerScaler>;

namespace qs::views {

void OrientationLayerScaler::OnBeforeRender() {
  const auto& screen = Platform::Get<IScreen>();
  // A square screen counts as portrait: 1000 by 1000 gets PortraitScale, 1920 wide by 1080 high
  // gets LandscapeScale.
  const float scale = screen.Height() < screen.Width() ? LandscapeScale : PortraitScale;
  OrientationLayer->SetLocalScale({scale, scale, scale});
}

}  // namespace qs::views
