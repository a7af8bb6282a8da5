/*
 * Ties presenters to the view under presentation as they are constructed, and turns requests to
 * close into CloseViewRequested. The state they share is _open: once it is cancelled, CloseView
 * does nothing.
 */
#include "client/gui/views/base_presenter.h"

#include "client/gui/views/root_view.h"

namespace qs::views {

ViewPresenter::ViewPresenter() {
  auto& part = dynamic_cast<ISubView&>(detail::ViewUnderPresentation());
  _open = CancellationSource({part.ViewCancellationToken()});
  part.EnterFocus += {this, &ViewPresenter::OnEnterFocus};
  part.ExitFocus += {this, &ViewPresenter::OnExitFocus};
  // Subscribed ahead of OnTransitionOutStarted so that, with handlers called in order,
  // HasPlayerLeft is already true in an override.
  part.TransitionOutStarted += {this, [this] { _open.Cancel(); }};
  part.TransitionOutStarted += {this, &ViewPresenter::OnTransitionOutStarted};
  part.TransitionInFinished += {this, &ViewPresenter::OnTransitionInFinished};
}

void ViewPresenter::CloseView() {
  if (!HasPlayerLeft()) CloseViewRequested();
}

void ViewPresenter::LeaveView() {
  // Without subscribers, even an override of CloseView that raises the event directly closes
  // nothing.
  CloseViewRequested.Clear();
  _open.Cancel();
}

ClosablePresenter::ClosablePresenter() {
  auto& screen = dynamic_cast<IRootView&>(detail::ViewUnderPresentation());
  screen.BackButtonPressed += {this, &ClosablePresenter::OnBackButtonPressed};
}

void ClosablePresenter::OnBackButtonPressed() {
  if (!IgnoreBackButton) CloseView();
}

}  // namespace qs::views
