#include "engine/graphics/renderer.h"

namespace qs {

void Renderer::SetMaterials(std::vector<std::shared_ptr<Material>> materials) {
  _materials = std::move(materials);
  _ownsMaterial = false;
}

void Renderer::SetMaterial(std::shared_ptr<Material> material) {
  if (_materials.empty()) _materials.emplace_back();
  _materials.front() = std::move(material);
  _ownsMaterial = false;
}

Material& Renderer::OwnMaterial() {
  if (!_ownsMaterial) {
    const auto shared = SharedMaterial();
    SetMaterial(shared ? shared->Copy() : Make<Material>("Default"));
    _ownsMaterial = true;
  }
  return *_materials.front();
}

}  // namespace qs
