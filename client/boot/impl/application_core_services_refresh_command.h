/*
 * Declares the command that refreshes the player's data from several services at once. Execute is
 * the one entry point, and RefreshPlayer is its branch for a player who is not in a slot.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/core/app/application_core_services_refresh_command.h"

namespace qs::bonuses {
class IBonusService;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::network {
class IMeridialService;
}
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
}
namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::app {

class ICatchUp;

class ApplicationCoreServicesRefreshCommand final : public Object, public IApplicationCoreServicesRefreshCommand {
 public:
  void Execute() override;

 private:
  Task<> RefreshPlayer();

  // These references are taken while the object is constructed, so the services must be bound
  // before anybody asks for the command, and must outlive it and its running tasks.
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  bonuses::IBonusService& _bonuses = Inject<bonuses::IBonusService>();
  slots::IUnifiedPlayer& _slotPlayer = Inject<slots::IUnifiedPlayer>();
  ICatchUp& _catchUp = Inject<ICatchUp>();
  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refreshRewards =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
};

}  // namespace qs::app
