/*
 * Triggers the redirect when the model allows it; false means nothing happened and a pending link
 * still waits.
 */
#include "client/features/marketing/links/impl/deep_link_redirect_handler.h"

#include "client/features/marketing/deep_link_redirect_model.h"

namespace qs::marketing {

bool DeepLinkRedirectHandler::TryExecuteAction() {
  if (!_deepLinks.CanRedirect()) return false;
  _deepLinks.TriggerRedirect();
  return true;
}

}  // namespace qs::marketing
