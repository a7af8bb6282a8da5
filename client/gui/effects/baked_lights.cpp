/*
 * Drives effects on meshes. When it starts, the twinkle component restarts its clock, writes the
 * fixed shader inputs and then a first time value; after the delay, the base class's update calls
 * Twinkle, which rewrites only the time. The other two components work alone: one sets a material
 * and texture when enabled, the other swaps meshes on a timer.
 */
#include "client/gui/effects/baked_lights.h"

#include "engine/assets/skeleton_rule.h"

template class qs::KnownComponent<qs::effects::TwinkleAnimationBaked>;
template class qs::KnownComponent<qs::effects::BakedMesh>;
template class qs::KnownComponent<qs::effects::BakedZarnel>;

namespace qs::effects {

const bool kGrownSurfaceIsAMesh = AmendSkeleton<BakedMesh>("_renderer", {.Make = &ComponentType::Of<MeshRenderer>()});

void TwinkleAnimationBaked::OnStart() {
  RestartClock();
  Configure();
  Twinkle();
}

// The base class's delay timer and started flag are not reset here, so a delay that has already
// passed is not waited for again.
void TwinkleAnimationBaked::OnDisabled() {
  RestartClock();
  if (Lights) Configure();
}

void TwinkleAnimationBaked::Configure() {
  PropertyBlock& block = Lights->Properties;
  block.Set("_Amplitude", *Amplitude);
  block.Set("_Gradients", static_cast<float>(Gradients->Height()));
  block.Set("_SaturationCorrection", *SaturationCorrection);
  block.Set(Material::kMainTexture, LedSprite->From);
  block.Set("_Gradient", Gradients.Get());
}

void TwinkleAnimationBaked::Twinkle() { Lights->Properties.Set("_LedTime", LedTime()); }

void BakedMesh::OnEnabled() {
  Surface->SetMaterial(Material::ForInterface());
  Surface->Properties.Set(Material::kMainTexture, Picture->From);
}

void BakedZarnel::OnUpdate(float seconds) {
  _currentTime += seconds;
  // Time beyond Duration is dropped, not carried over: with a Duration of 2 and updates of 0.75 s,
  // the mesh changes at 2.25 s and the count begins again at 0.
  if (_currentTime <= Duration) return;
  Show(_meshIndex + 1);
  _currentTime = 0;
}

void BakedZarnel::Show(std::size_t index) {
  // This must come before the modulo, which is undefined for a size of zero. The modulo closes the
  // loop: with three meshes, index 3 shows mesh 0.
  if (Meshes.empty()) return;
  _meshIndex = index % Meshes.size();
  Filter->Shape = Meshes[_meshIndex].Get();
}

}  // namespace qs::effects
