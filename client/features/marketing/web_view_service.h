#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "base/promise.h"
#include "engine/math.h"

namespace qs::marketing {

struct WebViewConfiguration {
  std::string Url;
  std::optional<Rectangle> WebViewFrame;  // in pixels from the top left corner; nullopt for the whole screen
  bool ZoomEnabled = false;
  bool SpinnerWhileLoadingEnabled = false;
  std::string SpinnerTextShownWhileLoading;
  bool IsDebug = false;
  bool ClearCacheOnClose = true;
  bool CalloutEnabled = false;
};

enum class WebViewErrorCode { LoadInProgress, NullOrEmptyUrl, InternalWebView };

// Why a page did not load.
class WebViewException final : public ExceptionOf<WebViewException> {
 public:
  WebViewException(WebViewErrorCode code, std::string message) : ExceptionOf(std::move(message)), ViewErrorCode(code) {}

  WebViewErrorCode ViewErrorCode;
};

// Shows a web page over the client's screen, one page at a time.
class IWebViewService {
 public:
  // Gets the path and the arguments of a message.
  using MessageListener = Callback<const std::string&, const std::map<std::string, std::string>&>;
  using PageValue = std::variant<bool, std::int32_t, float, double, std::string>;

  virtual ~IWebViewService() = default;

  // Raised inside Load, before the page has loaded. From then on, listeners can subscribe to its messages.
  Event<> OnWebViewCreated;
  // Its listeners are dropped with the page. Null until the page has loaded.
  virtual Event<>* OnWebViewClosed() = 0;

  // Loads a page without showing it. Fails if there already is a page, unless that one failed to load or was closed.
  virtual std::shared_ptr<IPromise<>> Load(WebViewConfiguration configuration) = 0;
  // In pixels from the top left corner. For a screen that may have rotated since the page was loaded.
  virtual void SetFrame(const Rectangle& frame) = 0;
  virtual void Show() = 0;
  virtual void Close() = 0;

  // The page sends a message by opening an address with a scheme that somebody listens to: "quellstar://shop?tab=2".
  // Of `uri`, only the scheme counts. The listeners are dropped with the page.
  virtual void Subscribe(const std::string& uri, MessageListener listener) = 0;
  virtual void Unsubscribe(const std::string& uri, const MessageListener& listener) = 0;

  // These run a script in the page, if there is one. Names must be identifiers, and parameters are expressions: a text
  // needs its quotes.
  virtual void SetAudioEnabled(bool isEnabled) = 0;
  virtual void SetPageProperty(const std::string& key, const PageValue& value) = 0;
  virtual void ExecuteJsMethod(const std::string& name, const std::vector<std::string>& parameters) = 0;
  // Fails if the page lacks one of the functions.
  virtual std::shared_ptr<IPromise<>> VerifyJavascriptFunctions(const std::vector<std::string>& names) = 0;
};

}  // namespace qs::marketing
