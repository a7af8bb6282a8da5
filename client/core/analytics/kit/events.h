#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/json.h"
#include "base/promise.h"

// In-game events of the device kits: what ads and the like have to tell inside the process. Whoever wants to hear of
// them adds a target.
namespace qs::kit {

using EventChannel = std::optional<std::string>;

class IEventEnricher : public Object {
 public:
  // The event with more in it; nothing, and the event stays as it was.
  virtual std::optional<JsonObject> Enrich(const JsonObject& eventPayload, const EventChannel& channel) = 0;
};

class IEventTarget : public Object {
 public:
  virtual std::shared_ptr<IPromise<>> SendEvent(const JsonObject& eventPayload, const EventChannel& channel) = 0;
};

class EventsPublisher final {
 public:
  void AddInGameTarget(std::shared_ptr<IEventTarget> target) { _inGameTargets.push_back(std::move(target)); }
  // They work in the order in which they came, each once.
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
