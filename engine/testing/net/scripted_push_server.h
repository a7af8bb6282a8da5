#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/net/socket_wire.h"
#include "engine/testing/net/push_script.h"

namespace qs {

// Stands in for the push servers behind all websockets, without a network and on the test's own thread: what either
// side does reaches the other with the next frame at the latest.
class ScriptedPushServer final : public WireSocketFactory, public PushScript {
 public:
  ScriptedPushServer();
  ~ScriptedPushServer() override;

  // The game time in seconds, by which a client gives up on a server that doesn't answer; unless it is set, each frame
  // counts as a sixtieth.
  std::function<double()> Clock;

  void Poll() override;

 protected:
  std::unique_ptr<ISocketWire> Connect(const std::string& url, std::shared_ptr<WireNews> news) override;

 private:
  class Client;
  class Wire;

  double Now() const { return Clock ? Clock() : static_cast<double>(_frames) / 60; }

  long _frames = 0;
  std::vector<std::weak_ptr<Client>> _made;
};

}  // namespace qs
