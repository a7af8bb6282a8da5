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

using WrappedRewardList = std::vector<std::shared_ptr<IWrappedReward>>;

struct WrappedRewardExtension {
  using Multiplier = std::shared_ptr<const missions::BaseMultiplierReward>;

  // The multiplier goes to the rewards of its types alone.
  static WrappedRewardList ToWrappedRewards(const RewardSeq& rewards, const Multiplier& multiplier = nullptr);
  static std::shared_ptr<IWrappedReward> ToWrappedReward(const std::shared_ptr<IReward>& reward,
                                                         const Multiplier& multiplier = nullptr);
  // Throws InvalidCastException for a reward of type Currency that is no currency reward.
  static WrappedRewardType ToWrappedRewardType(const std::shared_ptr<IReward>& reward);
  static std::vector<std::shared_ptr<IReward>> ToRawRewards(const WrappedRewardList& rewards);

  // What is no pack, then the packs.
  static std::pair<WrappedRewardList, std::vector<std::shared_ptr<api::shared::IRewardPackReward>>> SplitRewardPacks(
      const WrappedRewardList& rewards);
  // The trophies, then everything else.
  static std::pair<std::vector<std::shared_ptr<collectables::TrophyData>>, WrappedRewardList> SplitCollectablesTrophies(
      const WrappedRewardList& rewards);
  // Without the currency of the star map. The other currencies move behind all other rewards.
  static WrappedRewardList FilterStarscapesCurrency(const WrappedRewardList& rewards);

  static std::int64_t GetAmount(const std::shared_ptr<IWrappedReward>& reward);
};

}  // namespace qs::rewards
