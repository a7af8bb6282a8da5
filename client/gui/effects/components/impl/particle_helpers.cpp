/*
 * Fits particles into the interface. One helper gives the particle renderers at or below its
 * object a common sorting layer and order. The mask hands its world rectangle and opacity to a
 * material, with lengths scaled by the pixels per unit of a canvas scaler.
 */
#include "client/gui/effects/components/particle_helpers.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/graphics/particle_renderer.h"
#include "engine/scene/scene.h"

template class qs::KnownComponent<qs::effects::ParticleLayerOverride>;
template class qs::KnownComponent<qs::effects::ParticleSystemRectTransformShape>;
template class qs::KnownComponent<qs::effects::ParticleMask>;

namespace qs::effects {

namespace {

// The constant is there for its initialiser, which runs during static initialisation.
const bool kMaskUsesTheScenesScaler = AmendSkeleton<ParticleMask>("_canvasScaler", {.StaysEmpty = true});

}  // namespace

void ParticleLayerOverride::SetParticlesLayers() {
  for (ParticleRenderer* each : Owner().GetAllInChildren<ParticleRenderer>()) {
    each->SortingLayer = *_particlesSortingLayer;
    each->SortingOrder = *_particlesSortingOrder;
  }
}

void ParticleMask::OnEnabled() {
  // An assigned scaler takes precedence; the scene is searched only when there is none.
  if (!_canvasScaler) _canvasScaler = Owner().GetScene()->FindFirst<CanvasScaler>();
  if (_material) _material->Set("_PixelsPerUnit", static_cast<int>(PixelsPerUnit()));
}

void ParticleMask::UpdateMaterialProperties() {
  if (!_material) return;
  const auto [bottomLeft, topLeft, topRight, bottomRight] = Rect().WorldCorners();
  const float scale = PixelsPerUnit();
  // Packed as left, bottom, width and height. With corners at X 1 and 3 and a scale of 100, left
  // is 100 and width 200.
  _material->Set("_Rect", Vector4{bottomLeft.X * scale, bottomLeft.Y * scale, (bottomRight.X - bottomLeft.X) * scale,
                                  (topLeft.Y - bottomLeft.Y) * scale});
  _material->Set("_Opacity", *_opacity);
}

float ParticleMask::PixelsPerUnit() const {
  constexpr float kWithoutScaler = 100;
  return _canvasScaler ? *_canvasScaler->ReferencePixelsPerUnit : kWithoutScaler;
}

}  // namespace qs::effects
