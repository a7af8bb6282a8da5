/*
 * Loads a page hidden and shows it on request. Two flags link the calls: one says that a created
 * page still waits to be shown, the other that a page is on screen, so that the next one appears
 * at once.
 */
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
  WebViewNavigationService() { _restartNotifier.RestartOccured += {this, &WebViewNavigationService::CloseWebView}; }

  void OpenURL(const std::string& url) override { Spawn(Load(url)); }
  bool IsWebViewReady() const override { return _isWebViewReady; }
  void ShowEmbeddedWeb() override;
  void CloseWebView() override;

 private:
  // Takes the address by value, because the coroutine can outlive the caller's string.
  Task<> Load(std::string url);
  void EmbeddedWebViewReady();

  marketing::IWebViewService& _webView = Inject<marketing::IWebViewService>();
  app::IRestartNotifier& _restartNotifier = Inject<app::IRestartNotifier>();
  IScreen& _screen = Inject<IScreen>();
  bool _isWebViewReady = false;
  bool _isPageShown = false;
};

}  // namespace qs::utils
