#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::marketing {

class IDeepLinkRedirectModel;

// Follows a pending link when no popup is in its way. It is not a link's target: those are IDeepLinkRedirectHandler.
class DeepLinkRedirectHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IDeepLinkRedirectModel& _deepLinks = Inject<IDeepLinkRedirectModel>();
};

}  // namespace qs::marketing
