#pragma once

#include "base/event.h"
#include "base/object.h"

namespace qs::charms {

// Whether the popup that announces a charged charm is open. What the game shows of the charm waits for it to close.
class CharmChargingCompleteViewModel final : public Object {
 public:
  Event<> OnCharmChargingCompleteViewClosed;

  bool IsViewOpen() const { return _isViewOpen; }

  void NotifyCharmChargingCompleteViewOpen() { _isViewOpen = true; }
  void NotifyCharmChargingCompleteViewClosed() {
    _isViewOpen = false;
    OnCharmChargingCompleteViewClosed();
  }

 private:
  bool _isViewOpen = false;
};

}  // namespace qs::charms
