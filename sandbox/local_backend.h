#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/testing/net/loopback_server.h"
#include "sandbox/backend/backend.h"

namespace qs::sandbox {

struct Options;

// The stand-in backend on a port of this machine; 0 is any that is free.
class LocalBackend {
 public:
  LocalBackend(const Options& options, std::uint16_t port);
  ~LocalBackend();

  std::string Url() const { return _server->Url(); }

  // So many seconds have passed. Tells what was asked meanwhile, a line a request, without the player's token.
  std::vector<std::string> Step(float seconds);

 private:
  std::optional<Backend> _backend;
  const std::unique_ptr<LoopbackServer> _server;  // ends first, since its thread calls the backend
};

}  // namespace qs::sandbox
