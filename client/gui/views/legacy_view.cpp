/*
 * Prepares a legacy screen: the presenter gets its view and payload before any state component is
 * initialised.
 */
#include "client/gui/views/legacy_view.h"

namespace qs::views {

void LegacyView::InitializeView(bool isPortrait, const IPayloadInjector* payload) {
  PresenterBehaviour* presenter = FindPresenter();
  if (presenter) presenter->_view = this;
  SetPortrait(isPortrait);
  if (payload) {
    if (!presenter) throw InvalidCastException(GetComponentType().Name() + " has no presenter to take a payload");
    payload->Inject(*presenter);
  }
  const auto components = Owner().GetAllInChildren<IStateComponent>(Search::All);
  // Two passes, so that all components are registered before the first Initialize runs.
  for (IStateComponent* each : components) AddStateComponent(*each);
  for (IStateComponent* each : components) each->Initialize();
}

}  // namespace qs::views
