#pragma once

#include "client/core/monitoring/new_relic_events.h"

namespace qs::slots {

// Tells the monitoring whether a widget found the bet ladder at its start. The unified player always exists.
inline void RecordBetInitStatus(monitoring::INewRelicEvents& monitoring, bool hasBetConfiguration) {
  const std::string isMissing = hasBetConfiguration ? "False" : "True";
  monitoring.RecordEvent("BetInitStatus", {{"metadata_0", "Unified player is null: False"},
                                           {"metadata_1", "BetConfiguration is null: " + isMissing}});
}

}  // namespace qs::slots
