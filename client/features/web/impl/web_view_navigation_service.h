#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/core/app/restart_manager.h"
#include "client/features/marketing/web_view_service.h"
#include "client/features/web/web_view_navigation_service.h"
#include "engine/input/screen.h"

namespace qs::utils {

class WebViewNavigationService final : public Object, public IWebViewNavigationService {
 public:
  void OpenURL(const std::string& url) override { Spawn(Load(url)); }
  bool IsWebViewReady() const override { return _isWebViewReady; }
  void ShowEmbeddedWeb() override;
  void CloseWebView() override;

 private:
  Task<> Load(std::string url);
  void EmbeddedWebViewReady();

  marketing::IWebViewService& _webView = Inject<marketing::IWebViewService>();
  app::IRestartNotifier& _restartNotifier = Inject<app::IRestartNotifier>();
  const Vector2 _screen = Inject<IScreen>().Size();
  // The whole screen except a strip at the top for the close button.
  const Rectangle _webViewFrame{0, 0.1f * _screen.Y, _screen.X, 0.9f * _screen.Y};
  bool _isWebViewReady = false;
};

}  // namespace qs::utils
