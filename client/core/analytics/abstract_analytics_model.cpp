/*
 * Turns one call of a feature's model into an event and hands it to the sender. LogEvent starts
 * from the sender's default event, writes the details that are present over it and adds the custom
 * arguments. LogEventWithLocation wraps LogEvent in a temporary change of the location that the
 * event service fills in.
 */
#include "client/core/analytics/abstract_analytics_model.h"

#include "base/scope_guard.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/analytics/analytics_sender.h"

namespace qs::analytics {
namespace {

template <class Member, class Value>
void Replace(Member& member, std::optional<Value>& value) {
  // An absent detail leaves the default, such as the argument type "balance"; a present one
  // replaces it, even with an empty text.
  if (value) member = std::move(*value);
}

}  // namespace

void AbstractAnalyticsModel::LogEvent(std::string actionType, EventDetails details) {
  EventData event = _analyticsSender.CreateDefaultEvent(std::move(actionType));
  Replace(event.ItemType, details.ItemType);
  Replace(event.ItemId, details.ItemId);
  Replace(event.ArgumentType, details.ArgumentType);
  Replace(event.ArgumentChange, details.ArgumentChange);
  Replace(event.ArgumentNewValue, details.ArgumentNewValue);
  Replace(event.AdditionalData, details.AdditionalData);
  Replace(event.Location, details.Location);
  for (const auto& [key, value] : details.CustomArguments) event.AddCustomArgument(key, value);
  _analyticsSender.LogEvent(std::move(event));
}

void AbstractAnalyticsModel::LogEventWithLocation(std::string actionType, std::string location, EventDetails details) {
  // The old location is saved before the change and put back when the scope ends. That is not too
  // early, because the service copies the location into the event before LogEvent returns.
  const ScopeGuard goBack(
      [this, previous = _analyticsEventService.Location()] { _analyticsEventService.SetLocation(previous); });
  _analyticsEventService.SetLocation(std::move(location));
  LogEvent(std::move(actionType), std::move(details));
}

}  // namespace qs::analytics
