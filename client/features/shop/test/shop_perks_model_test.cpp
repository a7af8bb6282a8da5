/*
 * Checks how the shop perk is derived from three inputs: a feature flag, the reward tiers and the
 * player's allocated items. An item that multiplies coin purchases in the "general" catalog makes
 * the perk active; without one, the reached tier decides which hint appears. The fixture feeds
 * these inputs through fakes and counts the model's update events, so the tests cover both the
 * resulting values and when listeners are told.
 */
#include "client/features/shop/shop_perks_model.h"

#include "base/enum_name.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/shop/impl/shop_perks_model.h"
#include "client/features/shop/test/shop_models_test.h"

namespace qs::shop {
namespace {

struct Track final : Object, rewards::FakeTierRewardsModel {};

class ShopPerksTest : public ShopModelsTest {
 protected:
  ShopPerksTest() {
    _stage.Container().Instance(_track).As<rewards::ITierRewardsModel>();
    BindModel<IShopPerksModel, ShopPerksModel>(_stage.Container());
    // Subscribed before the composition is initialised, so an update raised during start-up would
    // be counted too.
    Model().ShopPerkUpdated += [this] { ++_updates; };
    Composition::Initialize(_stage.Container());
  }

  IShopPerksModel& Model() { return Get<IShopPerksModel>(); }
  const ShopPerk& Perk() { return Model().ShopPerk(); }
  void Enable() { PublishFlag("sales_and_tier_perks_rollout", "tier_perks_enabled"); }

  // Ten tiers, "tier 0" to "tier 9". Those named bring a perk, and the others a multiplier for another catalog.
  void SetTiersWithPerk(const std::vector<int>& indices) {
    // Builds a new list for each call, so the ladder receives a different pointer even for the
    // same indices.
    auto tiers = std::make_shared<rewards::RewardTierList>();
    for (int i = 0; i < 10; ++i) {
      const bool hasPerk = std::ranges::count(indices, i) > 0;
      api::shared::AllocatedItem item;
      item.ItemType = api::shared::AllocatedItemType::CoinsPurchaseMultiplier;
      // Every tier carries a multiplier for "orbs", so neither the item type nor the first catalog
      // tells a perk tier from the rest; only "general" does. The item also stands second among
      // the rewards, behind coins.
      item.CatalogTypes = {"orbs", hasPerk ? "general" : "vip"};
      tiers->push_back(std::make_shared<rewards::RewardTier>());
      tiers->back()->Name = "tier " + std::to_string(i);
      tiers->back()->TierIndex = i;
      tiers->back()->Rewards = {std::make_shared<rewards::Reward>(rewards::samples::Coins()),
                                std::make_shared<rewards::Reward>(rewards::samples::Item(item))};
    }
    _track->Ladder.Set(tiers);
  }
  // Needs SetTiersWithPerk first, since the tier is taken from the ladder. An index above 9 makes
  // at() throw.
  void Reach(int tier) { _track->ServerTier.Set(_track->Ladder.Value()->at(tier)); }

