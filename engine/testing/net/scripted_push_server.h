#pragma once

#include <memory>
#include <vector>

#include "engine/net/socket_wire.h"
#include "engine/testing/net/push_script.h"
#include "engine/testing/net/script_clock.h"

namespace qs {

// Stands in for the push servers behind all websockets, without a network and on the test's own thread: what either
// side does reaches the other with the next frame at the latest.
class ScriptedPushServer final : public WireSocketFactory, public PushScript {
 public:
  ScriptedPushServer();
  ~ScriptedPushServer() override;

  void Poll() override;

 protected:
  std::unique_ptr<ISocketWire> Connect(const std::string& url, std::shared_ptr<WireNews> news) override;

 private:
  class Client;
  class Wire;

  ScriptClock _clock;
  std::vector<std::weak_ptr<Client>> _made;
};

}  // namespace qs
