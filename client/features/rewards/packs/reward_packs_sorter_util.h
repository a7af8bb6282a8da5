#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// The rarity order of every list of orbs. An element is a reward, an asset id, or a record with an AssetId, such as
// the drop rates of an orb.
struct RewardPacksSorterUtil {
  // Below the most common orb. Unknown orbs, the jackpot tower's orb and other rewards have it.
  static constexpr int DefaultRewardPriority = 0;

  static int GetPriority(std::string_view assetId);
  static int GetPriority(const std::shared_ptr<IReward>& reward) { return GetPriority(GetRewardPackAssetId(reward)); }
  template <class Record>
    requires requires(Record& record) { record.AssetId; }
  static int GetPriority(const std::shared_ptr<Record>& record) {
    return GetPriority(record->AssetId);
  }
  // Empty if the reward is not a pack.
  static std::string GetRewardPackAssetId(const std::shared_ptr<IReward>& reward);

  template <class T>
  static bool IsCurrentRewardPriorityHigher(const T& current, const T& other) {
    return GetPriority(other) < GetPriority(current);
  }

  template <class T>
  [[nodiscard]] static std::vector<T> SortAscendingByPriority(std::vector<T> list) {
    Sort(list, IsCurrentRewardPriorityHigher<T>);
    return list;
  }
  // Reverses a list of equal priorities.
  template <class T>
  [[nodiscard]] static std::vector<T> SortDescendingByPriority(std::vector<T> list) {
    Sort(list, std::not_fn(IsCurrentRewardPriorityHigher<T>));
    return list;
  }

  // Not a standard sort, which would change the order in which equal packs open; players are used to this order.
  template <class T, class Predicate>
  static void Sort(std::vector<T>& list, Predicate mustSwap) {
    for (std::size_t i = 0; i < list.size(); ++i) {
      for (std::size_t j = i + 1; j < list.size(); ++j) {
        if (mustSwap(list[i], list[j])) std::swap(list[i], list[j]);
      }
    }
  }
};

}  // namespace qs::rewards
