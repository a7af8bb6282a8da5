#include "client/features/web/web_view_navigation_handler.h"

#include "client/features/marketing/web_view_service.h"
#include "client/features/web/web_view_navigation_service.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::utils {
namespace {

// The navigation service is always bound, but cannot be made without a web view.
const popups::HandlerSlot kWebViewNavigationHandlerSlot(
    "WebViewNavigationHandler", popups::MakeHandler<WebViewNavigationHandler, marketing::IWebViewService>);

}  // namespace

bool WebViewNavigationHandler::TryExecuteAction() {
  if (!_navigation.IsWebViewReady()) return false;
  _viewManager.OpenView(views::ViewDefinitions::WebViewNavigationCloseView);
  _navigation.ShowEmbeddedWeb();
  return true;
}

}  // namespace qs::utils
