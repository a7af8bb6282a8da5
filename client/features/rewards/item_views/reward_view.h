#pragma once

#include <memory>

#include "client/features/rewards/reward_types.h"

namespace qs {
class RectTransform;
}
namespace qs::charms {
class UncollectedRewardsViewModel;
}

namespace qs::rewards {

class BaseMultiplierReward;

// Shows one reward in a list, or the total of several of one kind. The view model and the multiplier may be null.
class IRewardView {
 public:
  using ViewModel = std::shared_ptr<charms::UncollectedRewardsViewModel>;
  using Multiplier = std::shared_ptr<const BaseMultiplierReward>;

  virtual ~IRewardView() = default;

  virtual RectTransform& Transform() const = 0;
  virtual void Configure(std::shared_ptr<IReward> reward, ViewModel viewModel) = 0;
  virtual void ConfigureWithTotalAmount(RewardSeq rewards, ViewModel viewModel, Multiplier multiplier) = 0;
};

}  // namespace qs::rewards
