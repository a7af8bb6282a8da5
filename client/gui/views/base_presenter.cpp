#include "client/gui/views/base_presenter.h"

#include "client/gui/views/root_view.h"

namespace qs::views {

ViewPresenter::ViewPresenter() : _part(&dynamic_cast<ISubView&>(detail::ViewUnderPresentation())) {
  _part->EnterFocus += {this, &ViewPresenter::OnEnterFocus};
  _part->ExitFocus += {this, &ViewPresenter::OnExitFocus};
  _part->TransitionOutStarted += {this, &ViewPresenter::OnTransitionOutStarted};
  _part->TransitionInFinished += {this, &ViewPresenter::OnTransitionInFinished};
}

void ViewPresenter::CloseView() {
  if (!CloseAlreadyRequested) CloseViewRequested();
}

CancellationToken ViewPresenter::Token() {
  if (!_cancellation) {
    _cancellation.emplace(std::vector{_part ? _part->ViewCancellationToken() : CancellationToken()});
  }
  return _cancellation->Token();
}

// Unsubscribes explicitly, because a task may keep the presenter alive longer than its view.
void ViewPresenter::LeaveView() {
  if (_part) {
    _part->EnterFocus -= {this, &ViewPresenter::OnEnterFocus};
    _part->ExitFocus -= {this, &ViewPresenter::OnExitFocus};
    _part->TransitionOutStarted -= {this, &ViewPresenter::OnTransitionOutStarted};
    _part->TransitionInFinished -= {this, &ViewPresenter::OnTransitionInFinished};
  }
  CloseViewRequested.Clear();
  TokenSourceUtils::Destroy(_cancellation);
}

ClosablePresenter::ClosablePresenter() : _screen(&dynamic_cast<IRootView&>(detail::ViewUnderPresentation())) {
  _screen->BackButtonPressed += {this, &ClosablePresenter::OnBackButtonPressed};
}

void ClosablePresenter::OnBackButtonPressed() {
  if (!IgnoreBackButton) CloseView();
}

void ClosablePresenter::LeaveView() {
  if (_screen) _screen->BackButtonPressed -= {this, &ClosablePresenter::OnBackButtonPressed};
  ViewPresenter::LeaveView();
}

}  // namespace qs::views
