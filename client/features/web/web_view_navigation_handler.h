#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::utils {

class IWebViewNavigationService;

// Shows the web page that was opened in the background.
class WebViewNavigationHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IWebViewNavigationService& _navigation = Inject<IWebViewNavigationService>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::utils
