/*
 * Owns at most one native page and leads it from loading to closing. Load creates the page
 * together with a promise, the page's events settle that promise, and messages go to the listeners
 * of their scheme. ClosePage gives up the page, the promise, the listeners and the closed event
 * together, so none of them outlives its page. A loaded page is closed through the main thread's
 * queue, one that has not loaded at once. Calls that need a page do nothing without one, or return
 * a failed promise.
 */
#include "client/features/marketing/web_view/impl/web_view_service.h"

#include <utility>

#include "base/format.h"
#include "base/log/log.h"
#include "base/main_thread.h"
#include "base/promise_utils.h"
#include "base/text.h"
#include "client/core/network/secret_mask.h"
#include "client/features/marketing/web_view/impl/web_view_message.h"
#include "engine/input/screen.h"
#include "engine/native/web_view.h"
#include "engine/platform.h"

namespace qs::marketing {
namespace {

constexpr float kSecondsToShow = 0.4f;

std::exception_ptr LoadFailure(WebViewErrorCode code, std::string message) {
  // The log comes first because the next line moves the message away.
  Log::Warn(nullptr, "ViewErrorCode: {0} ErrorMessage:{1}", code, message);
  return std::make_exception_ptr(WebViewException(code, std::move(message)));
}

// Empty if there is none.
std::string SchemeOf(const std::string& uri) {
  const std::size_t end = uri.find(':');
  return end == std::string::npos ? std::string() : ToLower(uri.substr(0, end));
}

std::string QuoteForScript(std::string text) {
  constexpr std::pair<const char*, const char*> kEscapes[] = {
      {"\\", "\\\\"}, {"'", "\\'"}, {"\n", "\\n"}, {"\r", "\\r"}};
  // The backslash has to be replaced first. Otherwise it would double the backslashes the other
  // escapes add, and the quote in "it's" would end the script's string early.
  for (const auto& [character, escape] : kEscapes) text = ReplaceAll(text, character, escape);
  return '\'' + text + '\'';
}

// For a bool or a string these plain overloads win over the template below, which takes the
// numbers.
std::string ScriptText(bool value) { return value ? "true" : "false"; }
std::string ScriptText(const std::string& value) { return QuoteForScript(value); }
std::string ScriptText(auto number) { return Format("{0}", number); }

// Why the page's answer does not confirm its functions. Empty if it does.
std::string WhyNotVerified(const WebViewAnswer* answer) {
  if (!answer) return "resultPayload is null";
  // The code is checked before the data, so "true" with code 2 still counts as a failure.
  if (answer->ResultCode != "0") {
    return "javascript execution was not correct resultCode:" + answer->ResultCode + " resultData:" + answer->Data;
  }
  return answer->Data == "true" || answer->Data == "1" ? "" : "javascript api was not verified - false";
}

}  // namespace

WebViewService::WebViewService() {
  // Both subscriptions belong to the service and not to a page, so their handlers also run while
  // there is no page.
  Inject<network::INetworkReachability>().ReachabilityChanged += {this, &WebViewService::OnReachabilityChanged};
  Inject<device::IEngineLifecycle>().ApplicationPaused += {this, &WebViewService::OnApplicationPaused};
}

std::shared_ptr<IPromise<>> WebViewService::Load(WebViewConfiguration configuration) {
  Log::Debug(this, "Load {0}", network::AddressForLog(configuration.Url));
  // A page that is loading or has loaded blocks the next one. A failed page does not, nor does one
  // whose close is already waiting in the queue.
  if (_loading && !_isClosing && _loading->State() != PromiseState::Failed) {
    return FailedPromise(LoadFailure(WebViewErrorCode::LoadInProgress, "Another Load is already in progress"));
  }
  // Checked before ClosePage, so a call with an empty url leaves a failed or closing page as it
  // is.
  if (configuration.Url.empty()) {
    return FailedPromise(
        LoadFailure(WebViewErrorCode::NullOrEmptyUrl, "Can't initialise the WebView when the url IsNullOrEmpty"));
  }
  ClosePage();  // it failed to load, or would close in the next frame
  // Only now, because ClosePage still reads the old page's ClearCacheOnClose.
  _configuration = std::move(configuration);
  // Create can throw. _page and _loading are both null at that point, so the next Load is not
  // refused. The local copy shows further down whether the page is still the current one.
  const auto page = _page = Platform::Get<IWebViews>().Create({
      .ZoomEnabled = _configuration.ZoomEnabled,
      .SpinnerWhileLoading = _configuration.SpinnerWhileLoadingEnabled,
      .SpinnerText = _configuration.SpinnerTextShownWhileLoading,
      .CalloutsEnabled = _configuration.CalloutEnabled,
      .IsTransparent = true,
      .IsDebuggable = _configuration.IsDebug,
      .Insets = ContentInsets::Never,
  });
  // If a listener closes the page in the next step, _loading is null again. The local copy still
  // reaches the caller, already failed by ClosePage.
  const auto loading = _loading = Make<Promise<>>();
  // Raised once the page exists but before it loads, so a listener can subscribe in time for the
  // first message.
  OnWebViewCreated();
  if (_page != page) return loading;  // a listener has closed it
  // The handlers are connected before the load starts, so none of its events is missed.
  page->PageLoaded += {this, &WebViewService::OnPageLoaded};
  page->Failed += {this, &WebViewService::OnPageFailed};
  page->MessageReceived += {this, &WebViewService::OnMessageReceived};
  const Vector2 screen = Platform::Get<IScreen>().Size();
  // Without a configured frame the page covers the whole screen.
  page->SetFrame(_configuration.WebViewFrame.value_or(Rectangle{0, 0, screen.X, screen.Y}));
  page->Load(_configuration.Url);
  return loading;
}

// The status does not matter: an error page is a page, too.
void WebViewService::OnPageLoaded(int status, const std::string& url) {
  Log::Debug(this, "The page has loaded with status {0}: {1}", status, network::AddressForLog(url));
  if (_loading) _loading->Dispatch();  // later pages change nothing
}

void WebViewService::OnPageFailed(int code, const std::string& message) {
  Log::Debug(this, "The page has failed with code {0}", code);
  // Only the first outcome counts: a page that fails after one has loaded does not change the
  // promise.
  if (!_loading || _loading->State() != PromiseState::Pending) return;
  // The failed page stays in place until it is closed or the next Load replaces it.
  _loading->ReportFail(LoadFailure(WebViewErrorCode::InternalWebView, message));
}

void WebViewService::SetFrame(const Rectangle& frame) {
  if (_page) _page->SetFrame(frame);
}

void WebViewService::Show() {
  if (_page) _page->Show(kSecondsToShow);
}

void WebViewService::Close() {
  // A page that is still loading, or has failed, goes at once.
  if (!IsLoaded()) return ClosePage();
  // Lets Load accept a new page before the queued close has run.
  _isClosing = true;
  // The page may have asked for this in a message, so let it return from there first.
  MainThread::Post({this, [this, page = _page] {
                      // A Load in between may have replaced the page, or another close may have
                      // removed it, and then nothing is left to do. The captured pointer keeps the
                      // old page alive until here, so a new page cannot have the same address.
                      if (page == _page) ClosePage();
                    }});
}

void WebViewService::ClosePage() {
  if (!_page) return;
  _isClosing = false;
  // The members are emptied before any outside code runs. A listener of the closed event may call
  // Load or Close and finds a service without a page, while this call finishes with its own
  // copies.
  const auto page = std::exchange(_page, nullptr);
  const auto loading = std::exchange(_loading, nullptr);
  const auto closed = std::exchange(_closed, {});
  _listeners.clear();
  page->Stop();
  // Read before the closed event, whose listeners could load a page with another configuration.
  if (_configuration.ClearCacheOnClose) page->ClearCache();
  closed();
  // A promise that was fulfilled or has failed already keeps its outcome. Only a pending one is
  // told of the interruption.
  if (loading->State() != PromiseState::Pending) return;
  loading->ReportFail(LoadFailure(WebViewErrorCode::LoadInProgress, "WebView IsWebViewLoading interrupted by close"));
}

void WebViewService::OnReachabilityChanged(bool isReachable) {
  // A page that has loaded stays open without a connection.
  if (!isReachable && !IsLoaded()) ClosePage();
}

void WebViewService::OnApplicationPaused(bool isPaused) {
  // A loaded page survives the pause and is only muted: a pause sends setAudioEnabled(false), the
  // return sends true. A page that has not loaded is closed on the pause.
  if (IsLoaded()) return SetAudioEnabled(!isPaused);
  if (isPaused) ClosePage();
}

void WebViewService::Subscribe(const std::string& uri, MessageListener listener) {
  const std::string scheme = SchemeOf(uri);
  // Listeners belong to the current page, so a subscription made before Load is dropped and has to
  // be repeated for each page.
  if (!_page || !listener || scheme.empty()) return;
  const auto [listeners, isNew] = _listeners.try_emplace(scheme);
  listeners->second += std::move(listener);
  // The page hears of a scheme once, with its first listener.
  if (isNew) _page->AddUrlScheme(scheme);
}

void WebViewService::Unsubscribe(const std::string& uri, const MessageListener& listener) {
  const auto found = _listeners.find(SchemeOf(uri));
  if (found == _listeners.end()) return;
  found->second -= listener;
  if (!found->second.IsEmpty()) return;
  // There is a page here, because the listeners are cleared whenever it goes. The scheme has to be
  // removed before the erase, which destroys the key it is read from.
  _page->RemoveUrlScheme(found->first);
  _listeners.erase(found);
}

void WebViewService::OnMessageReceived(const std::string& address) {
  const WebViewMessage message = WebViewMessage::Read(address);
  if (message.Scheme.empty()) return Log::Warn(this, "The page has sent a message without a scheme");
  Log::Debug(this, "Message: {0}", message.Path);  // the arguments can hold a token
  const auto found = _listeners.find(ToLower(message.Scheme));
  if (found == _listeners.end()) return;
  const Listeners listeners = found->second;  // one of them may close the page
  listeners(message.Path, message.Arguments);
}

void WebViewService::SetAudioEnabled(bool isEnabled) { ExecuteJsMethod("setAudioEnabled", {ScriptText(isEnabled)}); }

void WebViewService::SetPageProperty(const std::string& key, const PageValue& value) {
  // Visiting the variant picks the ScriptText overload for the type it holds: 5 stays 5, while a
  // string is quoted and escaped.
  const std::string text = std::visit([](const auto& each) { return ScriptText(each); }, value);
  if (_page) _page->Evaluate("window." + key + " = " + text + ";");
}

void WebViewService::ExecuteJsMethod(const std::string& name, const std::vector<std::string>& parameters) {
  if (!_page) return;
  // The typeof test spares a page without this function an error. The parameters are inserted as
  // they are, so the caller has to quote strings: "'Ada'" and "7" give greet('Ada',7).
  _page->Evaluate("if(typeof " + name + " === 'function') " + name + "(" + Join(parameters, ",") + ");");
}

std::shared_ptr<IPromise<>> WebViewService::VerifyJavascriptFunctions(const std::vector<std::string>& names) {
  if (!_page) return FailedPromise("webview is null");
  if (names.empty()) return FailedPromise("methodNames are null or empty");
  std::vector<std::string> tests;
  for (const std::string& each : names) tests.push_back("typeof " + each + " === 'function'");
  // One script tests all the names, so a single missing function makes the whole answer false.
  const std::string script = "function functionCheck() {  return " + Join(tests, " && ") + ";} functionCheck();";
  Log::Debug(this, "VerifyJavascriptFunctions > jsRunCall:{0}", script);
  const auto verified = Make<Promise<>>();
  // The callback shares the promise and does not touch the service, so it can answer after the
  // page has been replaced.
  _page->Evaluate(script, [verified](const WebViewAnswer* answer) {
    const std::string reason = WhyNotVerified(answer);
    if (reason.empty()) return verified->Dispatch();
    verified->ReportFail(std::make_exception_ptr(Exception(reason)));
  });
  return verified;
}

}  // namespace qs::marketing
