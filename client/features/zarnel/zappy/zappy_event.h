#pragma once

#include <string_view>

#include "client/features/liveops/live_ops_active_event.h"

namespace qs::zarnel {

// The live-ops event in which an orb can hold a coin zappy.
struct LiveOpsExtensions {
  static constexpr std::string_view ZappyEventName = "l38a_coinzappy";

  static bool IsZappyEvent(const liveops::LiveOpsActiveEvent& event) { return event.InternalName == ZappyEventName; }
};

}  // namespace qs::zarnel
