#include "client/utils/web/web_view_navigation_handler.h"

#include "client/marketing/web_view_service.h"
#include "client/popups/handler_slot.h"
#include "client/utils/web/web_view_navigation_service.h"
#include "client/views/quellstar_view_manager.h"
#include "client/views/view_definitions.h"

namespace qs::utils {
namespace {

// The navigation service is always bound, but cannot be made without a web view.
const popups::HandlerSlot kSlot(
    "WebViewNavigationHandler",
    popups::MakeHandler<WebViewNavigationHandler, IWebViewNavigationService, marketing::IWebViewService>);

}  // namespace

bool WebViewNavigationHandler::TryExecuteAction() {
  if (!_navigation.IsWebViewReady()) return false;
  _viewManager.OpenView(views::ViewDefinitions::WebViewNavigationCloseView);
  _navigation.ShowEmbeddedWeb();
  return true;
}

}  // namespace qs::utils
