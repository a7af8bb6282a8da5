#pragma once

#include <memory>

#include "engine/graphics/particle_renderer.h"
#include "engine/ui/image.h"

namespace qs::effects {

// Writes two animated colours to the image's current material, which other images may share.
class TwoColorAdditiveMaterialController final : public Component {
 public:
  Setting<Color> CoreColor{"CoreColor"};
  Setting<Color> GlowColor{"GlowColor", {0, 0, 1, 1}};

 private:
  void OnUpdate(float) override;

  Sibling<Image> _image;
};

// Tints a private copy of the particles' material. Does nothing if the renderer has no material.
class ParticleSystemMaterialController : public Component {
 public:
  Setting<Color> MaterialColor{"MaterialColor"};
  Setting<float> Alpha{"Alpha", 1};  // replaces the colour's own

 private:
  void OnCreated() override { _material = CopyMaterial(*_renderer); }
  void OnEnabled() override { Apply(); }
  void OnUpdate(float) override { Apply(); }
  void OnDisabled() override { Apply(); }

  virtual std::shared_ptr<Material> CopyMaterial(ParticleRenderer& renderer);
  void Apply();

  Sibling<ParticleRenderer> _renderer;
  std::shared_ptr<Material> _material;
};

// The same for the material of the particles' trails.
class ParticleSystemTrailMaterialController final : public ParticleSystemMaterialController {
  std::shared_ptr<Material> CopyMaterial(ParticleRenderer& renderer) override;
};

}  // namespace qs::effects
