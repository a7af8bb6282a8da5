#pragma once

#include "client/gui/effects/base_twinkle_animation.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/graphics/sprite.h"

// Lights modelled as meshes. Each changes only its own renderer's properties, so all can share one material.
namespace qs::effects {

// A shader animates the waves; this component passes it the time.
class TwinkleAnimationBaked final : public BaseTwinkleAnimation {
 public:
  Ref<MeshRenderer> Lights{"_renderer"};
  Asset<const Sprite> LedSprite{"_sprite"};
  Asset<Texture> Gradients{"_gradient"};  // one gradient per row
  Setting<float> Amplitude{"_amplitude"};
  Setting<float> SaturationCorrection{"_saturationCorrection"};

 private:
  void OnStart() override;
  void OnDisabled() override;
  void Twinkle() override;
  void Configure();
};

// Shows a sprite on a mesh, using the UI material.
class BakedMesh final : public Component {
 public:
  Ref<Renderer> Surface{"_renderer"};
  Asset<const Sprite> Picture{"_sprite"};

 private:
  void OnEnabled() override;
};

// Shows its meshes one after another, in a loop.
class BakedZarnel final : public Component {
 public:
  Ref<MeshFilter> Filter{"_meshFilter"};
  FieldList<Asset<Mesh>> Meshes{"_meshes"};
  Setting<float> Duration{"Duration", 2};  // seconds per mesh

 private:
  void OnStart() override { Show(0); }
  void OnUpdate(float seconds) override;
  void Show(std::size_t index);

  float _currentTime = 0;
  std::size_t _meshIndex = 0;
};

}  // namespace qs::effects
