#pragma once

#include "client/core/analytics/kit/events.h"

namespace qs::kit {

class EpochTimeEventEnricher final : public IEventEnricher {
 public:
  std::optional<JsonObject> Enrich(const JsonObject& eventPayload, const EventChannel& channel) override;
};

// Adds the time since the first instance was created, as "05", "01:05" or "01:02:05".
class TimeSinceLaunchEventEnricher final : public IEventEnricher {
 public:
  TimeSinceLaunchEventEnricher();
  std::optional<JsonObject> Enrich(const JsonObject& eventPayload, const EventChannel& channel) override;
};

}  // namespace qs::kit
