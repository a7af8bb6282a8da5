/*
 * Adds time fields to a copy of an event payload, leaving the caller's object as it was.
 */
#include "client/core/analytics/kit/event_enrichers.h"

#include "base/log/log_text.h"
#include "base/time.h"

namespace qs::kit {
namespace {

DateTime LaunchTime() {
  // Fixed on the first call and the same from then on.
  static const DateTime launch = DateTime::UtcNow();
  return launch;
}

JsonObject With(JsonObject payload, const char* key, Json value) {
  payload[key] = std::move(value);
  return payload;
}

}  // namespace

std::optional<JsonObject> EpochTimeEventEnricher::Enrich(const JsonObject& eventPayload, const EventChannel&) {
  return With(eventPayload, "epoch_seconds", DateTime::UtcNow().ToUnixSeconds());
}

// Starts the clock now; otherwise the first event would set the launch time and report about zero.
TimeSinceLaunchEventEnricher::TimeSinceLaunchEventEnricher() { LaunchTime(); }

std::optional<JsonObject> TimeSinceLaunchEventEnricher::Enrich(const JsonObject& eventPayload, const EventChannel&) {
  return With(eventPayload, "time_since_launch", CalculateElapsedTime(DateTime::UtcNow() - LaunchTime()));
}

}  // namespace qs::kit
