#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "base/json.h"

namespace qs {
class PushClient;
class PushScript;
}  // namespace qs

namespace qs::sandbox {

// The server side of the push connection: handshake, subscriptions, pings and publishing. Thread-safe.
class PushChannel {
 public:
  static constexpr const char* kPlayer = "player";  // must match init.json

  explicit PushChannel(PushScript& server);

  bool IsHeard(const std::string& channel) const;
  // The event is lost if no client has subscribed to the channel.
  void Publish(const Json& event, const std::string& channel = kPlayer);
  // Drops the next client's connection as soon as it has subscribed.
  void DropNextClient();
  // Sends a ping when one is due.
  void Step(float seconds);

 private:
  void Hear(PushClient& client, const std::string& text);
  void OnSubscribed(PushClient& client, const std::string& channel);
  void OnUnsubscribed(const PushClient& client, const std::string& channel);

  PushScript& _server;
  mutable std::mutex _lock;
  std::map<std::string, std::vector<std::weak_ptr<PushClient>>> _listeners;
  bool _dropsNextClient = false;
  float _sincePing = 0;
};

}  // namespace qs::sandbox
