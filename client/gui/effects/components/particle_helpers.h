#pragma once

#include <string>

#include "engine/assets/asset_field.h"
#include "engine/graphics/material.h"
#include "engine/graphics/particle_system.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::effects {

// Lifts the particles of this object and of its active descendants into one sorting layer.
class ParticleLayerOverride final : public Component {
  void OnStart() override { SetParticlesLayers(); }
  void SetParticlesLayers();

  Setting<std::string> _particlesSortingLayer{"_particlesSortingLayer", "Popup_Middle"};
  Setting<int> _particlesSortingOrder{"_particlesSortingOrder", 50};
};

// Makes the area in which particles start as wide as the rectangle.
class ParticleSystemRectTransformShape final : public Component {
  void OnEnabled() override { _particles->ShapeRadius = Rect().Size().X / 2; }

  Sibling<ParticleSystem> _particles;
};

// Tells the particles' shader to clip them to this rectangle.
class ParticleMask final : public Component {
  void OnEnabled() override;
  void OnStart() override { UpdateMaterialProperties(); }
  void OnUpdate(float) override { UpdateMaterialProperties(); }

  void UpdateMaterialProperties();
  float PixelsPerUnit() const;

  Asset<Material> _material{"_material", Presence::Optional};
  Setting<float> _opacity{"_opacity", 1};
  Ref<CanvasScaler> _canvasScaler{"_canvasScaler", Presence::Optional};  // defaults to the scene's
};

}  // namespace qs::effects
