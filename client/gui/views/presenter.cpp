/*
 * Creates presenters for bound views and ends them when the view is destroyed or its class is
 * unbound. CreatePresenter runs the factory, offers the payload, stores the presenter together
 * with a registration on the view's destroy token, and initialises it last. The factory receives
 * only the container; the view reaches the presenter through a file-wide pointer that is set just
 * while the factory runs.
 */
#include "client/gui/views/presenter.h"

#include <algorithm>

#include "base/log/kit_log.h"
#include "client/gui/views/impl/view_failures.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"

namespace qs::views {
namespace {

Component* _underPresentation = nullptr;

// A template over the list, so that GetPresenter can search a const one while DestroyPresenter
// gets an iterator that it can move from and erase.
template <class List>
auto FindFor(const Component& view, List& presenters) {
  return std::find_if(presenters.begin(), presenters.end(), [&](const auto& each) { return each.View == &view; });
}

}  // namespace

Component& detail::ViewUnderPresentation() {
  if (!_underPresentation) throw InvalidOperationException("A presenter can only be made for a view");
  return *_underPresentation;
}

// Keeps the outer view for the destructor to restore, even when the factory throws. If making a
// presenter for view A leads to one for view B, the pointer goes A, B, A and ends as null.
detail::Presentation::Presentation(Component& view) : _outer(std::exchange(_underPresentation, &view)) {}
detail::Presentation::~Presentation() { _underPresentation = _outer; }

std::shared_ptr<IPresenter> PresenterBinder::Binding::GetPresenter(const Component& view) const {
  const auto found = FindFor(view, _presenters);
  return found == _presenters.end() ? nullptr : found->Presenter;
}

void PresenterBinder::Bind(const ComponentType& view, Factory make) {
  if (HasBind(view)) throw Exception("Binding with such key: " + view.Name() + " already exists");
  _bindings[view.Key()]._make = std::move(make);
}

void PresenterBinder::Remove(const ComponentType& view) {
  const auto found = _bindings.find(view.Key());
  if (found == _bindings.end()) return;
  for (const auto& each : found->second._presenters) End(*each.Presenter);
  _bindings.erase(found);
}

const PresenterBinder::Binding& PresenterBinder::GetBind(const ComponentType& view) const {
  const auto found = _bindings.find(view.Key());
  if (found == _bindings.end()) throw Exception("No Binding with such key: " + view.Name());
  return found->second;
}

std::shared_ptr<IPresenter> PresenterBinder::CreatePresenter(Component& view,
                                                             const std::shared_ptr<IPayloadInjector>& payload) {
  if (!HasBind(view.GetComponentType())) return nullptr;
  if (GetPresenter(view)) {
    throw Exception("Presenter for this view " + view.GetComponentType().Name() + " already exists");
  }
  const auto presenter = Make(GetBind(view.GetComponentType())._make, view, payload.get());
  // Stored before Initialize, so that a presenter that throws there is still disposed with its view.
  _bindings[view.GetComponentType().Key()]._presenters.push_back(
      {&view, presenter, view.DestroyToken().Register([this, &view] { DestroyPresenter(view); })});
  presenter->Initialize();
  return presenter;
}

std::shared_ptr<IPresenter> PresenterBinder::Make(const Factory& make, Component& view,
                                                  const IPayloadInjector* payload) {
  const auto presenter = [&] {
    const detail::Presentation presentation(view);
    return make(_container);
  }();
  if (!payload || !dynamic_cast<IRootView*>(&view)) return presenter;
  // Catches whatever SetPayload throws as well as a type mismatch. The failure is reported instead
  // of passed on, so CreatePresenter still stores and initialises the presenter.
  try {
    payload->Inject(*presenter);
  } catch (...) {
    kit::Log::Warn("Exception Logged: {0}", std::current_exception());
    ReportViewFailure(std::current_exception(), nullptr, _errorReporter, _restartManager);
  }
  return presenter;
}

void PresenterBinder::DestroyPresenter(const Component& view) {
  const auto binding = _bindings.find(view.GetComponentType().Key());
  // Remove may have dropped the binding while the view was still alive; its presenters were ended
  // then, so nothing is left to do.
  if (binding == _bindings.end()) return;
  auto& presenters = binding->second._presenters;
  const auto found = FindFor(view, presenters);
  if (found == presenters.end()) return;
  // Taken out of the list before End, so that a lookup or a second DestroyPresenter call from
  // within Dispose finds nothing. The local keeps the presenter alive until End returns.
  const auto ending = std::move(*found);
  presenters.erase(found);
  End(*ending.Presenter);
}

std::shared_ptr<IPresenter> PresenterBinder::GetPresenter(const Component& view) const {
  const ComponentType& type = view.GetComponentType();
  return HasBind(type) ? GetBind(type).GetPresenter(view) : nullptr;
}

void PresenterBinder::End(IPresenter& presenter) {
  // Does its work in a destructor, so that LeaveView and Retire follow Dispose even if Dispose
  // throws.
  struct Leaving {
    IPresenter& Presenter;
    ~Leaving() {
      Presenter.LeaveView();
      Presenter.Retire();  // a task may keep the presenter alive longer than its view
    }
  };
  const Leaving leaving{presenter};
  presenter.Dispose();
}

}  // namespace qs::views
