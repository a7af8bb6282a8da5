/*
 * Takes both textures from the optional sprite, giving null without one, and chooses the
 * split-alpha material only if there is an alpha texture.
 */
#include "client/gui/effects/base_graphic.h"

namespace qs::effects {

std::shared_ptr<Texture> BaseGraphic::MainTexture() const { return Sprite ? Sprite->From : nullptr; }
std::shared_ptr<Texture> BaseGraphic::AlphaTexture() const { return Sprite ? Sprite->Alpha : nullptr; }

const std::shared_ptr<Material>& BaseGraphic::DefaultMaterial() const {
  return AlphaTexture() ? Material::ForSplitAlpha() : Graphic::DefaultMaterial();
}

}  // namespace qs::effects
