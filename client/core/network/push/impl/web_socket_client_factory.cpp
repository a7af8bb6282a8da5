/*
 * Assembles a push client from its parts: a data publisher, a reconnect strategy, a heart beat and
 * a logger. The overload without parameters makes a new publisher and hands it on, and the other
 * one fills in whatever was passed as null before it builds the client.
 */
#include "client/core/network/push/impl/web_socket_client_factory.h"

#include "client/core/network/push/impl/web_socket_client.h"
#include "client/core/network/push/impl/web_socket_data_publisher.h"
#include "client/core/network/push/impl/web_socket_heart_beat.h"
#include "client/core/network/push/reconnect_delay_time.h"

namespace qs::network::push {

std::shared_ptr<IWebSocketClient> WebSocketClientFactory::Create() {
  return Create(std::make_shared<WebSocketDataPublisher>(), nullptr, nullptr);
}

std::shared_ptr<IWebSocketClient> WebSocketClientFactory::Create(std::shared_ptr<IWebSocketDataPublisher> dataPublisher,
                                                                 std::shared_ptr<IReconnectDelayTime> delayTime,
                                                                 std::shared_ptr<IWebSocketHeartBeat> heartBeat) {
  // Five steps from 5 seconds: attempts 1 to 5 wait 5, 10, 20, 40 and 80 seconds, and later ones
  // stay at 80.
  if (!delayTime) delayTime = std::make_shared<ExponentialReconnectDelayTime>(5, 5);
  // One logger is shared by the client, the strategy and the default heart beat, so the client's
  // SetLogLevel changes the level for them too.
  const auto logger = std::make_shared<WebSocketLogger>();
  auto reconnectStrategy = Make<WebSocketReconnectStrategy>(std::move(delayTime), _device, logger);
  if (!heartBeat) heartBeat = Make<WebSocketHeartBeat>(logger);
  return Make<WebSocketClient>(_connections, std::move(dataPublisher), std::move(reconnectStrategy),
                               std::move(heartBeat), logger);
}

}  // namespace qs::network::push
