/*
 * Stands in for the analytics service and sender in tests by storing what it is given in public
 * lists. The overloads for single events all end in the one that takes an EventData, which fills
 * in the location and appends to the list. Mobile payloads have a list of their own and can be
 * made to fail. The tasks are already complete when they are returned, so a test can read the
 * lists straight after a call.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "base/object.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/analytics/analytics_sender.h"

namespace qs::analytics {

// Records the sent events. Bind it as both interfaces, and a feature's analytics model needs nothing else.
class RecordingAnalytics final : public Object, public IAnalyticsEventService, public IAnalyticsSender {
 public:
  std::vector<EventData> Events;
  std::vector<OrderedMap<std::string, std::string>> Payloads;
  int FailingPayloads = 0;  // how many of the next payloads fail

  const std::string& Location() const override { return _location; }
  void SetLocation(std::string location) override { _location = std::move(location); }
  void Initialise() override {}

  Task<> SendAnalyticsEvent(EventData event, CancellationToken) override {
    // A missing location and an empty one are treated alike, so a stored event has the current
    // location unless it brought its own.
    if (event.Location.value_or("").empty()) event.Location = _location;
    Events.push_back(std::move(event));
    return Task<>::FromResult();
  }
  Task<> SendAnalyticsEvent(std::string actionType, EventData::Text itemType, EventData::Text itemId,
                            CancellationToken) override {
    return SendAnalyticsEvent(
        {.ActionType = std::move(actionType), .ItemId = std::move(itemId), .ItemType = std::move(itemType)}, {});
  }
  Task<> SendAnalyticsEvent(std::string actionType, EventData::Text itemType, EventData::Text itemId,
                            EventData::Text argumentType, std::optional<int> argumentChange,
                            std::optional<int> argumentNewValue, CancellationToken) override {
    // Numbers that are not given are stored as 0, so the record does not tell them from a real
    // zero.
    return SendAnalyticsEvent({.ActionType = std::move(actionType),
                               .ItemId = std::move(itemId),
                               .ItemType = std::move(itemType),
                               .ArgumentType = std::move(argumentType),
                               .ArgumentChange = argumentChange.value_or(0),
                               .ArgumentNewValue = argumentNewValue.value_or(0)},
                              {});
  }
  Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, std::string, CancellationToken) override {
    // Stored before the outcome is decided, so failed attempts are in the list too.
    Payloads.push_back(std::move(payload));
    // With 2, the next two payloads fail and the third succeeds. The count keeps falling below
    // zero on success, so assign a number to it rather than adding to it.
    if (FailingPayloads-- > 0) return Task<>::FromFailure(std::make_exception_ptr(Exception("offline")));
    return Task<>::FromResult();
  }

  EventData CreateDefaultEvent(std::string actionType) override { return {.ActionType = std::move(actionType)}; }
  // The event is already stored when the call returns, so ignoring the task loses nothing.
  void LogEvent(EventData event) override { SendAnalyticsEvent(std::move(event), CancellationToken()).Ignore(); }

 private:
  std::string _location;
};

}  // namespace qs::analytics
