#pragma once

#include <cstdint>
#include <string>

#include "base/collections/bindable_property.h"

namespace qs::liveops {

// The currency of an event. As in a wallet, the displayed amount follows the server's only when it is synchronised.
struct LiveOpsEventBalance {
  void SynchronizeDisplayAmount() {
    if (!Enabled) return;
    DeltaAmount = ServerAmount.Value() - DisplayAmount.Value();
    DisplayAmount.Set(ServerAmount.Value());
  }

  collections::MutableBindableProperty<std::int64_t> ServerAmount;
  collections::MutableBindableProperty<std::int64_t> DisplayAmount;
  bool Enabled = false;          // whether the event has a currency
  std::int64_t DeltaAmount = 0;  // what the last synchronisation added
};

struct LiveOpsActiveEvent {
  std::string InternalName;
  std::string EventButtonUrl;  // the picture of the event's button
  LiveOpsEventBalance Balance;
};

}  // namespace qs::liveops
