/*
 * Declares a service whose state is spread over a few fields that change together. Without a page
 * both _page and _loading are null; with one, the state of _loading tells whether it is loading,
 * loaded or failed, and _isClosing marks a loaded page that is about to go.
 */
#pragma once

#include "base/container.h"
#include "client/core/device/engine_lifecycle.h"
#include "client/core/network/network_reachability.h"
#include "client/features/marketing/web_view_service.h"

namespace qs {
// The shared pointer below needs no more than this declaration, which keeps the engine's header
// out of this one.
class IWebView;
}

namespace qs::marketing {

class WebViewService final : public Object, public IWebViewService {
 public:
  WebViewService();

  // Null until the page has loaded. Closing drops the listeners, so they have to be added again
  // for the next page.
  Event<>* OnWebViewClosed() override { return IsLoaded() ? &_closed : nullptr; }
  std::shared_ptr<IPromise<>> Load(WebViewConfiguration configuration) override;
  void SetFrame(const Rectangle& frame) override;
  void Show() override;
  void Close() override;
  void Subscribe(const std::string& uri, MessageListener listener) override;
  void Unsubscribe(const std::string& uri, const MessageListener& listener) override;
  void SetAudioEnabled(bool isEnabled) override;
  void SetPageProperty(const std::string& key, const PageValue& value) override;
  void ExecuteJsMethod(const std::string& name, const std::vector<std::string>& parameters) override;
  std::shared_ptr<IPromise<>> VerifyJavascriptFunctions(const std::vector<std::string>& names) override;

 private:
  using Listeners = Event<const std::string&, const std::map<std::string, std::string>&>;

  // Stays true between Close and the moment the page really goes.
  bool IsLoaded() const { return _loading && _loading->State() == PromiseState::Fulfilled; }
  void ClosePage();

  void OnPageLoaded(int status, const std::string& url);
  void OnPageFailed(int code, const std::string& message);
  void OnMessageReceived(const std::string& address);
  void OnReachabilityChanged(bool isReachable);
  void OnApplicationPaused(bool isPaused);

  WebViewConfiguration _configuration;
  std::shared_ptr<IWebView> _page;
  std::shared_ptr<Promise<>> _loading;  // the outcome is kept as long as the page
  // Set by Close for a loaded page and reset by ClosePage.
  bool _isClosing = false;
  // The keys are schemes in lower case. An entry goes with its last listener, so each one here is
  // also known to the page.
  std::map<std::string, Listeners> _listeners;
  Event<> _closed;
};

}  // namespace qs::marketing
