#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "base/json.h"

namespace qs {
class PushClient;
class PushScript;
}  // namespace qs

namespace qs::sandbox {

// The backend's end of the push channel: it shakes hands, takes subscriptions, pings and publishes. On any thread.
class PushChannel {
 public:
  explicit PushChannel(PushScript& server);

  // To the player. While he does not listen, it waits for him.
  void Publish(const Json& event);
  // The next client loses its connection once it has subscribed.
  void DropNextClient();
  // So many seconds have passed.
  void Step(float seconds);

 private:
  void Hear(PushClient& client, const std::string& text);
  void OnPlayerSubscribed(PushClient& client);
  bool IsPlayerListening() const;

  PushScript& _server;
  std::mutex _lock;
  const PushClient* _listener = nullptr;  // only compared: it may be gone
  std::vector<std::string> _waiting;
  bool _dropsNextClient = false;
  float _sincePing = 0;
};

}  // namespace qs::sandbox
