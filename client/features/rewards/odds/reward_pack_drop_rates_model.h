#pragma once

#include <vector>

#include "base/event.h"
#include "base/task.h"
#include "client/features/rewards/odds/reward_drop_rates.h"

namespace qs::rewards {

// The odds of reward packs. All callers share one list, which each fetch replaces, so read it right after the fetch.
class IRewardPackDropRatesModel {
 public:
  virtual ~IRewardPackDropRatesModel() = default;

  Event<> Updated;

  // In the backend's order.
  virtual const RewardPackDropRatesList& DropRates() const = 0;
  virtual Task<> GetRewardPackDropRates(std::vector<int> rewardPackIds) = 0;
};

}  // namespace qs::rewards
