#pragma once

#include "client/gui/effects/base_twinkle_animation.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/graphics/sprite.h"

// Lights that were modelled as meshes. They change their own renderer only, so that all of them share one material.
namespace qs::effects {

// Leaves the waves to a shader, and tells it the time.
class TwinkleAnimationBaked final : public BaseTwinkleAnimation {
 public:
  Ref<MeshRenderer> Lights{"_renderer"};
  Asset<const Sprite> LedSprite{"_sprite"};
  Asset<Texture> Gradients{"_gradient"};  // one a row
  Setting<float> Amplitude{"_amplitude"};
  Setting<float> SaturationCorrection{"_saturationCorrection"};

 private:
  void OnStart() override;
  void OnDisabled() override;
  void Twinkle() override;
  void Configure();
};

// Shows a sprite on a mesh, in the material of the user interface.
class BakedMesh final : public Component {
 public:
  Ref<Renderer> Surface{"_renderer"};
  Asset<const Sprite> Picture{"_sprite"};

 private:
  void OnEnabled() override;
};

// Shows its meshes one after another, round and round.
class BakedZarnel final : public Component {
 public:
  Ref<MeshFilter> Filter{"_meshFilter"};
  FieldList<Asset<Mesh>> Meshes{"_meshes"};
  Setting<float> Duration{"Duration", 2};  // of each

 private:
  void OnStart() override { Show(0); }
  void OnUpdate(float seconds) override;
  void Show(std::size_t index);

  float _currentTime = 0;
  std::size_t _meshIndex = 0;
};

}  // namespace qs::effects
