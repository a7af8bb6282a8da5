/*
 * Routes a push event to its subscribers in two lookups: from the event name to its payload type,
 * then from the type to the subscription. Both must exist, so an unmapped event or one without a
 * subscription is dropped before its payload is read.
 */
#include "client/core/network/push/impl/web_socket_data_publisher.h"

namespace qs::network::push {

void WebSocketDataPublisher::MapDataEvent(std::string eventName, const EventData& data) {
  _eventMapper.try_emplace(std::move(eventName), data);
}

void WebSocketDataPublisher::Publish(const std::string& eventName, const Json& payload) {
  const auto event = _eventMapper.find(eventName);
  if (event == _eventMapper.end()) return;
  const auto found = _subscriptions.find(event->second.Type.Key);
  if (found == _subscriptions.end()) return;
  const auto subscription = found->second;  // copied: a handler may subscribe to more types
  subscription->Publish(event->second.Read(payload));
}

std::shared_ptr<IDataSubscription> WebSocketDataPublisher::GetSubscription(const DataType& type) {
  // The first request for a type creates its subscription, and later ones share it. Events mapped
  // to the same type therefore reach the same subscribers.
  auto& subscription = _subscriptions[type.Key];
  if (!subscription) subscription = type.MakeSubscription();
  return subscription;
}

}  // namespace qs::network::push
