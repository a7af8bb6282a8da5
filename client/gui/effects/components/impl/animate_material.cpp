/*
 * Copies values from component fields into a private material, so changing a field changes the
 * shader. The material is made once, on creation, through a virtual method that each subclass
 * overrides for its own kind of renderer; the rest is shared. Every update writes the values, and
 * StartAnimUpdate adds a routine that writes them again at the end of the frame. The trigger only
 * forwards start and stop to the component it refers to, if there is one.
 */
#include "client/gui/effects/components/animate_material.h"

#include "base/text.h"
#include "client/gui/effects/effect_materials.h"
#include "engine/ui/image.h"

template class qs::KnownComponent<qs::effects::AnimateMaterial>;
template class qs::KnownComponent<qs::effects::AnimateMaterialOnMeshGraphic>;
template class qs::KnownComponent<qs::effects::AnimateMaterialOnLineRenderer>;
template class qs::KnownComponent<qs::effects::AnimateMaterialOnParticleSystem>;
template class qs::KnownComponent<qs::effects::AnimateMaterialOnRenderer>;
template class qs::KnownComponent<qs::effects::AnimateMaterialTrigger>;

namespace qs::effects {

// The strings name the fields, and they need not match the members: Type is stored as
// "ShaderPropertyType".
AnimatedMaterialProperty::AnimatedMaterialProperty(const std::string& slot)
    : PropertyInternalName(slot + ".PropertyInternalName"),
      Type(slot + ".ShaderPropertyType"),
      FloatValue(slot + ".FloatValue"),
      VectorValue(slot + ".VectorValue"),
      ColorValue(slot + ".ColorValue", {0, 0, 0, 0}) {}

void AnimateMaterial::StartAnimUpdate() {
  // Without this, a second start would leave two routines running, and the handle could stop only
  // the newer one.
  StopAnimUpdate();
  _materialUpdate = StartRoutine(MaterialUpdate());
}

Routine AnimateMaterial::MaterialUpdate() {
  while (Active) {
    co_yield Wait::EndOfFrame();
    // Active may have been cleared during the wait, so it is tested again. Once the loop has
    // ended, setting Active does not revive it; StartAnimUpdate must be called again. The writes
    // in OnUpdate do not depend on Active.
    if (Active) SetMaterial();
  }
}

void AnimateMaterial::SetMaterial() {
  // The material is null if the object had no fitting renderer on creation.
  if (!_materialInstance) return;
  for (const AnimatedMaterialProperty& each : Properties) ApplyProperty(each);
}

void AnimateMaterial::ApplyProperty(const AnimatedMaterialProperty& property) {
  const std::string& name = property.PropertyInternalName;
  // Trimming serves only this test. The name goes to the material as it stands, with any blanks
  // around it.
  if (Trim(name).empty()) return;
  switch (*property.Type) {
    case ShaderPropertyType::Float:
      return _materialInstance->Set(name, *property.FloatValue);
    case ShaderPropertyType::Vector:
      return _materialInstance->Set(name, *property.VectorValue);
    case ShaderPropertyType::Color:
      return _materialInstance->Set(name, *property.ColorValue);
  }
}

std::shared_ptr<Material> AnimateMaterial::CreateNewMaterialInstance() {
  auto* image = Owner().Get<Image>();
  return image ? UsePrivateMaterial(*image) : nullptr;
}

std::shared_ptr<Material> AnimateMaterialOnMeshGraphic::CreateNewMaterialInstance() {
  return UsePrivateMaterial(*_graphic);
}

std::shared_ptr<Material> AnimateMaterialOnLineRenderer::CreateNewMaterialInstance() {
  return UsePrivateMaterial(*_renderer);
}

std::shared_ptr<Material> AnimateMaterialOnParticleSystem::CreateNewMaterialInstance() {
  return UsePrivateMaterial(*_renderer);
}

std::shared_ptr<Material> AnimateMaterialOnRenderer::CreateNewMaterialInstance() {
  auto* renderer = Owner().Get<Renderer>();
  return renderer ? UsePrivateMaterial(*renderer) : nullptr;
}

void AnimateMaterialTrigger::StartMaterialAnim() {
  if (AnimateMaterialScript) AnimateMaterialScript->StartAnimUpdate();
}

void AnimateMaterialTrigger::StopMaterialAnim() {
  if (AnimateMaterialScript) AnimateMaterialScript->StopAnimUpdate();
}

}  // namespace qs::effects
