#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>

#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/seasons/tournaments/leaderboard.h"
#include "client/features/zarnel/tiers/tier_extensions.h"
#include "client/features/zarnel/tiers/trade/zarnel_rewards_trade_model.h"

namespace qs {
struct Sprite;
}
namespace qs::jackpots {
class IJackpotTier;
}

namespace qs::zarnel {

// The small leaderboard beside the top-tier jackpot.
struct LeaderboardWidgetData {
  seasons::LeaderboardUser CurrentUser;  // at place 0 if he has none
  bool IsAnyTournamentRunning = false;
  bool IsGracePeriod = false;
  seasons::LeaderboardUsers Users;
};

// What the tier ladder is built from.
struct MilestoneRewardsViewModel {
  rewards::RewardTierList RewardTiers;
  // By the tier's identity. A tier whose badge is missing has an entry too; the tutorial's tier has none.
  std::unordered_map<std::shared_ptr<rewards::RewardTier>, std::shared_ptr<const Sprite>> TierBadges;
  std::shared_ptr<jackpots::IJackpotTier> TopTierJackpotDecorator;  // may be null
  zarnel::LeaderboardWidgetData LeaderboardWidgetData;
  std::int64_t ZarnelBalance = 0;
  int CurrentTierIndex = 0;
  ZarnelRewardsTradeData TradeData;
  zarnel::AdditionalTiersData AdditionalTiersData;
  bool IsV2Enabled = false;
  bool IntroAnimationSeen = false;
  bool IsFrenzyActive = false;
  float MultiplierValue = 0;
};

// What has changed since.
struct MilestoneRewardsUpdateViewModel {
  rewards::RewardTierList UpdatedTiers;
  std::int64_t ZarnelBalance = 0;
  int CurrentTierIndex = 0;
  int CurrentTierId = 0;
  int TopTierId = 0;
  ZarnelRewardsTradeData TradeData;
  zarnel::AdditionalTiersData AdditionalTiersData;
  bool IsFrenzyActive = false;
};

}  // namespace qs::zarnel
