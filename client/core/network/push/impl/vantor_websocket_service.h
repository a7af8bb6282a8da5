/*
 * Declares the push service, which hides the replaceable socket client behind a stable object.
 * Listeners attach to the service and so stay attached when Initialize swaps the client. Small
 * handlers turn the client's events into analytics records.
 */
#pragma once

#include <exception>
#include <optional>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/network/push/vantor_websocket_service.h"

namespace qs::analytics {
class IAnalyticsEventService;
}

namespace qs::network::push {

class IWebSocketClient;
class IWebSocketClientFactory;
class IWebSocketDataPublisher;

class VantorWebsocketService final : public Object, public IVantorWebsocketService {
 public:
  // Dispose explicitly, because a client that is waiting for a response keeps itself alive.
  ~VantorWebsocketService() override { Dispose(); }

  using Interfaces = TypeList<IVantorWebsocketService, IMessagingEventService, IDisposable>;

  void Initialize(std::shared_ptr<api::init::IWebSocketConfiguration> configuration) override;
  // Reads the client's level, or Debug while there is no client.
  push::LogLevel LogLevel() const override;
  void SetLogLevel(push::LogLevel level) override;
  void Connect() override;
  void Disconnect() override;
  bool IsConnected() const override;
  Task<> SubscribeToChannel(std::string channel, CancellationToken token) override;
  void Dispose() override;

 private:
  void OnStartConnecting() { Track("websocket_connecting"); }
  void OnConnected();
  void OnStartDisconnecting() { Track("websocket_stopping"); }
  void OnDisconnected();
  void OnSubscribed(const std::string& channel) { Track("websocket_channel_subscribed", channel); }
  void OnUnSubscribed(const std::string& channel) { Track("websocket_channel_unsubscribed", channel); }
  // The failure's message becomes the item id of the record, as the channel name does for
  // subscriptions.
  void OnInternalError(const std::exception_ptr& failure) { Track("websocket_exception", MessageOf(failure)); }
  void Track(std::string actionType, std::optional<std::string> itemId = {});

  // Shared because each new client receives the same publisher, so the event map outlives a
  // client.
  const std::shared_ptr<IWebSocketDataPublisher> _dataPublisher = InjectShared<IWebSocketDataPublisher>();
  analytics::IAnalyticsEventService& _analyticsEventService = Inject<analytics::IAnalyticsEventService>();
  IWebSocketClientFactory& _webSocketClientFactory = Inject<IWebSocketClientFactory>();
  // Null before Initialize and after Dispose. Connect and SubscribeToChannel throw then, while
  // Disconnect does nothing.
  std::shared_ptr<IWebSocketClient> _client;
  std::shared_ptr<api::init::IWebSocketConfiguration> _configuration;
  std::vector<std::string> _extraChannels;  // kept so that Connect subscribes them again after a Disconnect
  // True from Initialize until the client's first connection.
  bool _firstTimeConnected = true;
};

}  // namespace qs::network::push
