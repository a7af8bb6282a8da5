#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

#include "base/type_key.h"
#include "engine/scene/game_object.h"

namespace qs::device {

// Holds the platform layer's singleton components and objects. They belong to one scene object and are destroyed with
// it.
class KernwellSingleton {
 public:
  // Creates the component on first use, on its own scene object or on the shared one. Null while no engine is running.
  template <class T>
  static T* GetEngineComponentSingletonObject(bool ownObject) {
    if (!RuntimeCheck()) return nullptr;
    auto& known = Entry<Handle<T>>();
    if (!known) {
      GameObject& owner = ownObject ? CreateObject(TypeKey::Of<T>().Name()) : *SingletonSceneObject();
      known = &owner.template Add<T>();
    }
    return known.Get();
  }

  // Creates the object with `make` on first use.
  template <class T>
  static std::shared_ptr<T> GetOrAddSingletonObject(const std::function<std::shared_ptr<T>()>& make) {
    if (!RuntimeCheck()) return nullptr;
    auto& known = Entry<std::shared_ptr<T>>();
    if (!known && make) known = make();
    return known;
  }

  static GameObject* SingletonSceneObject();

  // Creates the shared scene object if needed. Returns false while no engine is running.
  static bool RuntimeCheck();

 private:
  using Dictionary = std::unordered_map<TypeKey, std::shared_ptr<void>>;

  template <class T>
  static T& Entry() {
    auto& entry = SingletonsDictionary()[TypeKey::Of<T>()];
    if (!entry) entry = std::make_shared<T>();
    return *static_cast<T*>(entry.get());
  }
  static Dictionary& SingletonsDictionary();
  static GameObject& CreateObject(std::string name);
};

}  // namespace qs::device
