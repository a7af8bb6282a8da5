#pragma once

#include <unordered_map>

#include "client/core/network/push/web_socket_data_listener.h"

namespace qs::network::push {

// Gives push messages to the handlers that subscribed here.
class WebSocketDataPublisher final : public IWebSocketDataPublisher {
 public:
  using IWebSocketDataListener::MapDataEvent;

  // Of an event that is mapped already the first mapping stays.
  void MapDataEvent(std::string eventName, const EventData& data) override;
  void Publish(const std::string& eventName, const Json& payload) override;

 private:
  std::shared_ptr<IDataSubscription> GetSubscription(const DataType& type) override;

  std::unordered_map<std::string, EventData> _eventMapper;
  std::unordered_map<TypeKey, std::shared_ptr<IDataSubscription>> _subscriptions;
};

}  // namespace qs::network::push
