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

void ViewPresenter::LeaveView() {
  CloseViewRequested.Clear();
  TokenSourceUtils::Destroy(_cancellation);
}

ClosablePresenter::ClosablePresenter() {
  auto& screen = dynamic_cast<IRootView&>(detail::ViewUnderPresentation());
  screen.BackButtonPressed += {this, &ClosablePresenter::OnBackButtonPressed};
}

void ClosablePresenter::OnBackButtonPressed() {
  if (!IgnoreBackButton) CloseView();
}

}  // namespace qs::views
