#pragma once

#include "engine/scene/game_object.h"

namespace qs::utils {

struct SceneObjectExtensions {
  // Never deactivates the object.
  static void ActivateIf(GameObject& object, bool condition) {
    if (condition) object.SetActive(true);
  }

  // Destroy takes effect only at the end of the frame. Until then the object would still be laid out and drawn.
  static void HideAndDestroy(GameObject& object) {
    object.SetActive(false);
    Destroy(object);
  }

  // Returns whether the object had such a component.
  template <class T>
  static bool TryDestroyComponent(GameObject& object) {
    T* component = object.Get<T>();
    if (component) Destroy(*component);
    return component != nullptr;
  }
};

}  // namespace qs::utils
