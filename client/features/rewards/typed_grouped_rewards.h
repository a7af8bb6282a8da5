#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// A named group of rewards. The list is not copied, so its creator can still add to it.
class TypedGroupedRewards {
 public:
  using List = std::vector<std::shared_ptr<IReward>>;

  TypedGroupedRewards(std::string key, std::shared_ptr<const List> rewards)
      : Key(std::move(key)), _rewards(std::move(rewards)) {}

  auto begin() const { return _rewards.begin(); }
  auto end() const { return _rewards.end(); }

  const std::string Key;

 private:
  RewardSeq _rewards;
};

}  // namespace qs::rewards
