#include "client/features/web/ui/web_view_navigation_close_presenter.h"

namespace qs::utils {

void WebViewNavigationClosePresenter::Initialize() {
  View().CloseClicked += {this, &WebViewNavigationClosePresenter::OnCloseClicked};
  Mute(true);
}

void WebViewNavigationClosePresenter::OnCloseClicked() {
  _navigation.CloseWebView();
  Mute(false);
  CloseView();
}

void WebViewNavigationClosePresenter::Mute(bool muted) { _audio.SetMuteAll(muted, audio::MuteReason::TemporaryMute); }

}  // namespace qs::utils
