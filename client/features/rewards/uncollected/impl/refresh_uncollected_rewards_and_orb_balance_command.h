/*
 * Declares a command that fetches the uncollected rewards first and then lets the orb wallet show
 * its balance. The order matters: if the fetch fails, the step that updates the orb display does
 * not run.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"

namespace qs::wallet {
class IUncollectedOrbWalletModel;
}

namespace qs::rewards {

class IUncollectedRewardsModel;

class RefreshUncollectedRewardsAndOrbBalanceCommand final : public Object,
                                                            public IRefreshUncollectedRewardsAndOrbBalanceCommand {
 public:
  std::shared_ptr<IPromise<>> Execute() override;

 private:
  IUncollectedRewardsModel& _rewards = Inject<IUncollectedRewardsModel>();
  wallet::IUncollectedOrbWalletModel& _orbs = Inject<wallet::IUncollectedOrbWalletModel>();
};

}  // namespace qs::rewards
