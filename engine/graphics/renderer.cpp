/*
 * Keeps the material list together with a flag that tells whether its first entry is a private
 * copy. Setting materials clears the flag, so the next OwnMaterial copies again.
 */
#include "engine/graphics/renderer.h"

#include <algorithm>

namespace qs {

void Renderer::SetMaterials(const std::vector<std::shared_ptr<Material>>& materials) {
  _ownsMaterial = false;
  if (std::ranges::equal(_materials, materials, {}, &Asset<Material>::Get)) return;
  _materials.Clear();
  for (const auto& each : materials) _materials.Add() = each;
}

void Renderer::SetMaterial(std::shared_ptr<Material> material) {
  if (!_materials.empty() && _materials[0].Get() == material) {
    _ownsMaterial = false;
    return;
  }
  auto materials = SharedMaterials();
  // A renderer without materials gets one slot to fill.
  if (materials.empty()) materials.emplace_back();
  materials.front() = std::move(material);
  SetMaterials(materials);
}

Material& Renderer::OwnMaterial() {
  if (!_ownsMaterial) {
    const auto shared = SharedMaterial();
    // SetMaterial clears the flag, so it must be raised afterwards; otherwise each call would make
    // another copy.
    SetMaterial(shared ? shared->Copy() : Make<Material>("Default"));
    _ownsMaterial = true;
  }
  return *_materials[0];
}

}  // namespace qs
