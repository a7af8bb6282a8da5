#include "engine/graphics/material.h"

#include "engine/assets/asset_stand_in.h"

namespace qs {
namespace {

std::shared_ptr<Material> Default(const std::string& shader) {
  auto material = Make<Material>(shader);
  material->Name = shader;
  return material;
}

const bool kMaterialHasStandIn = UseAssetStandIn(TypeKey::Of<Material>(), Default);

}  // namespace

std::shared_ptr<Material> Material::Copy() const {
  auto copy = Make<Material>(Shader);
  // This assigns only the ShaderValues base. Fields of Material itself are copied one by one, so a
  // new one needs its own line here.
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
