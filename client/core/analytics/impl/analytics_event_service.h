/*
 * Holds the state that decides what happens to an event: the current location, the queue and the
 * switch from queueing to posting. Events read the location when they are sent, so SetLocation
 * affects only later ones. The event factory supplies the defaults for the overloads that take an
 * action type, and the REST client base supplies the request and the token.
 */
#pragma once

#include <string>
#include <vector>

#include "api/runtime/rest_client.h"
#include "client/core/analytics/analytics_event_service.h"

namespace qs::utils {
class ITime;
}

namespace qs::analytics {

class IAnalyticsEventFactory;

class AnalyticsEventService final : public api::RestClient, public IAnalyticsEventService {
 public:
  const std::string& Location() const override { return _location; }
  void SetLocation(std::string location) override { _location = std::move(location); }

  void Initialise() override;

  Task<> SendAnalyticsEvent(EventData event, CancellationToken cancellation) override;
  Task<> SendAnalyticsEvent(std::string actionType, EventData::Text itemType, EventData::Text itemId,
                            CancellationToken cancellation) override;
  Task<> SendAnalyticsEvent(std::string actionType, EventData::Text itemType, EventData::Text itemId,
                            EventData::Text argumentType, std::optional<int> argumentChange,
                            std::optional<int> argumentNewValue, CancellationToken cancellation) override;

  Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, std::string name,
                           CancellationToken cancellation) override;

 private:
  Task<> Post(EventData event, CancellationToken cancellation);
  // Takes its arguments by value, because a coroutine can outlive the caller's variables.
  Task<> Post(std::string path, api::NameValues fields, CancellationToken cancellation);
  Task<> Flush(std::vector<EventData> events);

  IAnalyticsEventFactory& _eventFactory = Inject<IAnalyticsEventFactory>();
  utils::ITime& _time = Inject<utils::ITime>();
  std::string _location;
  // Filled only while _isInitialised is false; the events in it are already stamped.
  std::vector<EventData> _queue;
  // Goes from false to true once and never back.
  bool _isInitialised = false;
};

}  // namespace qs::analytics
