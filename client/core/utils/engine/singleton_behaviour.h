#pragma once

#include "engine/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"
#include "engine/scene/scene.h"

namespace qs::utils {

// The base of a component that exists once. It is made, on an object of its own, when first asked for, unless the scene
// has one; and again when it was destroyed.
//
//   class BannerQueue : public SingletonBehaviour<BannerQueue> {};
template <class T>
class SingletonBehaviour : public Component {
 public:
  static T& Instance() {
    if (!_instance) {
      Scene& scene = Engine::Current().GetScene();
      GameObject& object = scene.Create("(singleton) " + TypeKey::Of<T>().FullName());
      scene.KeepAcrossScenes(object);
      _instance = &object.Add<T>();
    }
    return *_instance;
  }

  void OnCreated() override {
    if (!_instance) _instance = static_cast<T*>(this);
  }

 private:
  static inline Handle<T> _instance;
};

}  // namespace qs::utils