  const std::shared_ptr<Track> _track = Make<Track>();
  int _updates = 0;
};

// Returns the inside of a JSON object without braces. The members must not be empty, or the text
// would end in a comma.
std::string PerkItem(const std::string& members) {
  return R"("item_type": "coins_purchase_multiplier", "catalog_types": ["general"], "allocated_item_id": "4", )" +
         members;
}

TEST_F(ShopPerksTest, AreAHintOnceTheyAreUsedUp) {
  Enable();
  // With perks at tiers 3 and 7, tier 2 has reached none and stays hidden though "tier 3" is next.
  // Tiers 3 and 5 point to "tier 7", and from 7 on no perk is left until the next season. Without
  // any perk tier the hint is hidden. A null name is not compared.
  const struct {
    std::vector<int> PerkTiers;
    int Tier;
    ShopPerkState State;
    const char* Next;
  } cases[] = {{{7, 3}, 2, ShopPerkState::Hidden, "tier 3"},    {{7, 3}, 3, ShopPerkState::ReachTier, "tier 7"},
               {{7, 3}, 5, ShopPerkState::ReachTier, "tier 7"}, {{7, 3}, 7, ShopPerkState::NextSeason, nullptr},
               {{7, 3}, 9, ShopPerkState::NextSeason, nullptr}, {{}, 5, ShopPerkState::Hidden, nullptr}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Tier);
    SetTiersWithPerk(each.PerkTiers);
    Reach(each.Tier);
    EXPECT_EQ(EnumName(Perk().State), EnumName(each.State));
    EXPECT_EQ(Perk().CurrentTierIndex, each.Tier);
    EXPECT_EQ(Perk().CurrentTierName, "tier " + std::to_string(each.Tier));
    if (each.Next) EXPECT_EQ(Perk().NextPerkTierName, each.Next);

    // An item with uses left takes precedence over whichever hint the tier gives. It is removed
    // again so that the next case starts from the tiers alone.
    SetItems({PerkItem(R"("remaining_use_count": 2)")});
    EXPECT_EQ(Perk().State, ShopPerkState::Active);
    SetItems({});
  }
}

TEST_F(ShopPerksTest, RaisePurchasesByAnExactPercentage) {
  Enable();
  // Halves go to the even neighbour: 1.125 is 12.5 percent and becomes 12, while 1.135 is 13.5 and
  // becomes 14. In binary floating point (1.15 - 1) * 100 falls just below 15, so cutting off the
  // fraction would give 14. A missing value counts as no raise.
  const std::pair<const char*, int> cases[] = {{"1.25", 25}, {"1.125", 12}, {"1.135", 14}, {"1.15", 15},
                                               {"1.29", 29}, {"1.0", 0},    {"2.5", 150},  {"null", 0}};
  for (const auto& [value, percent] : cases) {
    SetItems({PerkItem(R"("value": )" + std::string(value))});
    EXPECT_EQ(Perk().PerkValue, percent) << value;
  }
}

TEST_F(ShopPerksTest, FollowThePlayersItem) {
  Enable();
  // The first item has the right type but the wrong catalog, the second the reverse, so neither is
  // a perk and no update is raised.
  SetItems({R"("item_type": "coins_purchase_multiplier", "catalog_types": ["orbs"], "remaining_use_count": 9)",
            R"("item_type": "purchase_multiplier", "catalog_types": ["general"], "remaining_use_count": 9)"});
  EXPECT_EQ(_updates, 0);
  EXPECT_FALSE(Model().ShouldShowShopPerkTransition());

  // Both items qualify, and the first in the list supplies the uses: 2 left of 3, not the 8 of the
  // second. One new list raises one update.
  SetItems({PerkItem(R"("value": 1.5, "remaining_use_count": 2, "use_count": 3)"), PerkItem(R"("use_count": 8)")});
  EXPECT_EQ(_updates, 1);
  EXPECT_TRUE(Perk().Exists);
  EXPECT_EQ(Perk().CurrentUses, 2);
  EXPECT_EQ(Perk().MaxUses, 3);
  EXPECT_TRUE(Model().ShouldShowShopPerkTransition());
  Model().SetShopPerkTransitionSeen();
  // Marking the transition as seen is passed on to the items model for the very item behind the
  // perk.
  EXPECT_THAT(_items->Seen, testing::ElementsAre(_items->AllocatedItems()[0]));

  _items->OnItemExpired();  // the list still holds it
  EXPECT_EQ(_updates, 1);
  // Uses are left, but an item already seen calls for no transition.
  SetItems({PerkItem(R"("remaining_use_count": 1, "seen": true)")});
  EXPECT_FALSE(Model().ShouldShowShopPerkTransition());
  SetItems({});
  EXPECT_EQ(_updates, 3);
  EXPECT_FALSE(Perk().Exists);
  EXPECT_EQ(Perk().CurrentUses, 0);
  EXPECT_EQ(Perk().State, ShopPerkState::Hidden);
  // Replacing an empty list with another empty one changes nothing about the perk, so the count
  // stays at 3.
  SetItems({});
  EXPECT_EQ(_updates, 3);
}

TEST_F(ShopPerksTest, StayHiddenWithoutTheFeature) {
  // The flag is present but holds its other value, which does not switch perks on. A reached perk
  // tier and a usable item then have no effect.
  PublishFlag("sales_and_tier_perks_rollout", "sales_migration_enabled");
  SetTiersWithPerk({1});
  Reach(1);
  SetItems({PerkItem(R"("remaining_use_count": 2)")});
  EXPECT_EQ(_updates, 0);
  EXPECT_EQ(Perk().State, ShopPerkState::Hidden);
  EXPECT_FALSE(Model().ShouldShowShopPerkTransition());
}

TEST_F(ShopPerksTest, KnowTheTierThatWasReachedBeforeTheFlagsArrived) {
  // Tiers and flag arrive in the opposite order to the other tests. Enabling has to take up the
  // tier already reached: 4 lies past the only perk at 3, so the next season is what remains.
  SetTiersWithPerk({3});
  Reach(4);
  Enable();
  EXPECT_EQ(Perk().State, ShopPerkState::NextSeason);
}

}  // namespace
}  // namespace qs::shop
