#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// Throws InvalidCastException if the reward is said to be a currency and is none.
bool IsStarscapesCurrency(const std::shared_ptr<IReward>& reward);

// Removes the Starscapes currency and moves the other currencies to the end. `rewardOf` returns the reward of an item.
template <class Item, class RewardOf>
std::vector<Item> WithoutStarscapesCurrency(std::vector<Item> items, RewardOf rewardOf) {
  std::erase_if(items, [&](const Item& each) { return IsStarscapesCurrency(rewardOf(each)); });
  std::ranges::stable_partition(items,
                                [&](const Item& each) { return TypeOf(rewardOf(each)) != RewardType::Currency; });
  return items;
}

}  // namespace qs::rewards
