#pragma once

#include "client/core/network/push/base_websocket_data_publisher.h"

namespace qs::network::push {

class VantorWebsocketDataPublisher final : public BaseWebsocketDataPublisher {
 public:
  using Interfaces = TypeList<IWebSocketDataPublisher, IWebSocketDataListener>;

  VantorWebsocketDataPublisher();

  // Drops what arrives between a soft restart and the next init data, because the channel may belong to another game
  // account then. The start fetches everything anyway.
  void Publish(const std::string& eventName, const Json& payload) override {
    if (!_isRestarting) BaseWebsocketDataPublisher::Publish(eventName, payload);
  }

 private:
  bool _isRestarting = false;
};

}  // namespace qs::network::push
