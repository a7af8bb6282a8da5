#pragma once

#include <set>
#include <string>
#include <utility>

#include "base/container.h"
#include "client/core/network/push/messaging_event_service.h"
#include "client/core/network/push/web_socket_data_listener.h"

namespace qs::jackpots {

// The part of the main push connection that jackpots need: extra channels and their events.
class WebSocketEventProvider final : public Object {
 public:
  template <class T>
  using Handler = network::push::IWebSocketDataListener::Handler<T>;

  bool IsConnected() const { return _messaging.IsConnected(); }
  Task<> SubscribeToChannel(std::string channel, CancellationToken token = {}) {
    return _messaging.SubscribeToChannel(std::move(channel), std::move(token));
  }

  template <class T>
  void Subscribe(std::string eventName, Handler<T> handler) {
    if (_mappedEvents.insert(eventName).second) _listener.MapDataEvent<T>(std::move(eventName));
    _listener.Subscribe<T>(std::move(handler));
  }
  // Unsubscribes the handler from all events that carry a T.
  template <class T>
  void UnSubscribe(const Handler<T>& handler) {
    _listener.Unsubscribe<T>(handler);
  }

 private:
  network::push::IMessagingEventService& _messaging = Inject<network::push::IMessagingEventService>();
  network::push::IWebSocketDataListener& _listener = Inject<network::push::IWebSocketDataListener>();
  std::set<std::string> _mappedEvents;  // the listener keeps a mapping after UnSubscribe, and refuses a second one
};

}  // namespace qs::jackpots
