#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/event.h"
#include "engine/math.h"

namespace qs {

// How the page's scrolled content keeps clear of the screen's unsafe areas.
enum class ContentInsets { Automatic, ScrollableAxes, Never, Always };

// How a web view looks and behaves. May be changed while it is open.
struct WebViewOptions {
  bool ZoomEnabled = false;
  bool SpinnerWhileLoading = false;
  std::string SpinnerText;
  bool CalloutsEnabled = false;  // the menu shown by a long press on a link or a picture
  bool IsTransparent = false;
  bool IsDebuggable = false;
  int DefaultFontSize = 0;  // 0 leaves it to the platform
  ContentInsets Insets = ContentInsets::Automatic;
};

struct WebViewAnswer {
  std::string Identifier;
  std::string ResultCode;  // "0" when the script ran
  std::string Data;        // the script's result as a string
};

// A web page shown over the screen. It closes when it is destroyed, and never by itself. Main thread only; its events
// are raised there too, but never from inside a call to the view.
class IWebView {
 public:
  virtual ~IWebView() = default;

  // Raised with a message from the page, or with the full URL when the page navigates to a registered scheme.
  Event<const std::string&> MessageReceived;
  Event<int, const std::string&> Failed;  // code and message
  Event<const std::string&> PageStarted;
  Event<int, const std::string&> PageLoaded;  // HTTP status and URL; also raised for an error page

  virtual void SetOptions(const WebViewOptions& options) = 0;
  // In pixels from the top left corner. At first it fills the screen.
  virtual void SetFrame(const Rectangle& frame) = 0;
  // Hidden at first.
  virtual void Show(float seconds = 0) = 0;
  virtual void Hide() = 0;

  virtual void Load(const std::string& url) = 0;
  virtual void Stop() = 0;
  virtual void ClearCache() = 0;

  // Navigating to a URL with this scheme raises MessageReceived instead.
  virtual void AddUrlScheme(const std::string& scheme) = 0;
  virtual void RemoveUrlScheme(const std::string& scheme) = 0;

  // Scripts run in the order of these calls. The callback may receive null.
  using AnswerCallback = std::function<void(const WebViewAnswer*)>;
  virtual void Evaluate(const std::string& script, AnswerCallback answered = nullptr) = 0;
};

class IWebViews {
 public:
  virtual ~IWebViews() = default;
  virtual std::shared_ptr<IWebView> Create(const WebViewOptions& options) = 0;
};

// For devices without a web view: every page fails to load.
class NoWebViews final : public IWebViews {
 public:
  std::shared_ptr<IWebView> Create(const WebViewOptions& options) override;
};

}  // namespace qs
