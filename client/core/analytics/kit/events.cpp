/*
 * Passes an in-game event through the enrichers one after another and then gives the resulting
 * payload to the targets. An enricher sees what the earlier ones added, so their order matters.
 * The targets report back through promises, whose results end up in the log and don't reach the
 * sender of the event.
 */
#include "client/core/analytics/kit/events.h"

#include <algorithm>

#include "base/log/kit_log.h"

namespace qs::kit {
namespace {

using Enrichers = std::vector<std::shared_ptr<IEventEnricher>>;
using Targets = std::vector<std::shared_ptr<IEventTarget>>;

void Send(JsonObject payload, const EventChannel& channel, const Enrichers& enrichers, const Targets& targets) {
  for (const auto& each : enrichers) {
    if (auto enriched = each->Enrich(payload, channel)) {
      payload = std::move(*enriched);
    } else {
      Log::Warn("Bypassing event enricher {0} due to producing a null payload", each->Type().Name());
    }
  }
  for (const auto& each : targets) {
    // Captures copies, because the promise may settle after Send has returned and its references
    // are gone.
    const auto log = [channelName = channel.value_or("<null>"), target = each->Type().Name()] {
      Log::Debug("Successfully sent event with channel {0} to target {1}", channelName, target);
    };
    const auto logFailure = [channelName = channel.value_or("<null>"),
                             target = each->Type().Name()](const std::exception_ptr& failure) {
      Log::Warn("Failed to send event with channel {0} to target {1} with exception {2}", channelName, target, failure);
    };
    each->SendEvent(payload, channel)->Then(log)->Fail(logFailure);
  }
}

}  // namespace

void EventsPublisher::AddInGameEventEnricher(std::shared_ptr<IEventEnricher> enricher) {
  // Compares pointers, so two separate instances of one enricher class both stay.
  if (std::ranges::find(_inGameEventEnrichers, enricher) != _inGameEventEnrichers.end()) return;
  _inGameEventEnrichers.push_back(std::move(enricher));
}

void EventsPublisher::SendInGameEvent(JsonObject eventPayload) const {
  // Without a target the enrichers don't run either.
  if (_inGameTargets.empty()) return Log::Info("No in-game event targets configured");
  // Copy the lists, because an enricher or a target may add more of them during the call.
  Send(std::move(eventPayload), {}, Enrichers(_inGameEventEnrichers), Targets(_inGameTargets));
}

EventsPublisher& Events::Publisher() {
  static EventsPublisher publisher;
  return publisher;
}

}  // namespace qs::kit
