#include "client/features/web/ui/web_view_navigation_close_presenter.h"

#include "client/core/app/ui_state_model.h"

namespace qs::utils {

void WebViewNavigationClosePresenter::Initialize() {
  View().CloseClicked += {this, &WebViewNavigationClosePresenter::OnCloseClicked};
  _uiState.State().OnChange += {this, [this](const auto&) { OnUiStateChanged(); }};
  Mute(true);
}

// The page covers the button of an error popup, which covers the page's close button.
void WebViewNavigationClosePresenter::OnUiStateChanged() {
  if (_uiState.GetActiveStatus(app::UIState::Error) || _uiState.GetActiveStatus(app::UIState::ServerBusy)) {
    OnCloseClicked();
  }
}

void WebViewNavigationClosePresenter::OnCloseClicked() {
  _navigation.CloseWebView();
  Mute(false);
  CloseView();
}

void WebViewNavigationClosePresenter::Mute(bool muted) { _audio.SetMuteAll(muted, audio::MuteReason::TemporaryMute); }

}  // namespace qs::utils
