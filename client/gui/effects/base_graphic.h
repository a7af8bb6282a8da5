#pragma once

#include "engine/graphics/graphic.h"
#include "engine/graphics/sprite.h"

namespace qs::effects {

// The base of graphics that draw a shape of their own with a sprite. It finds texture and material as an image does.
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
