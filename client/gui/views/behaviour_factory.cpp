/*
 * Keeps a list of which presenter and view belong beside which template component, and adds them
 * to new instances. Views enter the list through Register, which ends in Add; AddBehaviours later
 * looks up each component by its exact type. The container is held weakly, so looking it up fails
 * once its owner has released it.
 */
#include "client/gui/views/behaviour_factory.h"

#include <algorithm>

#include "client/gui/views/legacy_view.h"

namespace qs::views {

BehaviourFactory& BehaviourFactory::Instance() {
  // Built on first use, so static initializers in other source files can register views in
  // whatever order they run.
  static BehaviourFactory factory;
  return factory;
}

Container& BehaviourFactory::GetContainer() const {
  const auto container = _container.lock();
  if (!container) throw InvalidOperationException("The client is not composed, so components find no services");
  return *container;
}

// If several views register for one template component, their base class wins. If it has no presenter, it takes the
// presenter of a derived view.
void BehaviourFactory::Add(Behaviour behaviour) {
  const auto same = std::find_if(_behaviours.begin(), _behaviours.end(),
                                 [&](const Behaviour& each) { return each.AddedTo == behaviour.AddedTo; });
  if (same == _behaviours.end()) return _behaviours.push_back(behaviour);
  // IsView tests for the new class, so true for the registered view means that the new class is
  // its base. After the swap, behaviour holds the derived entry, and the next line can still take
  // its presenter.
  if (same->View && behaviour.IsView(*same->View->Make())) std::swap(*same, behaviour);
  if (!same->Presenter) same->Presenter = behaviour.Presenter;
}

const BehaviourFactory::Behaviour* BehaviourFactory::Find(const ComponentType& type) const {
  const auto found = std::find_if(_behaviours.begin(), _behaviours.end(),
                                  [&](const Behaviour& each) { return each.AddedTo == type.Key(); });
  // The pointer leads into the vector, so a later Add can invalidate it.
  return found == _behaviours.end() ? nullptr : &*found;
}

const ComponentType* BehaviourFactory::TryGetPresenterDefinition(const ComponentType& type) const {
  const Behaviour* behaviour = Find(type);
  return behaviour ? behaviour->Presenter : nullptr;
}

const ComponentType* BehaviourFactory::TryGetViewDefinition(const ComponentType& type) const {
  const Behaviour* behaviour = Find(type);
  return behaviour ? behaviour->View : nullptr;
}

void BehaviourFactory::AddBehaviours(GameObject& instance) const {
  const auto addTo = [this](Component& component) {
    if (const ComponentType* presenter = TryGetPresenterDefinition(component)) component.Owner().Add(*presenter);
    if (const ComponentType* view = TryGetViewDefinition(component)) component.Owner().Add(*view);
  };
  // Finds the views that are part of the template, which are registered under their own type. The
  // second loop handles the template components that get a separate view.
  for (IViewBehaviour* each : instance.GetAllInChildren<IViewBehaviour>(Search::All)) {
    addTo(dynamic_cast<Component&>(*each));
  }
  for (TemplateBehaviour* each : instance.GetAllInChildren<TemplateBehaviour>(Search::All)) addTo(*each);
}

}  // namespace qs::views
