#pragma once

#include "engine/graphics/graphic.h"
#include "engine/graphics/sprite.h"

namespace qs::effects {

// The base of graphics that draw a custom shape with a sprite. Texture and material are chosen as for an Image.
class BaseGraphic : public Graphic {
 public:
  Asset<const qs::Sprite> Sprite{"Sprite", Presence::Optional};

  std::shared_ptr<Texture> MainTexture() const override;
  std::shared_ptr<Texture> AlphaTexture() const override;
  const std::shared_ptr<Material>& DefaultMaterial() const override;

  // Its fields may have changed while it was hidden.
  void OnEnabled() override { MarkDirty(); }
};

}  // namespace qs::effects
