/*
 * Declares the service that fetches the list of live-ops events, times their ends and holds the
 * push channel. Initialise supplies the token and the account's id that a refresh sends. The list,
 * the waits and the socket belong to that player, and Stop drops them together, while the
 * publisher stays for the service's lifetime.
 */
#pragma once

#include <exception>
#include <map>
#include <optional>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/time.h"
#include "client/features/liveops/live_ops_service.h"

namespace qs {
class IDevice;
}
namespace qs::analytics {
class IAnalyticsEventService;
}
namespace qs::api::liveops {
class ICurrentEventApi;
}
namespace qs::app {
class ICatchUp;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::network::push {
class BaseWebsocketDataPublisher;
class IWebSocketClient;
class IWebSocketClientFactory;
}  // namespace qs::network::push

namespace qs::liveops {

class LiveOpsService final : public Object, public ILiveOpsService {
 public:
  // Ties three things together: pushed messages are mapped to this route, a reconnected socket
  // asks the catch-up for it, and the installer connects it with the model's Refresh.
  static constexpr const char* kRoute = "/events/current";

  LiveOpsService();
  ~LiveOpsService() override;

  // Null before the first list, after Stop and after an answer without events.
  std::shared_ptr<api::liveops::IEvent> ActiveEvents() const override;
  Task<> RefreshEventsProgress(std::vector<std::string> tags) override;
  void Initialise(std::string apiToken, std::string gameAccountId) override;
  void Stop() override;

 private:
  // Belongs to one running AnnounceEnd. The date tells whether a new list may keep that wait, and
  // the source ends it if not.
  struct EndWait {
    DateTime EndDate;
    CancellationSource Cancellation = {};
  };

  void OnFetched(std::shared_ptr<api::liveops::ICurrentEvent> answer);
  void OnFetchFailed(const std::exception_ptr& failure);

  void FollowEnds(const api::liveops::IEvent& events);
  Task<> AnnounceEnd(int eventId, TimeSpan left, CancellationToken cancellation);
  void StopFollowingEnds();
  void CheckHasActiveEvents();

  void ConnectWebSocket(const api::liveops::IPushSettings& channel);
  void DisconnectWebSocket();
  void CloseWebSocket();
  void OnConnecting() { TrackChannel("liveops_ws_connecting", ""); }
  void OnConnected();
  void OnDisconnected();
  void OnSubscribed(const std::string& channel);
  void OnUnSubscribed(const std::string& channel);

  void TrackChannel(std::string actionType, std::string clientId);
  // Tries until it succeeds. `isSent` prevents a second event.
  Task<> SendOnce(std::string actionType, bool& isSent);

  api::liveops::ICurrentEventApi& _api = Inject<api::liveops::ICurrentEventApi>();
  analytics::IAnalyticsEventService& _analytics = Inject<analytics::IAnalyticsEventService>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::IServerTimeProvider& _time = Inject<app::IServerTimeProvider>();
  IDevice& _device = Inject<IDevice>();
  network::push::IWebSocketClientFactory& _webSockets = Inject<network::push::IWebSocketClientFactory>();
  // Handed to each socket client, so that the mappings made in the constructor outlast a change of
  // player.
  const std::shared_ptr<network::push::BaseWebsocketDataPublisher> _publisher;

  std::string _apiToken;
  std::string _gameAccountId;
  std::shared_ptr<api::liveops::ICurrentEvent> _currentEvent;
  std::map<int, EndWait> _endWaits;      // by the event's id
  std::optional<bool> _hasActiveEvents;  // absent before the first answer

  std::shared_ptr<network::push::IWebSocketClient> _webSocket;  // null until the player's first channel is known
  Task<> _connecting = Task<>::FromResult();                    // the attempt that followed the last list
  // Stop doesn't clear these two flags, so each of the events is sent once per service and not
  // once per player.
  bool _isCompletionSent = false;
  bool _isFailureSent = false;
};

}  // namespace qs::liveops
