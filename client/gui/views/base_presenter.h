#pragma once

#include "base/event.h"
#include "base/token_source_utils.h"
#include "client/gui/views/presenter.h"

namespace qs::views {

class IRootView;
class ISubView;

// What all presenters have in common: they hear what their view lives through, and ask for it to be closed.
class ViewPresenter : public IPresenter {
 public:
  ViewPresenter();

  // Whoever opened the screen closes it then. Only the root's presenter is heard.
  Event<> CloseViewRequested;

 protected:
  virtual void OnTransitionInFinished() {}
  virtual void OnEnterFocus() {}
  virtual void OnExitFocus() {}
  virtual void OnTransitionOutStarted() { CloseAlreadyRequested = true; }

  // Does nothing once the view is on its way out.
  virtual void CloseView();

  // Ends with the view: co_await _shop.Load(Token()).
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

 private:
  void LeaveView() override;

  const Handle<IRootView> _screen;
};

template <class TView>
class BasePresenter : public Presenter<TView, ViewPresenter> {};

template <class TView>
class BaseClosablePresenter : public Presenter<TView, ClosablePresenter> {};

}  // namespace qs::views
