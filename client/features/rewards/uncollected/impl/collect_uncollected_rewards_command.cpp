#include "client/features/rewards/uncollected/impl/collect_uncollected_rewards_command.h"

#include <utility>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "base/promise_utils.h"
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
  auto collection =
      _rewards.Collect(UncollectedRewardsUtilities::WithAllocatedItemsLast(rewards), buttonPosition, false);
  // Keep the command alive: the caller may be destroyed before the rewards arrive.
  const auto isRevealing = std::make_shared<bool>(false);
  collection->Then([self = Self(this), isRevealing](const UncollectedRewardsCollectionResult& result) {
    *isRevealing = result.IsRewardPackPayloadAvailable() && self->_reveal.Execute(result.Payload);
  });
  const Task<> arrival = ToTask(Wrap(collection), std::move(token));
  collection = nullptr;  // if it never ends, it would keep this waiting call alive, and the other way round
  co_await arrival;
  co_return *isRevealing;
}

bool CollectUncollectedRewardsCommand::ShowCollected(const UncollectedRewardSeq& rewards, Vector3 buttonPosition) {
  const auto [others, packs] = UncollectedRewardsUtilities::SplitRewardPacks(
      rewards.Select([](const auto& each) { return each->Item; }).WhereNotNull());
  if (!others.empty()) _rewards.SynchroniseRewards(others, buttonPosition, true, false);
  return !packs.empty() && _reveal.Execute(std::make_shared<RewardPacksPayload>(packs));
}

}  // namespace qs::rewards
