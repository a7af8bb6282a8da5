#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::popups {

// For a handler that listens all its life, and whose popup is worth interrupting automatic play for.
class BaseHandler : public Object, public IHandler {
 public:
  void Enable() override { IsEnabled = true; }
  void Disable() override { IsEnabled = false; }

  bool IsEnabled = false;

 protected:
  void StopAutoSpin();
  // When its event comes. Popups are not allowed while a slot spins, so a later pass shows it once that has stopped.
  void ActOrStopAutoSpin();

  slots::IUnifiedPlayer& _slotPlayer = Inject<slots::IUnifiedPlayer>();
};

// For one that only listens.
class BaseNotExecutableHandler : public BaseHandler {
 public:
  bool TryExecuteAction() final { return false; }
};

}  // namespace qs::popups
