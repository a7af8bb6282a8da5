#pragma once

#include <memory>
#include <utility>

#include "client/features/rewards/wrapped_reward_extension.h"

namespace qs::charms {

// What a popup that lists rewards shows. Fragments of charms need a subclass with the charms' pictures.
class UncollectedRewardsViewModel {
 public:
  explicit UncollectedRewardsViewModel(rewards::RewardSeq rewards) : Rewards(std::move(rewards)) {}
  virtual ~UncollectedRewardsViewModel() = default;

  rewards::WrappedRewardList WrappedRewards() const {
    return rewards::WrappedRewardExtension::ToWrappedRewards(Rewards);
  }

  const rewards::RewardSeq Rewards;
};

class IUncollectedRewardsViewModelFactory {
 public:
  virtual ~IUncollectedRewardsViewModelFactory() = default;
  virtual std::shared_ptr<UncollectedRewardsViewModel> CreateViewModel(rewards::RewardSeq rewards) const = 0;
};

}  // namespace qs::charms
