#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

#include "base/type_key.h"
#include "engine/scene/game_object.h"

namespace qs::device {

// Components and objects of the platform layer that exist once. They hang on one object of the scene, and go with it.
class KernwellSingleton {
 public:
  // The component, made when first asked for: on an object of its own or on the common one. None while no engine runs.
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

  // The object, made by the function when first asked for.
  template <class T>
  static std::shared_ptr<T> GetOrAddSingletonObject(const std::function<std::shared_ptr<T>()>& make) {
    if (!RuntimeCheck()) return nullptr;
    auto& known = Entry<std::shared_ptr<T>>();
    if (!known && make) known = make();
    return known;
  }

  static GameObject* SingletonSceneObject();

  // Makes sure of the common object. False while no engine runs.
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
