#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/promise.h"
#include "engine/math.h"

namespace qs::marketing {

struct WebViewConfiguration {
  std::string Url;
  std::optional<Rectangle> WebViewFrame;  // in pixels from the top left corner; none: the whole screen
  bool ZoomEnabled = false;
  bool SpinnerWhileLoadingEnabled = false;
  std::string SpinnerTextShownWhileLoading;
  bool IsDebug = false;
  bool ClearCacheOnClose = true;
  bool CalloutEnabled = false;
};

// The one web page that the client can lay over its screen.
class IWebViewService {
 public:
  virtual ~IWebViewService() = default;

  // Raised inside Load, before the page is there.
  Event<> OnWebViewCreated;

  // Loads a page, still hidden. Fails while there is another one.
  virtual std::shared_ptr<IPromise<>> Load(WebViewConfiguration configuration) = 0;
  virtual void Show() = 0;
  virtual void Close() = 0;
};

}  // namespace qs::marketing
