#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "client/features/rewards/wrapped_reward.h"

namespace qs::collectables {
class TrophyData;
}

namespace qs::rewards {

using WrappedRewardList = std::vector<std::shared_ptr<const WrappedReward>>;

struct WrappedRewardExtension {
  using Multiplier = std::shared_ptr<const BaseMultiplierReward>;

  // The multiplier applies only to rewards of its types.
  static WrappedRewardList ToWrappedRewards(const RewardSeq& rewards, const Multiplier& multiplier = nullptr);
  static std::shared_ptr<const WrappedReward> ToWrappedReward(const std::shared_ptr<IReward>& reward,
                                                              const Multiplier& multiplier = nullptr);
  // Throws InvalidCastException if the reward has type Currency but is not a currency reward.
  static WrappedRewardType ToWrappedRewardType(const std::shared_ptr<IReward>& reward);
  static std::vector<std::shared_ptr<IReward>> ToRawRewards(const WrappedRewardList& rewards);

  // Returns the rewards that are not packs, and the packs.
  static std::pair<WrappedRewardList, std::vector<std::shared_ptr<api::shared::IRewardPackReward>>> SplitRewardPacks(
      const WrappedRewardList& rewards);
  // Returns the trophies, and the other rewards.
  static std::pair<std::vector<std::shared_ptr<collectables::TrophyData>>, WrappedRewardList> SplitCollectablesTrophies(
      const WrappedRewardList& rewards);
  // Removes the Starscapes currency and moves the other currencies to the end.
  static WrappedRewardList FilterStarscapesCurrency(const WrappedRewardList& rewards);

  static std::int64_t GetAmount(const std::shared_ptr<const WrappedReward>& reward);
};

}  // namespace qs::rewards
