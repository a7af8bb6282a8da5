#pragma once

#include "client/core/network/push/base_websocket_data_publisher.h"
#include "client/core/network/push/push_event.h"

namespace qs::network::push {

class VantorWebsocketDataPublisher final : public BaseWebsocketDataPublisher {
 public:
  using Interfaces = TypeList<IWebSocketDataPublisher, IWebSocketDataListener>;

  VantorWebsocketDataPublisher() { PushEvents::MapAll(*this); }
};

}  // namespace qs::network::push
