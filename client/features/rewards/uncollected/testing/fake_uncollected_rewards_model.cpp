/*
 * Supplies the fixed list that a fetch on the fake model brings: a coin reward and a reward pack
 * with coins inside.
 */
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"

#include "client/features/rewards/testing/fake_rewards.h"

namespace qs::rewards {

std::shared_ptr<IPromise<>> FakeUncollectedRewardsModel::GetUncollectedRewards() {
  const auto coins = std::make_shared<FakeCoinReward>(500, 1);
  const auto pack = std::make_shared<FakeRewardPack>(
      "reward_pack_purple", std::vector<std::shared_ptr<IReward>>{std::make_shared<FakeCoinReward>(1356, 2)});
  // The list is replaced before the promise is returned, so callers can read it at once. The two
  // sources differ, so a filter by source can single out either reward.
  _rewards = {
      std::make_shared<FakeUncollectedReward>(coins, 501, RewardSourceType::CollectableSet),
      std::make_shared<FakeUncollectedReward>(std::make_shared<FakeRewardPackReward>(pack, 1000), 502,
                                              RewardSourceType::PaymentsTransaction),
  };
  return FulfilledPromise();
}

}  // namespace qs::rewards
