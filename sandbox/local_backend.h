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

// The stand-in backend on a local port. Port 0 picks a free one.
class LocalBackend {
 public:
  LocalBackend(const Options& options, std::uint16_t port);
  ~LocalBackend();

  std::string Url() const { return _server->Url(); }

  // The player's balance.
  std::int64_t Coins() const { return _backend->CopyPlayer().Balance("coins"); }

  // Called by the ad network when a player has watched an ad.
  void RewardAd(const std::string& userId, const std::string& placement);
  // Called by the vendor of the age check.
  void JudgeAge(bool isAdult);

  // Advances the backend. Returns the requests since the last call, a line each, with the player's token masked.
  std::vector<std::string> Step(float seconds);

 private:
  std::optional<Backend> _backend;
  const std::unique_ptr<LoopbackServer> _server;  // destroyed first, because its thread calls the backend
};

}  // namespace qs::sandbox
