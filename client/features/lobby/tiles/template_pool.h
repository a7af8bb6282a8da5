#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/scene/game_object.h"
#include "engine/scene/handle.h"

namespace qs::lobby {

// Reuses instances of templates. Every instance, idle or in use, lives until Dispose. Create it with Make.
class TemplatePool final : public Object {
 public:
  // Returns the instance that was put back last, or a new one. Either keeps its local placement under `parent`.
  GameObject& GetItemFromPool(const GameObject& original, GameObject& parent);
  template <std::derived_from<Component> T>
  T& GetItemFromPool(const T& original, GameObject& parent) {
    return *GetItemFromPool(original.Owner(), parent).template Get<T>();
  }

  // Deactivates the instance. An object that this pool did not create is destroyed, with a warning.
  void PutItemBackInPool(GameObject& instance);
  void PutItemBackInPool(Component& instance) { PutItemBackInPool(instance.Owner()); }

  // Destroys all instances. Putting one of them back afterwards only deactivates it.
  void Dispose();

 private:
  struct Stock {
    // Keeps the template alive: after an unload, another template could otherwise get its address.
    std::shared_ptr<const Object> Original;
    std::vector<Handle<GameObject>> Idle;
  };
  struct Instance {
    Handle<GameObject> Object;
    Stock* Home = nullptr;  // null after Dispose
  };

  std::unordered_map<const GameObject*, Stock> _stocks;
  std::unordered_map<const GameObject*, Instance> _instances;
};

}  // namespace qs::lobby
