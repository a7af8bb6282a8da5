#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/promise.h"
#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// Rewards that were granted to the player but are not collected yet.
class IUncollectedRewardsModel {
 public:
  virtual ~IUncollectedRewardsModel() = default;

  Event<> Fetched;  // Updated follows
  Event<> Updated;  // the list was fetched, or something was collected

  virtual bool AnyUncollectedRewardsReceived() const = 0;
  virtual int MaxRewardPacksPerCollect() const = 0;
  virtual const std::vector<std::shared_ptr<IUncollectedReward>>& UncollectedRewards() const = 0;

  // Fetches the list again.
  virtual std::shared_ptr<IPromise<>> GetUncollectedRewards() = 0;
  // Rewards that are collected already are ignored. Those that the backend refuses twice are no longer listed.
  virtual std::shared_ptr<IPromise<>> CollectReward(std::shared_ptr<IUncollectedReward> reward) = 0;
  virtual std::shared_ptr<IPromise<>> CollectRewards(Seq<std::int64_t> ids) = 0;
};

}  // namespace qs::rewards
