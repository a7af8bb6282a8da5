#pragma once

#include <unordered_map>

#include "base/container.h"
#include "client/core/network/push/web_socket_data_listener.h"

namespace qs::network {
class IMissedResponses;
}

namespace qs::network::push {

// Publishes push messages into the data router, where the features pick them up by type. A push channel derives from it
// and maps its events:
//
//   InboxPublisher() { MapDataEvent<IInboxUpdatePush>("inbox_status_update"); }
class BaseWebsocketDataPublisher : public Object, public IWebSocketDataPublisher {
 public:
  using IWebSocketDataListener::MapDataEvent;

  // Throws ArgumentException for an event that is mapped already.
  void MapDataEvent(std::string eventName, const EventData& data) override;
  void Publish(const std::string& eventName, const Json& payload) override;

 private:
  std::shared_ptr<IDataSubscription> GetSubscription(const DataType& type) override;

  IDataRouterService& _dataRouterService = Inject<IDataRouterService>();
  IMissedResponses& _responses = Inject<IMissedResponses>();
  std::unordered_map<std::string, EventData> _eventMap;
};

}  // namespace qs::network::push
