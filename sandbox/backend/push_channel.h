#pragma once

#include <mutex>
#include <string>

#include "base/json.h"

namespace qs {
class PushClient;
class PushScript;
}  // namespace qs

namespace qs::sandbox {

// The server side of the push channel: handshake, subscriptions, pings and publishing. Thread-safe.
class PushChannel {
 public:
  explicit PushChannel(PushScript& server);

  bool IsPlayerListening() const;
  // Sends the event on the player's channel. It is lost if no client has subscribed to that channel.
  void Publish(const Json& event);
  // Drops the next client's connection as soon as it has subscribed.
  void DropNextClient();
  // Sends a ping when one is due.
  void Step(float seconds);

 private:
  void Hear(PushClient& client, const std::string& text);
  void OnPlayerSubscribed(PushClient& client);

  PushScript& _server;
  mutable std::mutex _lock;
  const PushClient* _listener = nullptr;  // only for comparison: the client may be destroyed
  bool _dropsNextClient = false;
  float _sincePing = 0;
};

}  // namespace qs::sandbox
