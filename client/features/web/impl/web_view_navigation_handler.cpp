/*
 * Shows a loaded page together with the view that closes it, and returns false while no page is
 * ready.
 */
#include "client/features/web/web_view_navigation_handler.h"

#include "client/features/web/web_view_navigation_service.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::utils {

bool WebViewNavigationHandler::TryExecuteAction() {
  if (!_navigation.IsWebViewReady()) return false;
  _viewManager.OpenView(views::ViewDefinitions::WebViewNavigationCloseView);
  // This clears the ready state, so a page is shown only once.
  _navigation.ShowEmbeddedWeb();
  return true;
}

}  // namespace qs::utils
