#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client/features/seasons/tournaments/leaderboard_place_item_view.h"
#include "client/features/zarnel/tiers/ladder/milestone_rewards_view_model.h"
#include "client/features/zarnel/tiers/ladder/reward_item_view.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// Shows the jackpot of the top tier, and a few rows of the leaderboard.
class TopTierJackpotRewardItemView final : public RewardItemView {
 public:
  Event<> InfoButtonClicked;
  Event<std::string> LeaderboardClicked;  // with the location for analytics

  Ref<Button> LeaderboardButton{"_leaderboardButton"};
  Ref<Button> InfoButton{"_infoButton", Presence::Optional};
  Ref<qs::Animator> LeaderboardAnimator{"_leaderboardAnimator"};
  Ref<Text> TickerText{"_tickerText"};
  RefList<seasons::LeaderboardPlaceItemView> PlaceItems{"_leaderboardPlaceItems"};

  // The jackpot may be null; the ticker then keeps its text.
  void Configure(std::shared_ptr<jackpots::IJackpotTier> jackpot, const LeaderboardWidgetData& leaderboard);
  void UpdateLeaderboardWidget(const LeaderboardWidgetData& leaderboard);
  // Shows whether the player can win the jackpot.
  void UpdateItem(bool isUnlocked);

 private:
  void OnCreated() override;
  void OnUpdate(float seconds) override;

  void ShowLeaderboardState();

  std::shared_ptr<jackpots::IJackpotTier> _jackpot;
  std::optional<LeaderboardWidgetData> _leaderboard;
};

}  // namespace qs::zarnel
