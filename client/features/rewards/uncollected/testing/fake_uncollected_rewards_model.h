#pragma once

#include "client/core/wiring/model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::rewards {

// Always holds the same few rewards, which can be collected without a backend. Never raises Updated.
class FakeUncollectedRewardsModel : public Model, public IUncollectedRewardsModel {
 public:
  using List = std::vector<std::shared_ptr<IUncollectedReward>>;

  void Startup() { GetUncollectedRewards(); }

  bool AnyUncollectedRewardsReceived() const override { return true; }
  int MaxRewardPacksPerCollect() const override { return 0; }
  const List& UncollectedRewards() const override { return _rewards; }
  void SetUncollectedRewards(List rewards) { _rewards = std::move(rewards); }

  std::shared_ptr<IPromise<>> GetUncollectedRewards() override;
  std::shared_ptr<IPromise<>> CollectReward(std::shared_ptr<IUncollectedReward> reward) override;
  // Throws InvalidOperationException if several rewards have this id.
  std::shared_ptr<IPromise<>> CollectReward(std::int64_t id);
  std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t> ids) override;

 private:
  List _rewards;
};

}  // namespace qs::rewards
