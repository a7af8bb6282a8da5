#pragma once

#include <memory>

#include "engine/graphics/graphic.h"
#include "engine/graphics/particle_system.h"
#include "engine/graphics/sprite.h"

namespace qs::effects {

// Draws the particles of the system on the same object as a graphic, so that they are sorted and masked like the rest
// of the user interface. It disables itself if there is no such system.
class UIParticleSystem final : public Graphic {
 public:
  // The first of these is used: this texture, the main texture of the particle renderer's material, this sprite.
  Asset<Texture> ParticleTexture{"_particleTexture", Presence::Optional};
  Asset<const Sprite> ParticleSprite{"_particleSprite", Presence::Optional};

  void Draw(VertexBuffer& buffer) override;
  std::shared_ptr<Texture> MainTexture() const override;

  void OnCreated() override;
  void OnUpdate(float seconds) override { MarkDirty(); }

 private:
  // Left, bottom, right and top of the particle's frame in the texture sheet.
  Vector4 SheetFrameOf(const Particle& particle) const;

  Handle<ParticleSystem> _particleSystem;
  // These are fixed when the component is created.
  int _maxParticles = 0;
  Vector4 _uv;
  int _textureSheetAnimationFrames = 0;
  Vector2 _textureSheetAnimationFrameSize;
};

}  // namespace qs::effects
