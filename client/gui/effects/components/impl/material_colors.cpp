/*
 * Writes colours from component fields into material properties, for an image in each update and
 * for particles when Apply is called. The two CopyMaterial variants choose which material of a
 * particle renderer is copied, the main one or that of the trails.
 */
#include "client/gui/effects/components/material_colors.h"

#include "client/gui/effects/effect_materials.h"

template class qs::KnownComponent<qs::effects::TwoColorAdditiveMaterialController>;
template class qs::KnownComponent<qs::effects::ParticleSystemMaterialController>;
template class qs::KnownComponent<qs::effects::ParticleSystemTrailMaterialController>;

namespace qs::effects {

void TwoColorAdditiveMaterialController::OnUpdate(float) {
  // Fetched anew in each update, so a material that was replaced meanwhile gets the colours too.
  const auto material = UseSharedMaterial(*_image);
  material->Set("_CoreColor", *CoreColor);
  material->Set("_GlowColor", *GlowColor);
}

void ParticleSystemMaterialController::Apply() {
  if (!_material) return;
  // The result is stored back, so Alpha replaces the alpha that MaterialColor had.
  MaterialColor = MaterialColor->WithAlpha(Alpha);
  _material->Set("_TintColor", *MaterialColor);
}

std::shared_ptr<Material> ParticleSystemMaterialController::CopyMaterial(ParticleRenderer& renderer) {
  return renderer.SharedMaterial() ? UsePrivateMaterial(renderer) : nullptr;
}

std::shared_ptr<Material> ParticleSystemTrailMaterialController::CopyMaterial(ParticleRenderer& renderer) {
  if (const auto shared = renderer.TrailMaterial()) renderer.SetTrailMaterial(shared->Copy());
  // Without a trail material nothing was copied, and this returns null.
  return renderer.TrailMaterial();
}

}  // namespace qs::effects
