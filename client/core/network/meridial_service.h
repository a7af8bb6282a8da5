#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "api/init/game_update_request.h"
#include "base/cancellation.h"
#include "base/ordered_map.h"
#include "base/task.h"

namespace qs::utils {
class ITime;
}

namespace qs::network {

// Fetches the main backend's data at startup and whenever a feature requests an update. Each part of a response is
// published on the data router before the task completes.
class IMeridialService {
 public:
  using Payload = OrderedMap<std::string, std::string>;

  virtual ~IMeridialService() = default;

  // The game clock, which every Init synchronises.
  virtual utils::ITime& ServerTime() = 0;

  // Registers the installation if needed, then fetches the startup data. An empty client name defaults to the
  // platform's. Throws VersionRequiredException when the player must update first.
  virtual Task<std::shared_ptr<api::init::IInitData>> Init(std::string host, std::string version, std::string client,
                                                           Payload payload = {},
                                                           CancellationToken cancellation = {}) = 0;
  virtual Task<std::shared_ptr<api::init::IGameUpdate>> GameUpdateCall(api::init::GameUpdateRequest request,
                                                                       CancellationToken cancellation = {}) = 0;
  // The next Init then registers a new installation, as it does after ResetApiToken.
  virtual Task<> DeactivatePlatformAccount(CancellationToken cancellation = {}) = 0;
  virtual void ResetApiToken() = 0;
};

}  // namespace qs::network
