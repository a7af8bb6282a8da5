#pragma once

#include "base/cancellation.h"
#include "base/event.h"
#include "client/gui/views/presenter.h"

namespace qs::views {

// The base of all presenters. It receives the view's lifecycle events and can request that the view be closed.
class ViewPresenter : public IPresenter {
 public:
  ViewPresenter();

  // Asks the view manager to close the screen. Only the root presenter's event is subscribed to.
  Event<> CloseViewRequested;

 protected:
  virtual void OnTransitionInFinished() {}
  virtual void OnEnterFocus() {}
  virtual void OnExitFocus() {}
  virtual void OnTransitionOutStarted() {}

  // Does nothing if the view is already closing.
  virtual void CloseView();

  // Cancelled when the view begins to close, or is removed at once. What completes later must open no screen and show
  // no error:
  //
  //   const CancellationToken closed = Token();
  //   co_await _shop.Load();
  //   if (closed.IsCancelled()) co_return;
  CancellationToken Token() const { return _open.Token(); }
  bool HasPlayerLeft() const { return _open.IsCancelled(); }

  void LeaveView() override;

 private:
  CancellationSource _open;
};

// For the root of a screen: closes it on the back key.
class ClosablePresenter : public ViewPresenter {
 public:
  ClosablePresenter();

 protected:
  virtual void OnBackButtonPressed();

  bool IgnoreBackButton = false;
};

template <class TView>
class BasePresenter : public Presenter<TView, ViewPresenter> {};

template <class TView>
class BaseClosablePresenter : public Presenter<TView, ClosablePresenter> {};

}  // namespace qs::views
