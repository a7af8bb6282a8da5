#pragma once

#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/container.h"
#include "engine/scene/component.h"

namespace qs::views {

// Serves the components that stand in templates and have logic of their own: the engine makes them, so they cannot
// inject what they need. It also knows which presenter and view are added to a template's components when it is copied.
class BehaviourFactory {
 public:
  static BehaviourFactory& Instance();

  void SetContainer(const std::shared_ptr<Container>& container) { _container = container; }
  Container& GetContainer() const;

  // An object that needs services and these arguments.
  template <class T, class... Args>
  std::shared_ptr<T> Instantiate(Args&&... args) const {
    return GetContainer().Create<T>(std::forward<Args>(args)...);
  }

  // Makes a view class known, in its .cpp:
  //   const bool kIsKnown = BehaviourFactory::Instance().Register<PiggyView>();
  // It names its Presenter, and the component of the template to which both are added, its Template. One without a
  // Template stands in templates itself, and only its presenter is added.
  template <class TView>
  bool Register();

  // What is added to a component of exactly that class; none where nothing is.
  const ComponentType* TryGetPresenterDefinition(const ComponentType& type) const;
  const ComponentType* TryGetPresenterDefinition(const Component& component) const {
    return TryGetPresenterDefinition(component.GetComponentType());
  }
  const ComponentType* TryGetViewDefinition(const ComponentType& type) const;
  const ComponentType* TryGetViewDefinition(const Component& component) const {
    return TryGetViewDefinition(component.GetComponentType());
  }

  // The presenter of a component is there before its view is created.
  void AddBehaviours(GameObject& instance) const;

 private:
  struct Behaviour {
    TypeKey AddedTo;
    const ComponentType* Presenter = nullptr;
    const ComponentType* View = nullptr;         // none: it is what the presenter is added to
    bool (*IsView)(const Component&) = nullptr;  // or of a class derived from it
  };

  void Add(Behaviour behaviour);
  const Behaviour* Find(const ComponentType& type) const;

  std::weak_ptr<Container> _container;
  std::vector<Behaviour> _behaviours;
};

template <class TView>
bool BehaviourFactory::Register() {
  Behaviour behaviour;
  if constexpr (requires { typename TView::Presenter; }) {
    behaviour.Presenter = &ComponentType::Of<typename TView::Presenter>();
  }
  if constexpr (requires { requires !std::is_void_v<typename TView::Template>; }) {
    behaviour.AddedTo = TypeKey::Of<typename TView::Template>();
    behaviour.View = &ComponentType::Of<TView>();
  } else {
    behaviour.AddedTo = TypeKey::Of<TView>();
  }
  behaviour.IsView = [](const Component& view) { return dynamic_cast<const TView*>(&view) != nullptr; };
  Add(behaviour);
  return true;
}

// What a component of a template needs from the container, found when first used:
//   Injected<IQuellstarViewManager> _viewManager;
template <class T>
class Injected {
 public:
  T& operator*() const {
    if (!_found) _found = BehaviourFactory::Instance().GetContainer().Resolve<T>();
    return *_found;
  }
  T* operator->() const { return &**this; }

 private:
  mutable std::shared_ptr<T> _found;
};

}  // namespace qs::views
