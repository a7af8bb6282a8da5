/*
 * Posts events to the backend's log and holds them back until Initialise. The SendAnalyticsEvent
 * overloads end in the one that takes an EventData, which stamps the event and then queues or
 * posts it. Initialise hands the queue to Flush, which posts one event after another. Events and
 * the mobile payload share the last Post, which builds the form request, adds the token and waits
 * for the response.
 */
#include "client/core/analytics/impl/analytics_event_service.h"

#include "api/runtime/header_names.h"
#include "api/runtime/params_converter.h"
#include "base/format.h"
#include "client/core/analytics/analytics_event_factory.h"
#include "client/core/utils/timing/time.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::analytics {

void AnalyticsEventService::Initialise() {
  if (_isInitialised) return;
  // Set before the queue is flushed, so new events are posted directly and may reach the backend
  // before older queued ones. Their timestamps still give the order.
  _isInitialised = true;
  // The exchange moves the events into the coroutine, which owns them from then on, and leaves the
  // queue empty.
  Spawn(Flush(std::exchange(_queue, {})));
}

Task<> AnalyticsEventService::Flush(std::vector<EventData> events) {
  for (EventData& each : events) {
    // The result is left unobserved, so a failure is reported and the next event is still sent.
    co_await Post(std::move(each), {}).Ended();
  }
}

Task<> AnalyticsEventService::SendAnalyticsEvent(EventData event, CancellationToken cancellation) {
  // Stamped here and not in Post, so a queued event keeps the time and place at which it happened.
  event.Timestamp = _time.Now();
  if (event.Location.value_or("").empty())
    event.Location = _location.empty() ? std::nullopt : EventData::Text(_location);
  if (_isInitialised) return Post(std::move(event), std::move(cancellation));

  Platform::Get<IEngineLog>().Info(
      Format("Trying to send event before initialisation, adding to the queue: {0}", event.ToString()));
  // The cancellation token isn't queued, so an event that had to wait can no longer be cancelled
  // by its caller.
  _queue.push_back(std::move(event));
  return Task<>::FromResult();
}

Task<> AnalyticsEventService::SendAnalyticsEvent(std::string actionType, EventData::Text itemType,
                                                 EventData::Text itemId, CancellationToken cancellation) {
  return SendAnalyticsEvent(_eventFactory.Create(std::move(actionType), std::move(itemType), std::move(itemId)),
                            std::move(cancellation));
}

Task<> AnalyticsEventService::SendAnalyticsEvent(std::string actionType, EventData::Text itemType,
                                                 EventData::Text itemId, EventData::Text argumentType,
                                                 std::optional<int> argumentChange, std::optional<int> argumentNewValue,
                                                 CancellationToken cancellation) {
  EventData event = _eventFactory.Create(std::move(actionType), std::move(itemType), std::move(itemId));
  // Assigned even when absent, unlike the numbers. With type "level", change 2 and no new value,
  // the event carries "level", 2 and the coin balance from the factory.
  event.ArgumentType = std::move(argumentType);
  if (argumentChange) event.ArgumentChange = *argumentChange;
  if (argumentNewValue) event.ArgumentNewValue = *argumentNewValue;
  return SendAnalyticsEvent(std::move(event), std::move(cancellation));
}

// Not queued before Initialise, unlike events, so the backend's address must be known by then.
Task<> AnalyticsEventService::SendMobilePayload(OrderedMap<std::string, std::string> payload, std::string name,
                                                CancellationToken cancellation) {
  payload.insert({"utcOffset", std::to_string(_time.GetUtcOffset().Hours())});  // keeps the caller's value, if any
  const auto fields =
      api::ParamsConverter::ToString(name.empty() ? "payload" : name, payload, api::SerialiseStyle::DeepObject, true);
  return Post("/mobile_payload", fields, std::move(cancellation));
}

Task<> AnalyticsEventService::Post(EventData event, CancellationToken cancellation) {
  // The event travels as JSON text inside a single form field.
  return Post("/events/log", {{"events", event.ToJson().ToString()}}, std::move(cancellation));
}

// A coroutine, so that any exception fails the task instead of being thrown to the caller.
Task<> AnalyticsEventService::Post(std::string path, api::NameValues fields, CancellationToken cancellation) {
  const auto request = NewRequest(api::HttpMethod::Post, std::move(path));
  request->AddHeader(api::HeaderNames::ContentType, "application/x-www-form-urlencoded");
  request->AddFormParameters(fields);
  // Called while posting, not while queueing, so an event needs no token at the time it is logged.
  AddApiToken(*request);
  co_await Client().Send(request, std::move(cancellation));
}

}  // namespace qs::analytics
