/*
 * Fetches the uncollected rewards and then lets the orb wallet bring its displayed balance up to
 * date. The command is bound as transient, and only where both the rewards model and the orb
 * wallet are bound.
 */
#include "client/features/rewards/refresh_uncollected_rewards_and_orb_balance_command.h"

#include "base/promise_utils.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/rewards/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::rewards {
namespace {

class RefreshUncollectedRewardsAndOrbBalanceCommand final : public Object,
                                                            public IRefreshUncollectedRewardsAndOrbBalanceCommand {
 public:
  // The returned promise wraps the result of Then, so it covers the wallet step and not just the
  // fetch.
  std::shared_ptr<IPromise<>> Execute() override {
    // Captures the wallet, not `this`: the owner may destroy the command at once.
    return Wrap(_rewards.GetUncollectedRewards()->Then([&orbs = _orbs] {
      // Synchronizing is allowed first and then requested, both after the fetch, so the display
      // does not run ahead of the rewards.
      orbs.SetCanSynchronizeDisplayBalance(true);
      orbs.SynchronizeDisplayBalance();
    }));
  }

 private:
  IUncollectedRewardsModel& _rewards = Inject<IUncollectedRewardsModel>();
  wallet::IUncollectedOrbWalletModel& _orbs = Inject<wallet::IUncollectedOrbWalletModel>();
};

const CompositionStep kRefreshUncollectedRewardsAndOrbBalanceCommandStep(
    "RefreshUncollectedRewardsAndOrbBalanceCommand",
    BindWhereBound<
        BindTransient<IRefreshUncollectedRewardsAndOrbBalanceCommand, RefreshUncollectedRewardsAndOrbBalanceCommand>,
        IUncollectedRewardsModel, wallet::IUncollectedOrbWalletModel>);

}  // namespace
}  // namespace qs::rewards
