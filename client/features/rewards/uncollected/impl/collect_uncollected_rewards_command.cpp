/*
 * Chooses between collecting and only showing. If at least one reward is still uncollected, the
 * helper sends the requests and its result carries the packs; otherwise the counters are
 * synchronised here without a request and a payload is built from the packs. Both paths return
 * what the reveal command returns, or false when there is nothing to reveal.
 */
#include "client/features/rewards/uncollected/impl/collect_uncollected_rewards_command.h"

#include <utility>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"

namespace qs::rewards {

Task<bool> CollectUncollectedRewardsCommand::Execute(UncollectedRewardSeq rewards, Vector3 buttonPosition,
                                                     CancellationToken token) {
  rewards = rewards.ToVector();  // snapshot of the lazy sequence
  if (rewards.Any([](const auto& each) { return !each->Collected; })) {
    return Collect(rewards, buttonPosition, std::move(token));
  }
  return Task<bool>::FromResult(ShowCollected(rewards, buttonPosition));
}

Task<bool> CollectUncollectedRewardsCommand::Collect(UncollectedRewardSeq rewards, Vector3 buttonPosition,
                                                     CancellationToken token) {
  const auto result = co_await ToTask(
      _rewards.Collect(UncollectedRewardsUtilities::WithAllocatedItemsLast(rewards), buttonPosition, false));
  // The order of the checks matters: the payload is not given to the reveal once the token is
  // cancelled.
  co_return result.IsRewardPackPayloadAvailable() && !token.IsCancelled() && _reveal.Execute(result.Payload);
}

bool CollectUncollectedRewardsCommand::ShowCollected(const UncollectedRewardSeq& rewards, Vector3 buttonPosition) {
  const auto [others, packs] = UncollectedRewardsUtilities::SplitRewardPacks(
      rewards.Select([](const auto& each) { return each->Item; }).WhereNotNull());
  // Asks for whole balances, so no amounts are added a second time for rewards collected earlier.
  if (!others.empty()) _rewards.SynchroniseRewards(others, buttonPosition, true, false);
  return !packs.empty() && _reveal.Execute(std::make_shared<RewardPacksPayload>(packs));
}

}  // namespace qs::rewards
