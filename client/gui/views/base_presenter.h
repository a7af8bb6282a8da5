#pragma once

#include "base/event.h"
#include "base/token_source_utils.h"
#include "client/gui/views/presenter.h"

namespace qs::views {

class ISubView;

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
  virtual void OnTransitionOutStarted() { CloseAlreadyRequested = true; }

  // Does nothing if the view is already closing.
  virtual void CloseView();

  // Cancelled when the view is disposed: co_await _shop.Load(Token()).
  CancellationToken Token();

  void LeaveView() override;

  bool CloseAlreadyRequested = false;

 private:
  const Handle<ISubView> _part;
  TokenSourceUtils::Source _cancellation;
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
