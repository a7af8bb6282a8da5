#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

#include "base/cancellation.h"
#include "base/object.h"
#include "engine/scene/field.h"
#include "engine/scene/routine.h"

namespace qs {

class ComponentType;
class GameObject;
class RectTransform;

// The hooks for which the engine keeps a list of the components that override them.
enum class Hook {
  Update,
  FixedUpdate,
  LateUpdate,
  Animated,
  BeforeRender,
  ApplicationPause,
  ApplicationFocus,
  ApplicationQuit,
  LowMemory,
  Count,
};

// A part of a scene object. The scene owns it; other code refers to it through a Handle. It overrides the hooks that it
// needs, and the engine calls only those.
class Component : public Object {
 public:
  ~Component() override;

  GameObject& Owner() const { return *_owner; }
  RectTransform& Rect() const;
  const std::string& Name() const;
  const ComponentType& GetComponentType() const { return *_type; }

  bool IsEnabled() const { return _isEnabled; }
  void SetEnabled(bool enabled);
  // Enabled, and its object is active in the hierarchy.
  bool IsLive() const { return _isLive; }

  // Runs the routine up to its first wait. It stops when this component is destroyed or its object is deactivated.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutine(const RoutineHandle& routine);
  void StopAllRoutines();

  // Cancelled when the component is destroyed.
  CancellationToken DestroyToken();

  // Called inside Instantiate or Add; for an inactive object, when it is first activated.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnStart() {}  // before its first frame
  virtual void OnFixedUpdate(float seconds) {}
  virtual void OnUpdate(float seconds) {}
  virtual void OnAnimated() {}  // animated values were just applied
  virtual void OnLateUpdate() {}
  virtual void OnBeforeRender() {}
  virtual void OnRectChanged() {}
  virtual void OnParentChanged() {}
  virtual void OnChildrenChanged() {}
  virtual void OnChildRectChanged() {}  // a child was resized, activated or deactivated
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}
  virtual void OnApplicationPause(bool paused) {}
  virtual void OnApplicationFocus(bool focused) {}
  virtual void OnApplicationQuit() {}
  virtual void OnLowMemory() {}

 protected:
  Component() = default;

 private:
  friend class CloneMap;
  friend class ComponentType;
  friend class GameObject;
  friend class HookLists;
  friend class Scene;

  GameObject* _owner = nullptr;
  const ComponentType* _type = nullptr;
  std::array<int, static_cast<std::size_t>(Hook::Count)> _slots{};
  std::unique_ptr<CancellationSource> _destroyed;
  bool _isEnabled = true;
  bool _isCreated = false;
  bool _isStarted = false;
  bool _isLive = false;
};

// Describes a component class: how to create an instance, and which hooks and fields it has.
class ComponentType {
 public:
  template <class T>
  static const ComponentType& Of();

  // Finds a class by the short or full name that templates use; null if there is none. A class is registered if any
  // code adds, refers to or binds it. A class that only templates name needs this line in its .cpp:
  //   template class qs::KnownComponent<qs::StatsPanel>;
  static const ComponentType* Find(std::string_view name);

  // Sets the class to create for a field of an abstract or interface type when no template names one.
  template <class Abstract, class Concrete>
  static void UseStandIn() {
    SetStandIn(TypeKey::Of<Abstract>(), &Of<Concrete>());
  }
  static void SetStandIn(TypeKey type, const ComponentType* concrete);
  static const ComponentType* StandInFor(TypeKey type);

  TypeKey Key() const { return _key; }
  const std::string& Name() const { return _key.Name(); }
  bool IsAbstract() const { return _make == nullptr; }
  bool Has(Hook hook) const { return _hooks & (1u << static_cast<unsigned>(hook)); }
  // Empty until the first instance is created; call Make() to fill it.
  const FieldTable& Fields() const { return _fields; }

  std::shared_ptr<Component> Make() const;

 private:
  template <class T>
  friend class KnownComponent;

  template <class T>
  static ComponentType Describe();
  static bool Register(const ComponentType& type);

  TypeKey _key;
  std::shared_ptr<Component> (*_make)() = nullptr;
  unsigned _hooks = 0;
  mutable FieldTable _fields;
};

// If T does not override a hook, &T::OnHook has the type of Component's method. An inaccessible hook also counts as
// overridden, so hooks may be private.
#define QS_NOTE_HOOK(hook, ...)                                                                \
  if constexpr (!requires { requires std::is_same_v<decltype(&T::On##hook), __VA_ARGS__>; }) { \
    type._hooks |= 1u << static_cast<unsigned>(Hook::hook);                                    \
  }

template <class T>
ComponentType ComponentType::Describe() {
  ComponentType type;
  type._key = TypeKey::Of<T>();
  if constexpr (!std::is_abstract_v<T>) {
    type._make = []() -> std::shared_ptr<Component> { return qs::Make<T>(); };
  }
  QS_NOTE_HOOK(Update, void(Component::*)(float))
  QS_NOTE_HOOK(FixedUpdate, void(Component::*)(float))
  QS_NOTE_HOOK(LateUpdate, void(Component::*)())
  QS_NOTE_HOOK(Animated, void(Component::*)())
  QS_NOTE_HOOK(BeforeRender, void(Component::*)())
  QS_NOTE_HOOK(ApplicationPause, void(Component::*)(bool))
  QS_NOTE_HOOK(ApplicationFocus, void(Component::*)(bool))
  QS_NOTE_HOOK(ApplicationQuit, void(Component::*)())
  QS_NOTE_HOOK(LowMemory, void(Component::*)())
  return type;
}

#undef QS_NOTE_HOOK

// Registers a class by its name when the program is loaded.
template <class T>
class KnownComponent {
 public:
  static const ComponentType& Type() {
    static_cast<void>(&_isRegistered);
    static const ComponentType type = ComponentType::Describe<T>();
    return type;
  }

 private:
  static inline const bool _isRegistered = ComponentType::Register(Type());
};

template <class T>
const ComponentType& ComponentType::Of() {
  return KnownComponent<T>::Type();
}

}  // namespace qs
