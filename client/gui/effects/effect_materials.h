#pragma once

#include <memory>

#include "engine/graphics/graphic.h"

namespace qs::effects {

// Gives a graphic or a renderer a private copy of its material and returns it. The copy is freed with its last user.
template <class Target>
std::shared_ptr<Material> UsePrivateMaterial(Target& target) {
  target.OwnMaterial();
  return target.SharedMaterial();
}

// The graphic's material, for an effect that all users of that material should show. A graphic without a material
// gets a private one, because the default material belongs to the whole program.
inline std::shared_ptr<Material> UseSharedMaterial(Graphic& graphic) {
  if (graphic.SharedMaterial() == graphic.DefaultMaterial()) return UsePrivateMaterial(graphic);
  return graphic.SharedMaterial();
}

}  // namespace qs::effects
