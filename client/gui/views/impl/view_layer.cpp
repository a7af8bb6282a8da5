/*
 * Runs one layer, which has at most one current view, one load and one waiting request. CreateView
 * loads at once on an empty layer; otherwise it parks the request in _nextView and closes the
 * current view. When that view has played out, OnViewClosed destroys it and GoOn loads the waiting
 * request. Events and listeners can run code that clears or refills the layer in between, so later
 * steps compare _loading and _currentView again.
 */
#include "client/gui/views/impl/view_layer.h"

#include "client/gui/views/impl/invisible_blocker.h"
#include "client/gui/views/view_outcomes.h"
#include "client/gui/views/view_provider.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"

namespace qs::views {

ViewLayer::ViewLayer(std::shared_ptr<ViewLayerInfo> info, IViewProvider& provider)
    : _info(std::move(info)), _provider(provider) {}

void ViewLayer::CreateView(std::shared_ptr<ViewData> data) {
  if (_currentView) {
    CloseCurrentViewFor(std::move(data));
  } else {
    InstantiateView(std::move(data), /*isReplacement=*/false);
  }
}

void ViewLayer::CloseCurrentViewFor(std::shared_ptr<ViewData> next) {
  _nextView = std::move(next);
  // A view that is already playing out needs no second close: its ViewClosed leads through GoOn to
  // the request that waits by then.
  if (!_currentView->IsClosing()) _currentView->CloseView();
}

void ViewLayer::InstantiateView(std::shared_ptr<ViewData> data, bool isReplacement) {
  const auto waiting = std::exchange(_nextView, nullptr);
  // With A waiting, a direct request for B raises RequestReplaced for A, but another request for A
  // raises nothing. OpenNextView has emptied _nextView beforehand, so nothing is raised for the
  // request it opens.
  if (waiting && waiting->Definition->ViewId != data->Definition->ViewId) RequestReplaced(waiting);
  if (_loading) {
    throw LayerBusyException("[View Manager] Instantiating view for layer: " + LayerId() + " already in progress");
  }
  const auto loading = std::make_shared<Loading>(Loading{data, isReplacement});
  // Set before the event and the provider call: listeners of AddViewStarted must see HasView() as
  // true, and a load that finishes at once must recognise itself.
  _loading = loading;
  AddViewStarted();
  _provider.Instantiate(std::move(data), *_info->LayerTransform, loading->Dropped.Token())
      ->Then({this, [this, loading](Handle<ManagedView> view) { OnInstantiated(loading, view); }})
      ->Fail({this, [this, loading](const std::exception_ptr& failure) { OnFailed(loading, failure); }});
}

void ViewLayer::OnInstantiated(const std::shared_ptr<Loading>& loading, Handle<ManagedView> view) {
  // Has to be compared now, because DestroyCurrentView resets _currentView.
  const bool replacesItself = view == _currentView;  // on a layer that only hides its views
  if (_loading == loading && _currentView) DestroyCurrentView();
  // Destroying the old view can run code that clears the layer, so the load may have been dropped
  // only just now.
  if (_loading != loading) {
    if (view) DestroyUnseen(*loading, *view);
    return;
  }
  _loading.reset();
  if (replacesItself) view->Current().SetActive(true);
  SetView(*view, loading->Data);
}

void ViewLayer::DestroyUnseen(const Loading& loading, ManagedView& view) {
  view.SetData(loading.Data, false);
  view.Current().SetActive(false);
  _provider.Destroy(view);
}

void ViewLayer::OnFailed(const std::shared_ptr<Loading>& loading, const std::exception_ptr& failure) {
  // A load dropped by ClearLayer ends silently here, because ClearLayer dispatches ViewClosed to
  // its listener.
  if (_loading != loading) return;
  // Freed before the callbacks, so that a failure handler can open another view without a
  // LayerBusyException.
  _loading.reset();
  Engine::Current().Get<ViewOutcomes>().Failed();
  if (loading->IsReplacement) OnReplacementFailed();
  loading->Data->Listener->ViewOpened->ReportFail(failure);
}

void ViewLayer::OnRemoveStarted() {
  Engine::Current().Get<InputSystem>().IgnoreSecondTap();
  // An earlier listener may have replaced the view already. A shield above its successor would stay.
  if (_currentView && _currentView->IsClosing()) SetShielded(true);
  RemoveViewStarted();
}

void ViewLayer::SetShielded(bool isShielded) {
  if (!_shield && isShielded) _shield = &AddInvisibleBlocker(*_info->LayerTransform);
  if (!_shield) return;
  if (isShielded) _shield->MoveToEnd();  // the last sibling is on top
  _shield->SetActive(isShielded);
}

void ViewLayer::SetView(ManagedView& view, std::shared_ptr<ViewData> data) {
  Engine::Current().Get<InputSystem>().IgnoreSecondTap();
  _currentView = &view;
  _isLeaving = false;
  // Kept in a member, because DestroyCurrentView needs this action to detach it again.
  _onViewOpened = {this, [this, opened = _currentView, data] { OnViewOpened(opened, data); }};
  view.Transition().PlayOutStarted += {this, &ViewLayer::OnRemoveStarted};
  view.Transition().PlayInCompleted += _onViewOpened;
  view.ViewClosed += {this, &ViewLayer::OnViewClosed};
  view.SetData(std::move(data), _hasFocus);
  // Comes last, so that a transition that ends at once finds the handlers attached and the data
  // set.
  view.StartTransitionIn();
}

// The view's presenter is notified first and may already have closed or replaced the view. So may a listener of
// ViewOpened.
void ViewLayer::OnViewOpened(const Handle<ManagedView>& view, const std::shared_ptr<ViewData>& data) {
  Engine::Current().Get<ViewOutcomes>().Opened();
  data->Listener->ViewOpened->Dispatch();
  if (view && _currentView == view) ViewAdded(data);
}

void ViewLayer::OnViewClosed() {
  DestroyCurrentView();
  GoOn();
}

void ViewLayer::GoOn() {
  if (_nextView) OpenNextView();
  // After OpenNextView the layer is loading or already has its view, unless the load failed at
  // once. Replacing a view therefore does not normally raise AllViewsRemoved.
  if (!HasView()) AllViewsRemoved();
}

// The view remains current while it is disposed. If its Dispose clears or refills the layer, the nested call only
// resets _currentView and does not destroy the view twice.
void ViewLayer::DestroyCurrentView() {
  // Only SetView sets the flag back to false.
  if (std::exchange(_isLeaving, true)) {
    _currentView = nullptr;
    return;
  }
  SetShielded(false);
  const auto view = _currentView;
  const auto data = view->Data();
  view->Transition().PlayOutStarted -= {this, &ViewLayer::OnRemoveStarted};
  view->Transition().PlayInCompleted -= std::exchange(_onViewOpened, {});  // holds the view's payload
  view->ViewClosed -= {this, &ViewLayer::OnViewClosed};
  _provider.Destroy(*view);
  data->Listener->ViewClosed->Dispatch();
  // A listener may have shown another view by now, and that one must stay current.
  if (_currentView == view) _currentView = nullptr;
  ViewRemoved(data);
}

void ViewLayer::ClearLayer() {
  if (!HasView()) return;
  // Both requests are taken out first, so code run by the cancellation or the destruction does not
  // find them. With A shown and B waiting, A's listener gets ViewClosed from DestroyCurrentView,
  // then B's gets it here.
  const auto loading = std::exchange(_loading, nullptr);
  const auto next = std::exchange(_nextView, nullptr);
  if (loading) loading->Dropped.Cancel();
  if (_currentView) DestroyCurrentView();
  if (loading) loading->Data->Listener->ViewClosed->Dispatch();
  if (next) next->Listener->ViewClosed->Dispatch();
  AllViewsRemoved();
}

void ViewLayer::SetFocus(bool hasFocus) {
  if (_hasFocus == hasFocus) return;
  // Remembered even without a view, so that SetView can pass it to a view that is still loading.
  _hasFocus = hasFocus;
  if (_currentView) _currentView->SetFocus(hasFocus);
  FocusChanged(hasFocus);
}

}  // namespace qs::views
