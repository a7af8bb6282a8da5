#include "client/gui/errors/ui/server_busy_presenter.h"

namespace qs::errors {

void ServerBusyPresenter::Initialize() {
  View().RetryClicked += {this, &ServerBusyPresenter::Dismiss};
  _uiStateModel.State().AddListenerAndCallIt({this, &ServerBusyPresenter::OnStateChanged});
  // Random, so that players do not all retry at the same moment.
  const int cooldownSeconds = _random.Integer(10, 20);
  View().Configure(_error.Uid(), _device.Facts.ApplicationVersion, TimeSpan::FromSeconds(cooldownSeconds));
}

// The view manager does not own this popup, so the presenter closes the view directly.
void ServerBusyPresenter::Dismiss() {
  if (!HasPlayerLeft()) View().CloseView();
}

void ServerBusyPresenter::OnStateChanged(const std::shared_ptr<const app::StateProperties>& state) {
  if (state->Location == app::UIState::Error) {
    View().Hide();
  } else {
    View().Show();
  }
}

}  // namespace qs::errors
