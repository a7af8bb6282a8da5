/*
 * Watches one connection at a time for silence. Start listens for messages and runs a loop that
 * wakes once per ping interval, and the loop closes the connection when the last message is too
 * old.
 */
#include "client/core/network/push/impl/web_socket_heart_beat.h"

#include "client/core/network/secret_mask.h"
#include "engine/net/web_socket.h"
#include "engine/waits.h"

namespace qs::network::push {

void WebSocketHeartBeat::Start(const std::shared_ptr<IWebSocketConnection>& connection, TimeSpan pingInterval) {
  // Detaches from the former connection and ends its loop, so that its messages can't refresh the
  // new connection's time.
  Stop();
  _webSocket = connection;
  // With a ping interval of 20 seconds the limit is 40, but it is only checked every 20 seconds,
  // so the close may come up to about 60 seconds after the last message.
  _timeoutThreshold = pingInterval + pingInterval;
  _lastMessageTime = DateTime::UtcNow();
  connection->OnMessage += {this, &WebSocketHeartBeat::OnMessage};
  Watch(pingInterval, TokenSourceUtils::Renew(_watch)).Ignore();
}

void WebSocketHeartBeat::Stop() {
  if (const auto connection = _webSocket.lock()) connection->OnMessage -= {this, &WebSocketHeartBeat::OnMessage};
  _webSocket.reset();
  TokenSourceUtils::Destroy(_watch);
}

Task<> WebSocketHeartBeat::Watch(TimeSpan pingInterval, CancellationToken stopped) {
  do co_await Delay(pingInterval, stopped);
  while (!IsSilent());
  // IsSilent is also true for a connection that no longer exists, and then there is nothing to
  // close.
  const auto connection = _webSocket.lock();
  if (!connection) co_return;
  _logger->Log(LogLevel::Info, "Closing socket at " + AddressForLog(connection->Url()));
  connection->Close();
}

bool WebSocketHeartBeat::IsSilent() const {
  const auto connection = _webSocket.lock();
  return !connection || !connection->IsAlive() || DateTime::UtcNow() - _lastMessageTime > _timeoutThreshold;
}

void WebSocketHeartBeat::OnMessage(const std::string&) { _lastMessageTime = DateTime::UtcNow(); }

}  // namespace qs::network::push
