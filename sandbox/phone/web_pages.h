#pragma once

#include <memory>
#include <string>

#include "engine/native/web_view.h"

namespace qs::sandbox {

// The web view of the phone. A page shows its address above all that the client draws, knows the function
// "setAudioEnabled", and fails to load if its host ends in ".invalid".
class WebPages final : public IWebViews {
 public:
  std::shared_ptr<IWebView> Create(const WebViewOptions& options) override;

  // Opens a link on the page that was created last. The client gets it as a message if it has registered the scheme.
  void Follow(const std::string& address);

 private:
  class Page;

  std::weak_ptr<Page> _last;
};

}  // namespace qs::sandbox
