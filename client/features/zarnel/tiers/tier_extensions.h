#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/features/rewards/reward_types.h"
#include "client/features/rewards/tiers/reward_tier.h"

namespace qs::zarnel {

// Positions of tiers in the season's track, counted from 0.
struct TierConstants {
  static constexpr int TierFiveIndex = 4;  // has the top-tier jackpot, and a place on the leaderboard
  static constexpr int TierSixIndex = 5;   // the first of the additional tiers
};

struct AdditionalTiersData {
  bool IsTierFiveUnlocked = false;
  bool HasAdditionalTiers = false;
};

struct TierExtensions {
  using Milestones = std::vector<std::shared_ptr<rewards::RewardMilestone>>;
  using Tooltips = std::vector<std::shared_ptr<api::shared::IZarnelTooltips>>;

  static bool IsTierFive(const rewards::RewardTier& tier) { return tier.TierIndex == TierConstants::TierFiveIndex; }
  // Returns the milestones with a reward of one of these types.
  static Milestones GetMilestonesWith(const rewards::RewardTier& tier,
                                      const std::vector<rewards::RewardType>& rewardTypes);
  // Returns the first description for that type; empty if there is none.
  static std::string GetTooltipDescription(const Tooltips& tooltips, std::string_view tooltipType);
};

}  // namespace qs::zarnel
