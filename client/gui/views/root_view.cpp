/*
 * Initialises and disposes the components of a screen, sending sub-views through the shared
 * initialiser and calling the others directly. InitializeView must come first, as it stores the
 * initialiser that the other methods use.
 */
#include "client/gui/views/root_view.h"

namespace qs::views {

void RootView::InitializeView(bool isPortrait, std::shared_ptr<ISubViewInitialiser> subViewInitialiser) {
  SetPortrait(isPortrait);
  _subViewInitialiser = std::move(subViewInitialiser);
  for (IStateComponent* each : Owner().GetAllInChildren<IStateComponent>(Search::All)) {
    AddStateComponent(*each);
    if (auto* part = dynamic_cast<SubView*>(each)) part->_root = this;
  }
  // A separate pass, so that every component found is registered, and each SubView knows its root,
  // before the first one is initialised.
  ProcessStateComponents([this](IStateComponent& component) {
    if (auto* part = dynamic_cast<ISubView*>(&component)) {
      _subViewInitialiser->InitialiseSubView(*part);
    } else {
      component.Initialize();
    }
  });
}

void RootView::DisposeComponent(IStateComponent& component) {
  if (auto* part = dynamic_cast<ISubView*>(&component)) {
    _subViewInitialiser->DestroySubView(*part);
  } else {
    component.Dispose();
  }
}

void RootView::AddSubView(SubView& part) {
  for (SubView* each : part.Owner().GetAllInChildren<SubView>(Search::All)) {
    // Set first, so that the root is already known while the part initialises.
    each->_root = this;
    _subViewInitialiser->InitialiseSubView(*each);
    AddStateComponent(*each);
  }
}

void RootView::RemoveSubView(SubView& part) {
  _subViewInitialiser->DestroySubView(part);
  RemoveStateComponent(part);
}

}  // namespace qs::views
