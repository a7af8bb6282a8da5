/*
 * Stands in for the event service in tests: it stores events and payloads in the order of the
 * calls and returns tasks that have already ended. Argument type, numbers, payload name and
 * cancellation tokens are dropped, so a test can't check them.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "base/object.h"
#include "client/analytics/analytics_event_service.h"

namespace qs::analytics {

// Keeps what is sent.
class RecordingAnalytics final : public Object, public IAnalyticsEventService {
 public:
  struct Event {
    std::string ActionType;
    std::string ItemType;
    std::string ItemId;
  };

  std::vector<Event> Events;
  std::vector<OrderedMap<std::string, std::string>> Payloads;
  // With 2, the next two payloads fail and the third succeeds.
  int FailingPayloads = 0;  // so many of the next ones

  const std::string& Location() const override { return _location; }
  void SetLocation(std::string location) override { _location = std::move(location); }
  Task<> SendAnalyticsEvent(std::string actionType, std::string itemType, std::string itemId, std::string,
                            std::optional<int>, std::optional<int>, CancellationToken) override {
    Events.push_back({std::move(actionType), std::move(itemType), std::move(itemId)});
    return Task<>::FromResult();
  }
  Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, std::string, CancellationToken) override {
    Payloads.push_back(std::move(payload));
    // The payload is already recorded when its call fails. The counter keeps falling below zero,
    // so set it anew and don't add to it.
    if (FailingPayloads-- > 0) return Task<>::FromFailure(std::make_exception_ptr(Exception("offline")));
    return Task<>::FromResult();
  }

 private:
  std::string _location;
};

}  // namespace qs::analytics
