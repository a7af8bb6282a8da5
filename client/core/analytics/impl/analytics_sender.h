/*
 * Lets the analytics models create default events and log them without waiting. It keeps no state
 * of its own: the factory builds the event, and the event service stamps it and then queues or
 * posts it.
 */
#pragma once

#include "base/container.h"
#include "client/core/analytics/analytics_event_factory.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/analytics/analytics_sender.h"

namespace qs::analytics {

class AnalyticsSender final : public Object, public IAnalyticsSender {
 public:
  EventData CreateDefaultEvent(std::string actionType) override {
    return _analyticsEventFactory.Create(std::move(actionType), {}, {});
  }
  // Only the request is left to run on its own: the service stamps the time and location before
  // Spawn gets the task.
  void LogEvent(EventData event) override { Spawn(_analyticsEventService.SendAnalyticsEvent(std::move(event))); }

 private:
  IAnalyticsEventService& _analyticsEventService = Inject<IAnalyticsEventService>();
  IAnalyticsEventFactory& _analyticsEventFactory = Inject<IAnalyticsEventFactory>();
};

}  // namespace qs::analytics
