#pragma once

#include <string>

namespace qs::utils {

// Shows web pages inside of the client.
class IWebViewNavigationService {
 public:
  virtual ~IWebViewNavigationService() = default;

  // Loads a page without showing it. WebViewNavigationHandler shows it when no other popup blocks it. If the player
  // still has another page open, the new one takes its place.
  virtual void OpenURL(const std::string& url) = 0;
  // Whether there is a page that wasn't shown yet.
  virtual bool IsWebViewReady() const = 0;
  virtual void ShowEmbeddedWeb() = 0;
  virtual void CloseWebView() = 0;
};

}  // namespace qs::utils
