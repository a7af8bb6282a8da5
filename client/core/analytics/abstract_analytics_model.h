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

// The fields of one event that extend or override the default fields.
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

// Base class of the features' analytics models. A model has one method for each event that its feature sends to the
// backend's event log:
//
//   class CharmsAnalyticsModel final : public analytics::AbstractAnalyticsModel {
//    public:
//     void LogCharmsHubViewed(const std::string& location) { LogEventWithLocation("charms_hub_viewed", location); }
//   };
//
// Logging does not wait for the response and never throws to the caller.
class AbstractAnalyticsModel : public Model {
 public:
  using Interfaces = TypeList<>;

 protected:
  void LogEvent(std::string actionType, EventDetails details = {});
  // Logs the event with this location instead of the current one. An empty location logs the event without one.
  void LogEventWithLocation(std::string actionType, std::string location, EventDetails details = {});

 private:
  IAnalyticsSender& _analyticsSender = Inject<IAnalyticsSender>();
  IAnalyticsEventService& _analyticsEventService = Inject<IAnalyticsEventService>();
};

}  // namespace qs::analytics
