#pragma once

#include "engine/scene/component.h"
#include "engine/scene/handle.h"

namespace qs::script_rendering {

// A manager of the rendering layer: a component of the layer's root object. Several parts of the layer look each other
// up, and any of them can be missing while the layer is created or destroyed.
template <class T>
class LayerPart : public Component {
 public:
  // The manager that was registered last. Null if there is none or it is destroyed.
  static T* Instance() { return Registered().Get(); }

 protected:
  void Register() { Registered() = static_cast<T*>(this); }
  // Does nothing if a newer manager has taken the place.
  void Unregister() {
    if (Instance() == this) Registered() = nullptr;
  }

 private:
  static Handle<T>& Registered() {
    static Handle<T> registered;
    return registered;
  }
};

}  // namespace qs::script_rendering
