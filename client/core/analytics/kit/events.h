#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/json.h"
#include "base/promise.h"

// In-process events raised by the device kits, such as ads. To receive them, add a target.
namespace qs::kit {

using EventChannel = std::optional<std::string>;

class IEventEnricher : public Object {
 public:
  // Returns the enriched payload, or nullopt to leave the event unchanged.
  virtual std::optional<JsonObject> Enrich(const JsonObject& eventPayload, const EventChannel& channel) = 0;
};

class IEventTarget : public Object {
 public:
  virtual std::shared_ptr<IPromise<>> SendEvent(const JsonObject& eventPayload, const EventChannel& channel) = 0;
};

class EventsPublisher final {
 public:
  void AddInGameTarget(std::shared_ptr<IEventTarget> target) { _inGameTargets.push_back(std::move(target)); }
  // Enrichers run in the order in which they were added. Adding one twice has no effect.
  void AddInGameEventEnricher(std::shared_ptr<IEventEnricher> enricher);

  void SendInGameEvent(JsonObject eventPayload) const;

 private:
  std::vector<std::shared_ptr<IEventTarget>> _inGameTargets;
  std::vector<std::shared_ptr<IEventEnricher>> _inGameEventEnrichers;
};

//   kit::Events::SendInGameEvent({{"eventName", "rewarded_ads_initialised"}});
struct Events {
  static EventsPublisher& Publisher();
  static void SendInGameEvent(JsonObject eventPayload) { Publisher().SendInGameEvent(std::move(eventPayload)); }
};

}  // namespace qs::kit
