/*
 * Keeps a map from push event name to its event data and turns an incoming payload into typed data
 * for the data router. Publish ignores names that were not mapped before.
 */
#include "client/core/network/push/base_websocket_data_publisher.h"

#include "client/core/network/missed_responses.h"

namespace qs::network::push {

void BaseWebsocketDataPublisher::MapDataEvent(std::string eventName, const EventData& data) {
  const auto [entry, isNew] = _eventMap.try_emplace(std::move(eventName), data);
  if (!isNew) throw ArgumentException("The push event \"" + entry->first + "\" is mapped already.");
}

void BaseWebsocketDataPublisher::Publish(const std::string& eventName, const Json& payload) {
  const auto found = _eventMap.find(eventName);
  if (found == _eventMap.end()) return;
  const EventData event = found->second;  // copied: a handler may map more events
  // Outdating comes before reading, so it takes effect even when Read yields nothing to publish.
  _responses.Outdate(event.Outdates);
  if (const auto data = event.Read(payload)) GetSubscription(event.Type)->Publish(data);
}

std::shared_ptr<IDataSubscription> BaseWebsocketDataPublisher::GetSubscription(const DataType& type) {
  return type.MakeRouted(_dataRouterService);
}

}  // namespace qs::network::push
