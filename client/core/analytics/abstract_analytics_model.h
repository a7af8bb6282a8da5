#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "base/container.h"
#include "client/core/analytics/event_data.h"
#include "client/core/wiring/model.h"

namespace qs::analytics {

class IAnalyticsEventService;
class IAnalyticsSender;

// What one event says beyond, or in place of, what every event says.
struct EventDetails {
  EventData::Text ItemType;
  EventData::Text ItemId;
  EventData::Text ArgumentType;
  std::optional<std::int64_t> ArgumentChange;
  std::optional<std::int64_t> ArgumentNewValue;
  EventData::Text AdditionalData;
  EventData::Text Location;
  JsonObject CustomArguments;
};

// The base of the features' analytics models. Such a model is the feature's vocabulary for the backend's event log, one
// operation an event:
//
//   class CharmsAnalyticsModel final : public analytics::AbstractAnalyticsModel {
//    public:
//     void LogCharmsHubViewed(const std::string& location) { LogEventWithLocation("charms_hub_viewed", location); }
//   };
//
// Logging doesn't wait, and never fails its caller.
class AbstractAnalyticsModel : public Model {
 public:
  using Interfaces = TypeList<>;

 protected:
  void LogEvent(std::string actionType, EventDetails details = {});
  // As if the player were there. An empty location means that he is nowhere.
  void LogEventWithLocation(std::string actionType, std::string location, EventDetails details = {});

 private:
  IAnalyticsSender& _analyticsSender = Inject<IAnalyticsSender>();
  IAnalyticsEventService& _analyticsEventService = Inject<IAnalyticsEventService>();
};

}  // namespace qs::analytics
