#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"

#include <algorithm>

#include "base/log/log.h"
#include "base/promise_utils.h"
#include "client/features/rewards/testing/fake_rewards.h"

namespace qs::rewards {
namespace {

auto HasId(std::int64_t id) {
  return [id](const std::shared_ptr<IUncollectedReward>& reward) { return reward->UncollectedRewardId == id; };
}

}  // namespace

std::shared_ptr<IPromise<>> FakeUncollectedRewardsModel::GetUncollectedRewards() {
  const auto coins = std::make_shared<FakeCoinReward>(500, 1);
  const auto pack = std::make_shared<FakeRewardPack>(
      "reward_pack_purple", std::vector<std::shared_ptr<IReward>>{std::make_shared<FakeCoinReward>(1356, 2)});
  _rewards = {
      std::make_shared<FakeUncollectedReward>(coins, 501, RewardSourceType::CollectableSet),
      std::make_shared<FakeUncollectedReward>(std::make_shared<FakeRewardPackReward>(pack, 1000), 502,
                                              RewardSourceType::PaymentsTransaction),
  };
  return FulfilledPromise();
}

std::shared_ptr<IPromise<>> FakeUncollectedRewardsModel::CollectReward(std::shared_ptr<IUncollectedReward> reward) {
  return reward->UncollectedRewardId ? CollectReward(*reward->UncollectedRewardId) : FulfilledPromise();
}

std::shared_ptr<IPromise<>> FakeUncollectedRewardsModel::CollectReward(std::int64_t id) {
  Log::Debug(this, "COLLECTABLES: Removing collected reward.");
  if (std::ranges::count_if(_rewards, HasId(id)) > 1) {
    throw InvalidOperationException("Several uncollected rewards have the id " + std::to_string(id));
  }
  std::erase_if(_rewards, HasId(id));
  return FulfilledPromise();
}

std::shared_ptr<IPromise<>> FakeUncollectedRewardsModel::CollectRewards(Seq<std::int64_t> ids) {
  Log::Debug(this, "COLLECTABLES: Collecting rewards");
  const auto known = ids.Where([this](std::int64_t id) { return std::ranges::any_of(_rewards, HasId(id)); }).ToVector();
  if (known.empty()) Log::Debug(this, "COLLECTABLES: No rewards to collect.");
  for (const std::int64_t each : known) CollectReward(each);
  return FulfilledPromise();
}

}  // namespace qs::rewards
