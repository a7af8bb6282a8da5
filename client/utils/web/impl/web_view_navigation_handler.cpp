#include "client/utils/web/web_view_navigation_handler.h"

#include "client/popups/handler_slot.h"
#include "client/utils/web/web_view_navigation_service.h"
#include "client/views/quellstar_view_manager.h"
#include "client/views/view_definitions.h"

namespace qs::utils {
namespace {

const popups::HandlerSlot kSlot("WebViewNavigationHandler",
                                popups::MakeHandler<WebViewNavigationHandler, IWebViewNavigationService>);

}  // namespace

bool WebViewNavigationHandler::TryExecuteAction() {
  if (!_navigation.IsWebViewReady()) return false;
  _viewManager.OpenView(views::ViewDefinitions::WebViewNavigationCloseView);
  _navigation.ShowEmbeddedWeb();
  return true;
}

}  // namespace qs::utils
