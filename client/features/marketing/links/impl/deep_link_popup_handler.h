#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::marketing {

class IDeepLinkRedirectModel;

// Takes the place of a popup: follows a pending link when it is the link's turn.
class DeepLinkPopupHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IDeepLinkRedirectModel& _deepLinks = Inject<IDeepLinkRedirectModel>();
};

}  // namespace qs::marketing
