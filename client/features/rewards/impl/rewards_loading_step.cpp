/*
 * Adds a loading step that refreshes the uncollected rewards and the orb balance, provided that
 * the command is bound.
 */
#include "client/core/wiring/loading_order.h"
#include "client/features/rewards/refresh_uncollected_rewards_and_orb_balance_command.h"

namespace qs::rewards {
namespace {

using IRefresh = IRefreshUncollectedRewardsAndOrbBalanceCommand;

const preloader::LoadingStep kRewardsLoadingStepLoadingStep("RefreshUncollectedRewardsAndOrbBalanceCommand",
                                                            preloader::WithIfBound<IRefresh>([](IRefresh& command) {
                                                              // The returned promise is dropped, so this step does
                                                              // not wait for the rewards to arrive.
                                                              command.Execute();
                                                            }));

}  // namespace
}  // namespace qs::rewards
