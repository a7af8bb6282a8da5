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

// What the main backend tells at the start of the client and whenever a feature asks for news. Each part of an answer
// reaches the features through the data router before the call ends.
class IMeridialService {
 public:
  using Payload = OrderedMap<std::string, std::string>;

  virtual ~IMeridialService() = default;

  // The game clock, which every start sets.
  virtual utils::ITime& ServerTime() = 0;

  // Installs the client where that is due, and fetches all that it starts with. Without a client name the platform's
  // counts. Throws VersionRequiredException when the player must update first.
  virtual Task<std::shared_ptr<api::init::IInitData>> Init(std::string host, std::string version, std::string client,
                                                           Payload payload = {},
                                                           CancellationToken cancellation = {}) = 0;
  virtual Task<std::shared_ptr<api::init::IGameUpdate>> GameUpdateCall(api::init::GameUpdateRequest request,
                                                                       CancellationToken cancellation = {}) = 0;
  // The next Init then installs anew, as it does after ResetApiToken.
  virtual Task<> DeactivatePlatformAccount(CancellationToken cancellation = {}) = 0;
  virtual void ResetApiToken() = 0;
};

}  // namespace qs::network
