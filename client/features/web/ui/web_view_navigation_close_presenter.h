#pragma once

#include "client/core/audio/audio_manager.h"
#include "client/features/web/web_view_navigation_service.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::app {
class IUIStateModel;
}

namespace qs::utils {

// The frame around a web page. The client is muted meanwhile, because the page plays its own sound.
class WebViewNavigationCloseView final : public views::BaseClosableView {};

class WebViewNavigationClosePresenter final : public views::BaseClosablePresenter<WebViewNavigationCloseView> {
 public:
  void Initialize() override;
  void Dispose() override { Mute(false); }

 private:
  void OnUiStateChanged();
  void OnCloseClicked();
  void OnBackButtonPressed() override {}
  void Mute(bool muted);

  IWebViewNavigationService& _navigation = Inject<IWebViewNavigationService>();
  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

}  // namespace qs::utils
