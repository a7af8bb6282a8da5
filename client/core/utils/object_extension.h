#pragma once

#include <memory>

namespace qs::utils {

struct ObjectExtension {
  // Releases a material, a mesh or a texture. A texture's pixels are freed even if other references to it exist. An
  // already destroyed resource is left unchanged.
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
