/*
 * Passes the stages of a view's life on to its state components: initialisation, the transitions,
 * focus and disposal. InitializeView collects the components, and each later stage walks that list
 * through ProcessStateComponents. Sub-views go through the shared initialiser, which looks after
 * their presenters, while plain components are called directly.
 */
#include "client/views/root_view.h"

#include <algorithm>

namespace qs::views {

// A step may add and remove components, and close the view.
void RootView::ProcessStateComponents(const std::function<void(IStateComponent&)>& step) {
  // Iterates over a copy, since a step may change the list. A component added by a step is not
  // visited in the same pass.
  for (const auto& each : std::vector(_stateComponents)) {
    IStateComponent* component = each.Get();
    // An earlier step may have destroyed this one.
    if (!component) continue;
    try {
      step(*component);
    } catch (...) {
      // One failing component does not keep the others from their step.
      ExceptionLogged(std::current_exception(), ViewDef());
    }
  }
}

void RootView::InitializeView(bool isPortrait, std::shared_ptr<ISubViewInitialiser> subViewInitialiser) {
  _isPortrait = isPortrait;
  _subViewInitialiser = std::move(subViewInitialiser);
  // The list is complete and each part knows its root before the first one is initialised, so a
  // part may use its root straight away.
  for (IStateComponent* each : Owner().GetAllInChildren<IStateComponent>(Search::All)) {
    _stateComponents.push_back(each);
    if (auto* part = dynamic_cast<SubView*>(each)) part->_root = this;
  }
  ProcessStateComponents([this](IStateComponent& component) {
    if (auto* part = dynamic_cast<ISubView*>(&component)) {
      _subViewInitialiser->InitialiseSubView(*part);
    } else {
      component.Initialize();
    }
  });
}

void RootView::DestroyView() {
  // Only components that were told of entering are told of leaving, and before any is disposed of.
  if (_isEntered) ProcessStateComponents([](IStateComponent& component) { component.OnExitFocus(); });
  ProcessStateComponents([this](IStateComponent& component) {
    if (auto* part = dynamic_cast<ISubView*>(&component)) {
      _subViewInitialiser->DestroySubView(*part);
    } else {
      component.Dispose();
    }
  });
}

void RootView::AddSubView(SubView& part) {
  // Sub-views nested in the part join along with it.
  for (SubView* each : part.Owner().GetAllInChildren<SubView>(Search::All)) {
    each->_root = this;
    _subViewInitialiser->InitialiseSubView(*each);
    _stateComponents.push_back(each);
  }
}

void RootView::RemoveSubView(SubView& part) {
  _subViewInitialiser->DestroySubView(part);
  const auto found = std::find(_stateComponents.begin(), _stateComponents.end(), &part);
  if (found != _stateComponents.end()) _stateComponents.erase(found);
}

void RootView::OnTransitionMade(ITransitionHandler& transition) {
  transition.PlayInCompleted += {this, &RootView::OnPlayedIn};
  transition.PlayOutStarted += {this, &RootView::OnPlayOutStarted};
}

void RootView::OnPlayedIn() {
  _isEntered = true;
  _hasPlayedIn = true;
  _isFocused = HasFocus();
  ProcessStateComponents([](IStateComponent& component) { component.OnTransitionInFinished(); });
  ProcessStateComponents([](IStateComponent& component) { component.OnEnterFocus(); });
}

void RootView::OnPlayOutStarted() {
  ProcessStateComponents([](IStateComponent& component) { component.OnTransitionOutStarted(); });
}

void RootView::OnFocusChanged(bool isInFocus) {
  if (!_hasPlayedIn || isInFocus == _isFocused) return;
  _isFocused = isInFocus;
  // A view that played in without focus has entered all the same. Gaining focus then changes
  // _isFocused alone, and OnEnterFocus is not sent twice; the next loss sends OnExitFocus.
  if (_isEntered == isInFocus) return;
  _isEntered = isInFocus;
  ProcessStateComponents([isInFocus](IStateComponent& component) {
    if (isInFocus) {
      component.OnEnterFocus();
    } else {
      component.OnExitFocus();
    }
  });
}

}  // namespace qs::views
