#include "client/features/rewards/uncollected/impl/refresh_uncollected_rewards_and_orb_balance_command.h"

#include "base/promise_utils.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::rewards {

std::shared_ptr<IPromise<>> RefreshUncollectedRewardsAndOrbBalanceCommand::Execute() {
  // Captures the wallet, not `this`: the owner may destroy the command at once.
  return Wrap(_rewards.GetUncollectedRewards()->Then([&orbs = _orbs] {
    orbs.SetCanSynchronizeDisplayBalance(true);
    orbs.SynchronizeDisplayBalance();
  }));
}

}  // namespace qs::rewards
