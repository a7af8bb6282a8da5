/*
 * Gives access to server time by passing on the clock of the network service; it holds no time of
 * its own.
 */
#pragma once

#include "base/container.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/network/meridial_service.h"
#include "client/core/wiring/model.h"

namespace qs::app {

class ServerTimeProvider final : public Model, public IServerTimeProvider {
 public:
  utils::ITime& Time() const override { return _meridialService.ServerTime(); }

 private:
  network::IMeridialService& _meridialService = Inject<network::IMeridialService>();
};

}  // namespace qs::app
