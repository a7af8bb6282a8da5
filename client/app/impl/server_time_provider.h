/*
 * Passes on the backend service's clock.
 */
#pragma once

#include "base/container.h"
#include "client/app/model.h"
#include "client/app/server_time_provider.h"
#include "client/network/meridial_service.h"

namespace qs::app {

class ServerTimeProvider final : public Model, public IServerTimeProvider {
 public:
  // A const method can return a mutable clock, because constness does not reach through a
  // reference member.
  utils::ITime& Time() const override { return _meridialService.ServerTime(); }

 private:
  network::IMeridialService& _meridialService = Inject<network::IMeridialService>();
};

}  // namespace qs::app
