#pragma once

#include <unordered_map>

#include "client/core/network/push/web_socket_data_listener.h"

namespace qs::network::push {

// Delivers push messages to its own subscribers.
class WebSocketDataPublisher final : public IWebSocketDataPublisher {
 public:
  using IWebSocketDataListener::MapDataEvent;

  // If the event is already mapped, the first mapping is kept.
  void MapDataEvent(std::string eventName, const EventData& data) override;
  void Publish(const std::string& eventName, const Json& payload) override;

 private:
  std::shared_ptr<IDataSubscription> GetSubscription(const DataType& type) override;

  std::unordered_map<std::string, EventData> _eventMapper;
  std::unordered_map<TypeKey, std::shared_ptr<IDataSubscription>> _subscriptions;
};

}  // namespace qs::network::push
