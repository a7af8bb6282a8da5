/*
 * Fetches the player's live-ops events, follows their ends with timers and keeps a web socket open
 * for changes between two lists. A fetch ends in OnFetched or OnFetchFailed, which decide whether
 * the list, the waits and the socket stay. Pushed messages travel through the publisher and the
 * data router to the service's own events, where the model hears them. Initialise has to come
 * before a fetch, and Stop forgets the player, so that answers to his earlier requests are
 * ignored.
 */
#include "client/features/liveops/events/impl/live_ops_service.h"

#include <utility>

#include "api/liveops/client.h"
#include "base/log/log.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/network/data_router.h"
#include "client/core/network/push/base_websocket_data_publisher.h"
#include "client/core/network/push/web_socket_client.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/core/utils/timing/time.h"
#include "engine/device/device.h"
#include "engine/waits.h"

namespace qs::liveops {

using api::liveops::ILiveOpsEventProgressMessage;
using api::liveops::ILiveOpsEventUpdateMessage;

namespace {

constexpr int kNoCurrentEvent = 422;
const TimeSpan kPauseBeforeSendingAgain = TimeSpan::FromSeconds(5);

}  // namespace

LiveOpsService::LiveOpsService() : _publisher(Make<network::push::BaseWebsocketDataPublisher>()) {
  // The publisher turns the server's message names into typed messages, and the subscriptions
  // below hand those on to this service's listeners.
  _publisher->MapDataEvent<ILiveOpsEventProgressMessage>("liveops_event_progress", kRoute);
  _publisher->MapDataEvent<ILiveOpsEventUpdateMessage>("liveops_event_update", kRoute);
  auto& dataRouter = Inject<network::IDataRouterService>();
  dataRouter.Subscribe<ILiveOpsEventUpdateMessage>(
      {this, [this](const auto& message) { OnCurrentEventUpdate(message); }});
  dataRouter.Subscribe<ILiveOpsEventProgressMessage>(
      {this, [this](const auto& message) { OnCurrentEventProgress(message); }});
}

LiveOpsService::~LiveOpsService() { CloseWebSocket(); }

std::shared_ptr<api::liveops::IEvent> LiveOpsService::ActiveEvents() const {
  return _currentEvent ? _currentEvent->Events : nullptr;
}

void LiveOpsService::Initialise(std::string apiToken, std::string gameAccountId) {
  _apiToken = std::move(apiToken);
  _gameAccountId = std::move(gameAccountId);
}

// Clearing the account's id makes a request that is still under way fail the comparison in
// RefreshEventsProgress. With _hasActiveEvents absent again, the next player's first result is
// announced whatever it is.
void LiveOpsService::Stop() {
  _apiToken.clear();
  _gameAccountId.clear();
  _currentEvent = nullptr;
  StopFollowingEnds();
  _hasActiveEvents.reset();
  CloseWebSocket();
}

Task<> LiveOpsService::RefreshEventsProgress(std::vector<std::string> tags) {
  // The player may change during the wait. If 1001 has asked and 2002 is set when the answer
  // comes, the ids differ, and the answer or failure is dropped.
  const std::string account = _gameAccountId;
  try {
    auto answer = co_await _api.GetCurrentEvent(_apiToken, account, _device.Facts.ApplicationVersion, tags);
    if (account == _gameAccountId) OnFetched(std::move(answer));
  } catch (const OperationCancelledException&) {
    // A soft restart has ended the wait, and fetches the list again.
  } catch (...) {
    if (account == _gameAccountId) OnFetchFailed(std::current_exception());
  }
}

void LiveOpsService::OnFetched(std::shared_ptr<api::liveops::ICurrentEvent> answer) {
  // Thrown before _currentEvent is replaced, so that the last list holds. The caller catches it
  // and goes on with OnFetchFailed.
  if (answer->Events && !answer->Events->ActiveEvents) {
    throw InvalidOperationException("The answer has no list of active events.");
  }
  _currentEvent = answer;
  Spawn(SendOnce("liveops_init_completed", _isCompletionSent));
  // Listeners get the list before the waits are adjusted. FollowEnds has to run before
  // ConnectWebSocket, which refuses to connect unless _hasActiveEvents is true.
  if (answer->Events) {
    OnActiveEvent();
    FollowEnds(*answer->Events);
  } else {
    CheckHasActiveEvents();
  }
  if (answer->Events && answer->WsChannel) {
    ConnectWebSocket(*answer->WsChannel);
  } else {
    DisconnectWebSocket();
  }
}

// The last list holds until the server sends a new one, or says that there are no events.
void LiveOpsService::OnFetchFailed(const std::exception_ptr& failure) {
  Spawn(SendOnce("liveops_init_failed", _isFailureSent));
  // This refusal is an answer in itself, so the list, the waits and the connection go. After
  // another failure, such as a 500, all three stay.
  const auto* refusal = As<network::WebRequestProtocolException>(failure);
  if (refusal && refusal->ResponseCode == kNoCurrentEvent) {
    _currentEvent = nullptr;
    StopFollowingEnds();
    DisconnectWebSocket();
  }
  CheckHasActiveEvents();
}

// Keeps the waits whose event still ends at the same time.
void LiveOpsService::FollowEnds(const api::liveops::IEvent& events) {
  const DateTime now = _time.Time().Now();
  auto former = std::exchange(_endWaits, {});
  for (const auto& each : *events.ActiveEvents) {
    // There is no wait for an event without an end, for one whose end has passed, or for a second
    // one with the same id.
    if (!each->EndDate || *each->EndDate < now || _endWaits.contains(each->Id)) continue;
    const auto known = former.find(each->Id);
    // Moving the map node keeps its cancellation source, and with it the AnnounceEnd that is
    // already running. If an event's end moves from 15 to 30 seconds ahead, it gets a new wait
    // here and the old one is cancelled after the loop.
    if (known != former.end() && known->second.EndDate == *each->EndDate) {
      _endWaits.insert(former.extract(known));
    } else {
      const auto wait = _endWaits.emplace(each->Id, EndWait{*each->EndDate}).first;
      Spawn(AnnounceEnd(each->Id, *each->EndDate - now, wait->second.Cancellation.Token()));
    }
  }
  for (auto& [id, wait] : former) wait.Cancellation.Cancel();
  CheckHasActiveEvents();
}

// A cancelled wait must not get past the Delay: the erase goes by id, and could remove the wait
// that has taken its place.
Task<> LiveOpsService::AnnounceEnd(int eventId, TimeSpan left, CancellationToken cancellation) {
  co_await Delay(left, std::move(cancellation));
  _endWaits.erase(eventId);
  OnActiveEventEnded(eventId);
}

void LiveOpsService::StopFollowingEnds() {
  for (auto& [id, wait] : std::exchange(_endWaits, {})) wait.Cancellation.Cancel();
}

// Needs a list as well as a pending end, so events without an end date don't count. An absent
// former value equals neither result, so the first one is announced even if it is false.
void LiveOpsService::CheckHasActiveEvents() {
  const bool hasActiveEvents = ActiveEvents() && !_endWaits.empty();
  if (_hasActiveEvents == hasActiveEvents) return;
  _hasActiveEvents = hasActiveEvents;
  OnActiveEventChanged(hasActiveEvents);
}

// Prefers the secure address. The client is created once per player and then given each new
// address, so that the handlers are attached once and nothing is tracked twice.
void LiveOpsService::ConnectWebSocket(const api::liveops::IPushSettings& channel) {
  const std::string& url = channel.SecureUrl.empty() ? channel.Url : channel.SecureUrl;
  if (!_hasActiveEvents.value_or(false) || url.empty()) {
    return Log::Warn(this, "Websocket not initialised, something is wrong with websocketClient configuration");
  }
  if (!_webSocket) {
    _webSocket = _webSockets.Create(_publisher);
    _webSocket->Connected += {this, &LiveOpsService::OnConnected};
    _webSocket->StartConnecting += {this, &LiveOpsService::OnConnecting};
    _webSocket->Disconnected += {this, &LiveOpsService::OnDisconnected};
    _webSocket->Subscribed += {this, &LiveOpsService::OnSubscribed};
    _webSocket->UnSubscribed += {this, &LiveOpsService::OnUnSubscribed};
  }
  _webSocket->Initialise(url, {{channel.Channel}});
  _connecting = _webSocket->Connect();
  _connecting.Ignore();  // the client reports its failures, and tries again
}

// Keeps the client, so that a later list can connect it again.
void LiveOpsService::DisconnectWebSocket() {
  if (_webSocket) _webSocket->Disconnect().Ignore();
}

// Doesn't wait for the server, so that nothing more about this player arrives.
void LiveOpsService::CloseWebSocket() {
  if (const auto webSocket = std::exchange(_webSocket, nullptr)) webSocket->Dispose();
}

// If the client had to try again by itself, the server may have sent events since the last list.
void LiveOpsService::OnConnected() {
  TrackChannel("liveops_ws_connected", _webSocket->ClientId());
  // An attempt that is still under way belongs to a list that has just come. Without this test,
  // each connection would fetch a list and each list would connect again.
  if (_connecting.IsDone()) _catchUp.Fetch(kRoute);
}

void LiveOpsService::OnDisconnected() { TrackChannel("liveops_ws_disconnected", _webSocket->ClientId()); }
void LiveOpsService::OnSubscribed(const std::string&) { TrackChannel("liveops_ws_subscribed", _webSocket->ClientId()); }
void LiveOpsService::OnUnSubscribed(const std::string&) {
  TrackChannel("liveops_ws_unsubscribed", _webSocket->ClientId());
}

void LiveOpsService::TrackChannel(std::string actionType, std::string clientId) {
  _analytics.SendAnalyticsEvent(std::move(actionType), "session_id", std::move(clientId), std::nullopt).Ignore();
}

Task<> LiveOpsService::SendOnce(std::string actionType, bool& isSent) {
  // Set before the sending and not after it, so that a second call returns even while the first is
  // still trying.
  if (std::exchange(isSent, true)) co_return;
  // The pause is in the loop's step, so the first attempt goes out at once and each further one 5
  // seconds after a failure.
  for (;; co_await Delay(kPauseBeforeSendingAgain)) {
    const auto sending = _analytics.SendAnalyticsEvent(actionType, std::nullopt, std::nullopt, std::nullopt);
    sending.Ignore();
    co_await sending.Ended();
    if (!sending.IsFailed()) co_return;
  }
}

}  // namespace qs::liveops
