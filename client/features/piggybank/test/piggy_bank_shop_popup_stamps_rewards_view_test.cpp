/*
 * Checks which panel and footer the stamps rewards view shows for a multiplier and a list of
 * rewards. One view runs through all the cases, so each call of SetRewards must also undo what the
 * case before it has shown.
 */
#include "client/features/piggybank/piggy_bank_shop_popup_stamps_rewards_view.h"

#include "client/features/rewards/testing/make_rewards.h"
#include "engine/testing/stage.h"

namespace qs::piggybank {
namespace {

TEST(PiggyBankStampsRewardsTest, ShowsOrbsOrAMultiplier) {
  Stage stage;
  auto& view = stage.Open<PiggyBankShopPopupStampsRewardsView>();
  view.HasFooter = true;
  const auto gold = rewards::samples::Pack("gold");
  const auto coins = rewards::samples::Coins();
  // A multiplier above 1 hides the orbs even when there is a gold pack. Without one, three gold
  // packs show "x3" and a single pack no count, while coins, alone or before a pack, show neither
  // panel.
  const struct {
    double Multiplier;
    rewards::RewardSeq Rewards;
    bool ShowsMultiplier, ShowsOrbs;
    const char* Count;
  } cases[] = {
      {1.5, {gold}, true, false, ""}, {1, {gold, gold, gold}, false, true, "x3"},
      {1, {gold}, false, true, ""},   {1, {coins}, false, false, ""},
      {1, {}, false, false, ""},      {1, {coins, gold}, false, false, ""},
  };
  for (const auto& each : cases) {
    view.SetRewards(each.Multiplier, each.Rewards);
    EXPECT_EQ(view.PurchaseMultiplierPanel->IsActive(), each.ShowsMultiplier);
    EXPECT_EQ(view.Orbs->Panel->IsActive(), each.ShowsOrbs);
    EXPECT_EQ(view.FooterWithOddsInfo->IsActive(), each.ShowsOrbs);
    EXPECT_EQ(view.FooterWithoutOddsInfo->IsActive(), !each.ShowsOrbs);
    if (!each.ShowsOrbs) continue;
    // A hidden count reads as empty, whatever text it still holds from an earlier case.
    EXPECT_EQ(view.Orbs->MultiplierText->Owner().IsActive() ? view.Orbs->MultiplierText->GetText() : "", each.Count);
  }
}

}  // namespace
}  // namespace qs::piggybank
