#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::slots {

class IUnifiedPlayer;

// Base for a handler that listens for its whole lifetime, and whose popup is important enough to stop auto spin.
class BaseHandler : public Object, public popups::IHandler {
 public:
  void Enable() override { IsEnabled = true; }
  void Disable() override { IsEnabled = false; }

  bool IsEnabled = false;

 protected:
  void StopAutoSpin();
  // Call when the handler's event is raised. Popups are not allowed while a slot spins, so in that case this stops auto
  // spin and a later pass shows the popup.
  void ActOrStopAutoSpin();

  IUnifiedPlayer& _slotPlayer = Inject<IUnifiedPlayer>();
};

// Base for a handler that only listens.
class BaseNotExecutableHandler : public BaseHandler {
 public:
  bool TryExecuteAction() final { return false; }
};

}  // namespace qs::slots
