#include "client/features/web/impl/web_view_navigation_service.h"

#include "base/log/log.h"
#include "base/promise_bridge.h"

namespace qs::utils {

Task<> WebViewNavigationService::Load(std::string url) {
  _webView.OnWebViewCreated += {this, &WebViewNavigationService::EmbeddedWebViewReady};
  try {
    co_await ToTask(_webView.Load({.Url = std::move(url), .WebViewFrame = _webViewFrame}));
  } catch (...) {
    _webView.OnWebViewCreated -= {this, &WebViewNavigationService::EmbeddedWebViewReady};
    Log::Warn(this, "Error creating WebView: " + MessageOf(std::current_exception()));
  }
}

void WebViewNavigationService::EmbeddedWebViewReady() {
  _isWebViewReady = true;
  _webView.OnWebViewCreated -= {this, &WebViewNavigationService::EmbeddedWebViewReady};
}

void WebViewNavigationService::ShowEmbeddedWeb() {
  _isWebViewReady = false;
  _webView.Show();
}

void WebViewNavigationService::CloseWebView() {
  _isWebViewReady = false;  // a restart may close a page that was never shown
  _webView.Close();
}

}  // namespace qs::utils
