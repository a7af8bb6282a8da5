/*
 * Colours the light image of a tile. With dynamic light, expanding the tile fades the image to the
 * opaque colour and collapsing it fades to the transparent one.
 */
#include "client/gui/effects/components/tile_light_controller.h"

#include "client/core/utils/motion/tween_extensions.h"

template class qs::KnownComponent<qs::effects::TileLightController>;

namespace qs::effects {

void TileLightController::SetHasDynamicLight(bool hasDynamicLight) {
  _hasDynamicLight = hasDynamicLight;
  if (hasDynamicLight) LightImage->SetColor(TransparentTileLightColor());
}

void TileLightController::SetOpaqueTileLightColor(const Color& color) {
  _opaqueTileLightColor = color;
  LightImage->SetColor(color);
}

void TileLightController::SetExpanded(bool isExpanded) {
  _isExpanded = isExpanded;
  // The state is recorded either way, but a light that is not dynamic keeps its colour.
  if (!_hasDynamicLight) return;
  const Color target = isExpanded ? OpaqueTileLightColor() : TransparentTileLightColor();
  utils::TweenExtensions::DOColor(*LightImage, target, kTransitionLength);
}

}  // namespace qs::effects
