/*
 * Connects the reachability event to a refresh of the player's data. It keeps no state of its own:
 * the event says whether the network is there, the application model whether a refresh makes sense
 * yet, and the injected services do the work.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::missions {
class IMissionsModel;
}
namespace qs::network {
class IMeridialService;
class INetworkReachability;
}  // namespace qs::network
namespace qs::piggybank {
class IPiggyBankModel;
}

namespace qs::app {

class IApplicationModel;
class ICatchUp;

// Refreshes what the player sees when the backend can be reached again.
class NetworkReachabilityService final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  void OnReachabilityChanged(bool isReachable);
  // A coroutine of its own, so that showing the balances can wait for the response without holding
  // up the other refreshes.
  Task<> RefreshPlayer();

  network::INetworkReachability& _networkReachability = Inject<network::INetworkReachability>();
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  IApplicationModel& _application = Inject<IApplicationModel>();
  ICatchUp& _catchUp = Inject<ICatchUp>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  piggybank::IPiggyBankModel& _piggyBanks = Inject<piggybank::IPiggyBankModel>();
};

}  // namespace qs::app
