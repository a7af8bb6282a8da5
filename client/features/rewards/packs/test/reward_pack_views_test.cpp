/*
 * Opens the pack views on a test stage and checks their texts, the orb's sprite, and which orbs
 * and separators are visible for different start indexes. One view serves all calls in the second
 * test, so they also check that objects left over from a longer list are hidden.
 */
#include <gmock/gmock.h>

#include "client/features/rewards/packs/reward_packs_reward_view.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/testing/stage.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;

TEST(RewardPackViewTest, ShowsTheOrbWithItsAmount) {
  Stage stage;
  auto& view = stage.Open<RewardPackView>();
  const auto icons = GrowData<RewardPackIconSource>();
  icons->AssetConfigs[1].AssetId = "reward_pack_gold";
  view.Icons = icons;
  view.SetReward("reward_pack_gold", 1500);
  view.SetBaseReward(1200);
  EXPECT_EQ(view.Icon->GetSprite(), icons->AssetConfigs[1].Asset.Get());
  EXPECT_EQ(view.Amount->GetText(), "1,500");
  EXPECT_EQ(view.BaseAmount->GetText(), "1200");

  auto& named = stage.Open<RewardPackViewWithQuantity>();
  named.SetReward("reward_pack_gold", "x{0}", 3, "Rare Orb");
  EXPECT_EQ(named.Quantity->GetText(), "x3");
  EXPECT_EQ(named.PackName->GetText(), "Rare Orb");
}

TEST(RewardPacksRewardViewTest, CountsThePacksOfEachKindFromAnIndexOn) {
  Stage stage;
  auto& view = stage.Open<RewardPacksRewardView>();
  RewardPacksPayload payload{RewardSeq()};
  // AddReward does not sort, so the kinds are given in the order in which they should appear.
  for (const char* kind : {"bronze", "bronze", "silver", "silver", "gold", "gold", "gold"}) {
    payload.AddReward(samples::Pack(kind));
  }
  // The orbs as their count, and separators as "|".
  const auto shown = [&](RewardPacksPayloadIndex start) {
    view.ConfigureRewardPackViewWithPayload(payload, start);
    std::vector<std::string> parts;
    for (const auto& each : view.Owner().Children()) {
      // Pooled orbs and separators remain children while hidden and would otherwise be listed.
      if (!each->IsActive()) continue;
      const auto* orb = each->Get<RewardPackView>();
      parts.push_back(orb ? orb->Amount->GetText() : "|");
    }
    return parts;
  };
  EXPECT_THAT(shown({0, 0}), ElementsAre("2", "|", "2", "|", "3"));
  // One of the two bronze packs is already past, so the first count is 2 - 1 = 1.
  EXPECT_THAT(shown({0, 1}), ElementsAre("1", "|", "2", "|", "3"));
  EXPECT_THAT(shown({1, 2}), ElementsAre("|", "3"));
  // The start is in the last kind: 3 - 1 = 2 gold packs are left, and no separator follows.
  EXPECT_THAT(shown({2, 1}), ElementsAre("2"));
  view.Configure(samples::Pack("gold"), nullptr);
  EXPECT_EQ(view.Owner().GetInChildren<RewardPackView>()->Amount->GetText(), "1");
}

}  // namespace
}  // namespace qs::rewards
