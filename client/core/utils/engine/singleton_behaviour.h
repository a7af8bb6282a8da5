#pragma once

#include "engine/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"
#include "engine/scene/scene.h"

namespace qs::utils {

// Base class of a singleton component. If the scene has no instance, one is created on its own object at first use, and
// again after it has been destroyed.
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
