#pragma once

#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/container.h"
#include "engine/scene/component.h"

namespace qs::views {

// Provides services to the components of templates: the engine creates them, so they cannot use Inject. It also records
// which presenter and view to add to a template's components when the template is instantiated.
class BehaviourFactory {
 public:
  static BehaviourFactory& Instance();

  void SetContainer(const std::shared_ptr<Container>& container) { _container = container; }
  Container& GetContainer() const;

  // Creates a T with injected services and these arguments.
  template <class T, class... Args>
  std::shared_ptr<T> Instantiate(Args&&... args) const {
    return GetContainer().Create<T>(std::forward<Args>(args)...);
  }

  // Registers a view class. Call it in the view's .cpp:
  //   const bool kIsKnown = BehaviourFactory::Instance().Register<PiggyView>();
  // TView::Presenter is its presenter, and TView::Template is the template component beside which both are added. A
  // view without a Template is part of the template itself, so only its presenter is added.
  template <class TView>
  bool Register();

  // Return the type to add for a component of exactly this class, or null if there is none.
  const ComponentType* TryGetPresenterDefinition(const ComponentType& type) const;
  const ComponentType* TryGetPresenterDefinition(const Component& component) const {
    return TryGetPresenterDefinition(component.GetComponentType());
  }
  const ComponentType* TryGetViewDefinition(const ComponentType& type) const;
  const ComponentType* TryGetViewDefinition(const Component& component) const {
    return TryGetViewDefinition(component.GetComponentType());
  }

  // Adds each presenter before its view, so that the view can find it when it is created.
  void AddBehaviours(GameObject& instance) const;

 private:
  struct Behaviour {
    TypeKey AddedTo;
    const ComponentType* Presenter = nullptr;
    const ComponentType* View = nullptr;         // null if the view is already in the template
    bool (*IsView)(const Component&) = nullptr;  // also true for derived classes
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

// A dependency of a template's component, resolved from the container on first use:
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
