#include "client/features/web/impl/web_view_navigation_service.h"

#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/features/marketing/web_view_frame.h"

namespace qs::utils {

Task<> WebViewNavigationService::Load(std::string url) {
  _webView.Close();
  _webView.OnWebViewCreated += {this, &WebViewNavigationService::EmbeddedWebViewReady};
  try {
    auto loading = _webView.Load({.Url = std::move(url)});
    if (_isPageShown) ShowEmbeddedWeb();
    co_await ToTask(std::move(loading));  // the promise would keep a task alive that keeps it
  } catch (...) {
    const auto failure = std::current_exception();
    _webView.OnWebViewCreated -= {this, &WebViewNavigationService::EmbeddedWebViewReady};
    Log::Warn(this, "Error creating WebView: " + MessageOf(failure));
    // The page was closed while it loaded: the client went to the background, for example. No frame must open for it.
    const auto* reason = As<marketing::WebViewException>(failure);
    if (reason && reason->ViewErrorCode == marketing::WebViewErrorCode::LoadInProgress) _isWebViewReady = false;
  }
}

void WebViewNavigationService::EmbeddedWebViewReady() {
  _isWebViewReady = true;
  _webView.OnWebViewCreated -= {this, &WebViewNavigationService::EmbeddedWebViewReady};
}

void WebViewNavigationService::ShowEmbeddedWeb() {
  _isWebViewReady = false;
  _isPageShown = true;
  // Leaves a strip at the top for the close button.
  _webView.SetFrame(marketing::WebViewFrame(_screen.Size(), Alignment::LowerCenter, {1, 0.9f}));
  _webView.Show();
}

void WebViewNavigationService::CloseWebView() {
  _isWebViewReady = false;  // a restart may close a page that was never shown
  _isPageShown = false;
  _webView.Close();
}

}  // namespace qs::utils
