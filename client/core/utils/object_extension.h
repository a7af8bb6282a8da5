#pragma once

#include <memory>

namespace qs::utils {

struct ObjectExtension {
  // Lets go of a material, a mesh or a texture. A texture's pixels go for everybody who still names it. One that is
  // destroyed already is left alone.
  template <class T>
  static void SafeDestroy(std::shared_ptr<T>& resource) {
    if (!resource) return;
    if constexpr (requires { resource->IsDestroyed(); }) {
      if (resource->IsDestroyed()) return;
      resource->Destroy();
    }
    resource.reset();
  }
};

}  // namespace qs::utils
