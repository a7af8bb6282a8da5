#include "engine/graphics/material.h"

namespace qs {
namespace {

std::shared_ptr<Material> Default(std::string shader) {
  auto material = Make<Material>(std::move(shader));
  material->Name = material->Shader;
  return material;
}

}  // namespace

std::shared_ptr<Material> Material::Copy() const {
  auto copy = Make<Material>(Shader);
  static_cast<ShaderValues&>(*copy) = *this;
  copy->Name = Name;
  copy->IsInstanced = IsInstanced;
  return copy;
}

const std::shared_ptr<Material>& Material::ForInterface() {
  static const auto material = Default("UI/Default");
  return material;
}

const std::shared_ptr<Material>& Material::ForSplitAlpha() {
  static const auto material = Default("UI/SplitAlpha");
  return material;
}

}  // namespace qs
