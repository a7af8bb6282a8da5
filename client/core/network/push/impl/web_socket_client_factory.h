/*
 * Declares the factory for push clients, which holds the dependencies that its clients have in
 * common. What differs between clients is passed to Create.
 */
#pragma once

#include "base/container.h"
#include "client/core/network/push/web_socket_client.h"

namespace qs {
class IDevice;
class IWebSocketConnectionFactory;
}  // namespace qs

namespace qs::network::push {

class WebSocketClientFactory final : public Object, public IWebSocketClientFactory {
 public:
  std::shared_ptr<IWebSocketClient> Create() override;
  // A null delayTime or heartBeat selects the default. A null dataPublisher is not replaced, so
  // callers must pass one.
  std::shared_ptr<IWebSocketClient> Create(std::shared_ptr<IWebSocketDataPublisher> dataPublisher,
                                           std::shared_ptr<IReconnectDelayTime> delayTime,
                                           std::shared_ptr<IWebSocketHeartBeat> heartBeat) override;

 private:
  const std::shared_ptr<IWebSocketConnectionFactory> _connections = InjectShared<IWebSocketConnectionFactory>();
  const std::shared_ptr<IDevice> _device = InjectShared<IDevice>();
};

}  // namespace qs::network::push
