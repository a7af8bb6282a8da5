/*
 * Owns one socket client at a time and adds configuration, analytics and reconnect detection to
 * it. Initialize replaces the client and must come before Connect, which passes on the address and
 * channels. The client's events return here, are tracked, and for connecting and disconnecting are
 * raised again for the service's own listeners.
 */
#include "client/core/network/push/impl/vantor_websocket_service.h"

#include <algorithm>

#include "api/init/records.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/network/push/web_socket_client.h"

namespace qs::network::push {

void VantorWebsocketService::Initialize(std::shared_ptr<api::init::IWebSocketConfiguration> configuration) {
  // Disposing the connection from before a soft restart raises no event, so notify the listeners here.
  const bool wasConnected = IsConnected();
  // The state is read before this call, because IsConnected is false once the client is gone.
  Dispose();
  if (wasConnected) OnDisconnected();

  _configuration = std::move(configuration);
  _extraChannels.clear();
  // The first connection of the new client raises Connected without Reconnected.
  _firstTimeConnected = true;
  _client = _webSocketClientFactory.Create(_dataPublisher);
  _client->StartConnecting += {this, &VantorWebsocketService::OnStartConnecting};
  _client->Connected += {this, &VantorWebsocketService::OnConnected};
  _client->StartDisconnecting += {this, &VantorWebsocketService::OnStartDisconnecting};
  _client->Disconnected += {this, &VantorWebsocketService::OnDisconnected};
  _client->Subscribed += {this, &VantorWebsocketService::OnSubscribed};
  _client->UnSubscribed += {this, &VantorWebsocketService::OnUnSubscribed};
  _client->InternalError += {this, &VantorWebsocketService::OnInternalError};
}

void VantorWebsocketService::Dispose() {
  // The field is emptied before the client is disposed, so a repeated or nested call finds nothing
  // to do.
  if (const auto client = std::exchange(_client, nullptr)) client->Dispose();
}

void VantorWebsocketService::Connect() {
  if (!_client || !_configuration) throw InvalidOperationException("The push channel has no configuration.");
  // Extra channels are added without repeats: configured a and b with extras b, c, c give a, b, c.
  std::vector<std::string> channels{_configuration->Channel, _configuration->ClientChannel};
  for (const std::string& each : _extraChannels) {
    if (std::ranges::find(channels, each) == channels.end()) channels.push_back(each);
  }
  _client->Initialise(_configuration->Url, std::move(channels));
  _client->Connect().Ignore();  // the client reports its failures, and tries again
}

void VantorWebsocketService::Disconnect() {
  if (_client) _client->Disconnect().Ignore();
}

bool VantorWebsocketService::IsConnected() const { return _client && _client->IsConnected(); }

Task<> VantorWebsocketService::SubscribeToChannel(std::string channel, CancellationToken) {
  if (!_client) throw InvalidOperationException("The push channel is not initialised.");
  // The request starts before the channel is remembered, so a call that throws leaves no extra
  // channel behind. If the returned task fails later, the channel stays remembered and the next
  // Connect includes it.
  Task<> subscription = _client->SubscribeToChannel(channel);  // throws if not connected
  _extraChannels.push_back(std::move(channel));
  return subscription;
}

push::LogLevel VantorWebsocketService::LogLevel() const { return _client ? _client->LogLevel() : LogLevel::Debug; }

void VantorWebsocketService::SetLogLevel(push::LogLevel level) {
  if (_client) _client->SetLogLevel(level);
}

void VantorWebsocketService::OnConnected() {
  Track("websocket_connected");
  // The flag is cleared before listeners run. Later connections raise Connected first and
  // Reconnected after it.
  const bool isFirst = std::exchange(_firstTimeConnected, false);
  Connected();
  if (!isFirst) Reconnected();
}

void VantorWebsocketService::OnDisconnected() {
  Track("websocket_disconnected");
  Disconnected();
}

void VantorWebsocketService::Track(std::string actionType, std::optional<std::string> itemId) {
  // Spawned and not awaited, so analytics does not hold up the socket events.
  Spawn(_analyticsEventService.SendAnalyticsEvent(std::move(actionType), "websocket_status", std::move(itemId),
                                                  std::nullopt));
}

}  // namespace qs::network::push
