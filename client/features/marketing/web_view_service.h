#pragma once

#include <memory>
#include <optional>
#include <string>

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

// Shows a web page over the client's screen, one page at a time.
class IWebViewService {
 public:
  virtual ~IWebViewService() = default;

  // Raised inside Load, before the page has loaded.
  Event<> OnWebViewCreated;

  // Loads a page without showing it. Fails if there already is a page.
  virtual std::shared_ptr<IPromise<>> Load(WebViewConfiguration configuration) = 0;
  virtual void Show() = 0;
  virtual void Close() = 0;
};

}  // namespace qs::marketing
