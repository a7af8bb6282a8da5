#pragma once

#include "base/promise_utils.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::rewards {

// Holds the rewards that the test sets. Each fetch brings the same two instead. Collecting changes nothing, and Updated
// is never raised.
class FakeUncollectedRewardsModel : public Model, public IUncollectedRewardsModel {
 public:
  using List = std::vector<std::shared_ptr<IUncollectedReward>>;

  void Startup() { GetUncollectedRewards(); }

  bool AnyUncollectedRewardsReceived() const override { return true; }
  int MaxRewardPacksPerCollect() const override { return 0; }
  const List& UncollectedRewards() const override { return _rewards; }
  void SetUncollectedRewards(List rewards) { _rewards = std::move(rewards); }

  std::shared_ptr<IPromise<>> GetUncollectedRewards() override;
  std::shared_ptr<IPromise<>> CollectReward(std::shared_ptr<IUncollectedReward>) override { return FulfilledPromise(); }
  std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t>) override { return FulfilledPromise(); }

 private:
  List _rewards;
};

}  // namespace qs::rewards
