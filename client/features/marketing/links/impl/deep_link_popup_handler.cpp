/*
 * Follows the pending deep link, if it can be followed now, and tells whether it did.
 */
#include "client/features/marketing/links/impl/deep_link_popup_handler.h"

#include "client/features/marketing/deep_link_redirect_model.h"

namespace qs::marketing {

bool DeepLinkPopupHandler::TryExecuteAction() {
  if (!_deepLinks.CanRedirect()) return false;
  _deepLinks.TriggerRedirect();
  return true;
}

}  // namespace qs::marketing
