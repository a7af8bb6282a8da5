/*
 * Checks the helpers that classify, measure, group, filter and wrap rewards, using sample rewards
 * built in memory. Most tests pass a small list through one helper and compare the resulting
 * pointers, so they prove which objects come back and in what order, not just equal contents.
 * Several helpers return lazy sequences, and their tests change the source afterwards or walk the
 * result twice. The last test also needs the global application facade, which it sets up and
 * clears itself.
 */
#include "client/features/rewards/reward_extensions.h"

#include <gtest/gtest.h>

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/collectables/trophy_data.h"
#include "client/features/liveops/testing/fake_live_ops_model.h"
#include "client/features/rewards/base_multiplier_reward.h"
#include "client/features/rewards/live_ops_rewards.h"
#include "client/features/rewards/reward_type_extensions.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/typed_grouped_rewards.h"
#include "client/features/rewards/uncollected/collection_animation_reward.h"
#include "client/features/rewards/uncollected/uncollected_reward.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "client/features/zarnel/zarnel_milestone_boost_extensions.h"
#include "engine/testing/log_lines.h"

namespace qs::rewards {
namespace {

using namespace samples;
using api::shared::AllocatedItem;
using api::shared::AllocatedItemType;
using Rewards = std::vector<std::shared_ptr<IReward>>;

// Leaving out the external name keeps it empty, which matters where the internal name serves as a
// fallback.
AllocatedItem Named(AllocatedItemType type, std::string internalName, std::string externalName = "") {
  AllocatedItem item;
  item.ItemType = type;
  item.InternalName = std::move(internalName);
  item.ExternalName = std::move(externalName);
  return item;
}

// Makes a collectible that belongs to the named event, the one property the event filter is tested
// on here.
std::shared_ptr<IReward> OfEvent(std::string name) {
  auto collectible = std::make_shared<api::shared::LiveOpsCollectible>();
  collectible->EventInternalName = std::move(name);
  return MakeReward<api::shared::LiveOpsCollectibleReward>(RewardType::LiveopsCollectible, collectible);
}

TEST(LiveOpsRewardsTest, AreWorthNothingOnceTheirEventIsOver) {
  const liveops::FakeLiveOpsModel events;
  const auto running = OfEvent("running"), coins = Coins();
  // The order is kept, and coins pass because they belong to no event.
  EXPECT_EQ(LiveOpsRewards::FilterOutFinishedLiveOpsEvents({running, OfEvent("over"), coins}, events).ToVector(),
            (RewardList{running, coins}));
}

TEST(RewardKinds, GoByTheNamesOfItems) {
  const auto label = AllocatedItemType::Label;
  // The external name decides when there is one; the internal name counts just when the external
  // one is empty. That is why "frenzy_active" with the external name "x" is refused below.
  EXPECT_TRUE(RewardExtensions::IsFrenzyActiveReward(Item(Named(label, "x", "frenzy_active"))));
  EXPECT_TRUE(RewardExtensions::IsFrenzyActiveReward(Item(Named(label, "frenzy_active"))));
  EXPECT_FALSE(RewardExtensions::IsFrenzyActiveReward(Item(Named(label, "frenzy_active", "x"))));
  // For mission upgrades a matching external name alone is not enough.
  EXPECT_FALSE(RewardExtensions::IsMissionUpgradeReward(Item(Named(label, "x", "zarnel_tiers_mission_upgrade"))));
  EXPECT_TRUE(RewardExtensions::IsCoinZappyWin(Item(Named(label, "coin_zappy"))));
  // The name is not sufficient: the item must also be a label. A reward that is no item at all
  // gives false, not an exception.
  EXPECT_FALSE(RewardExtensions::IsCoinZappyWin(Item(Named(AllocatedItemType::Token, "coin_zappy"))));
  EXPECT_FALSE(RewardExtensions::IsCoinZappyWin(Coins()));

  AllocatedItem described;
  // This kind is recognised by the description, with both names left empty.
  described.Description = "collectables_frenzy";
  EXPECT_TRUE(RewardExtensions::IsLabOverdriveActiveReward(Item(described)));
}

TEST(RewardKinds, GoByTheNamesOfCurrencies) {
  // The text after the last underscore must be exactly "fragment", or the whole name if it has no
  // underscore. The names in the second loop miss this by a plural, a further part, a trailing
  // underscore or a missing separator.
  for (const char* fragment : {"fragment", "lion_fragment", "_fragment"}) {
    EXPECT_TRUE(RewardExtensions::IsCharmFragmentReward(Currency(fragment))) << fragment;
  }
  for (const char* other : {"", "lion_fragments", "lion_fragment_x", "fragment_", "lionfragment"}) {
    EXPECT_FALSE(RewardExtensions::IsCharmFragmentReward(Currency(other))) << other;
  }
  // A numbered variant of the currency name is accepted too.
  EXPECT_TRUE(RewardExtensions::IsJackpotTowerCurrencyReward(Currency("jackpot_tower_currency_2")));
  EXPECT_EQ(RewardExtensions::GetRewardTypeIcon(Currency("tutorial_zarnel_currency")),
            effects::CollectionItemType::Zarnel);
}

TEST(RewardKinds, TellOrbsWithAJackpotCard) {
  EXPECT_TRUE(RewardExtensions::IsJackpotCardOrb(Pack("gold_jackpot_card")));
  // A blank asset name and a null reward both count as no card, but a reward tagged as a pack with
  // another payload throws.
  EXPECT_FALSE(RewardExtensions::IsJackpotCardOrb(Pack("  ")));
  EXPECT_FALSE(RewardExtensions::IsJackpotCardOrb(nullptr));
  EXPECT_THROW(RewardExtensions::IsJackpotCardOrb(Value(RewardType::RewardPack, 1)), InvalidCastException);
}

TEST(RewardAmounts, DependOnWhatTheRewardIs) {
  AllocatedItem item;
  // For items the amount is the original expiration in seconds, with a constant standing for none.
  // For coins it is the value itself.
  EXPECT_EQ(RewardExtensions::GetAmount(Item(item)), RewardExtensions::kNoExpiration);
  item.OriginalExpirationInSeconds = 60;
  EXPECT_EQ(RewardExtensions::GetAmount(Item(item)), 60);
  EXPECT_EQ(RewardExtensions::GetAmount(Coins(7)), 7);
  // A currency without a value gives the lowest 32-bit integer, so callers have to tell this
  // marker apart from a real amount.
  EXPECT_EQ(RewardExtensions::GetAmount(Currency("diamonds", {})), -2147483648);

  const auto points =
      MakeReward<api::shared::NullableLongValueReward>(RewardType::LeaguePoints, std::optional<std::int64_t>(3));
  // Nullable points give the same marker even though they hold 3. The total below does read them:
  // 3 + 3 = 6, with the 9 coins left out by type.
  EXPECT_EQ(RewardExtensions::GetAmount(points), -2147483648);
  EXPECT_EQ(RewardExtensions::GetTotalRewardByType({points, Coins(9), points}, RewardType::LeaguePoints), 6);
}

TEST(RewardAmounts, CountAMissingAmountAsNothing) {
  // Must exist before the calls, so that it catches the warning they write.
  const LogLines log;
  const RewardSeq rewards = {Currency("diamonds", 4), Currency("diamonds", {}), Currency("gems", 9), Coins(5)};
  // The diamonds without a value add nothing and cause the single warning; gems and coins are
  // passed over silently.
  EXPECT_EQ(RewardExtensions::GetTotalDiamondsAmount(rewards), 4);
  EXPECT_EQ(log(), std::vector<std::string>{"[W] Attempted to get amount from a reward without value"});
  EXPECT_EQ(RewardExtensions::GetTotalWildcardsAmount({Coins(), Box(5), Box(7)}), 5);
}

TEST(RewardGroups, KeepTheOrderOfTheirFirstReward) {
  const auto a = Pack("A"), b = Pack("B"), otherA = Pack("A");
  const auto coins = Coins(), gems = Gems();
  // Packs with the same asset join the group of the first one, so otherA moves up beside a.
  // Rewards that are not packs get a group of their own.
  EXPECT_EQ(RewardExtensions::GroupSameRewardPacks({a, coins, b, otherA, gems}).ToVector(),
            (std::vector<Rewards>{{a, otherA}, {coins}, {b}, {gems}}));

  const auto orbs = RewardExtensions::GroupOrbs({a, b, otherA}).ToVector();
  ASSERT_EQ(orbs.size(), 2u);
  EXPECT_EQ(orbs[0].Count, 2);
  EXPECT_EQ(orbs[0].Orbs, (std::vector{a, otherA}));
  EXPECT_EQ(orbs[1].Orbs, std::vector{b});
}

// The group holds the shared list and not a copy, so rewards added after its construction show up
// when it is walked.
TEST(RewardGroups, ShareTheListOfTheirMaker) {
  const auto list = std::make_shared<Rewards>();
  const TypedGroupedRewards group("orbs", list);
  list->push_back(Coins());
  list->push_back(Gems());
  EXPECT_EQ(std::ranges::distance(group.begin(), group.end()), 2);
}

TEST(RewardLists, TellWhatTheyTouch) {
  using Types = UncollectedRewardCollectionTypes;
  EXPECT_EQ(RewardExtensions::GetRewardCollectionTypes({}), Types::None);
  // The flags of all rewards are combined. A box that is not a wildcard adds no flag, so just
  // coins and diamonds remain.
  EXPECT_EQ(RewardExtensions::GetRewardCollectionTypes({Coins(), Currency("diamonds"), Box(1, false)}),
            Types::Coin | Types::Diamonds);
  EXPECT_EQ(RewardExtensions::GetRewardCollectionTypes({Box(1), Gems()}), Types::Gems | Types::WildCards);

  // An empty list counts as having only shards, since nothing in it contradicts that; callers that
  // need at least one must check for it.
  EXPECT_TRUE(RewardExtensions::HasOnlyShardsRewards({}));
  EXPECT_TRUE(RewardExtensions::HasOnlyShardsRewards({Currency("normal_shards"), Currency("special_shards")}));
  EXPECT_FALSE(RewardExtensions::HasOnlyShardsRewards({Currency("normal_shards"), Coins()}));
  EXPECT_EQ(RewardExtensions::GetResourceType(RewardType::CollectablesBox), RewardPackRewardResourceType::TimeLimited);
  EXPECT_EQ(RewardExtensions::GetResourceType(RewardType::RewardPack), RewardPackRewardResourceType::Unknown);
}

TEST(ClientReward, KeepsItsSourceForTooltips) {
  const Reward label(Item(Named(AllocatedItemType::Label, "spin_upgrade")));
  // The three results differ on purpose: a named label gives its name, an item without a name
  // gives no value, and coins give an empty string.
  EXPECT_EQ(RewardExtensions::GetTooltipType(label), "spin_upgrade");
  EXPECT_EQ(RewardExtensions::GetTooltipType(Reward(Item(AllocatedItem()))), std::nullopt);
  EXPECT_EQ(RewardExtensions::GetTooltipType(Reward(Coins())), "");
  // Made from an amount and a type, this reward has no source record, so its tooltip follows from
  // the type.
  EXPECT_EQ(RewardExtensions::GetTooltipType(Reward(1, RewardType::ExtraZarnelBonus, false)),
            "zarnel_tiers_bonus_ready");

  Reward autocollected(1, RewardType::Coins, true);
  // The third constructor argument marks the reward as collected automatically, and clearing the
  // flag afterwards has no effect.
  autocollected.SetIsCollected(false);
  EXPECT_TRUE(autocollected.IsCollected());
  const auto source = Uncollected(Coins(1, 4));
  // The client reward must carry the id of the reward it stands for: 5 against 4 is refused, while
  // one built from the source item takes over id 4.
  EXPECT_THROW(UncollectedReward(*source, std::make_shared<Reward>(5, RewardType::Coins, false)), ArgumentException);
  EXPECT_EQ(UncollectedReward(*source, std::make_shared<Reward>(source->Item)).Reward->Id, 4);
}

TEST(WrappedRewards, ShowWhatTheyAre) {
  // Currencies are told apart by name and items by name and type. A currency named "coins" stays
  // unknown, because coins are recognised by reward type.
  const std::pair<std::shared_ptr<IReward>, WrappedRewardType> cases[] = {
      {Currency("coins"), WrappedRewardType::Unknown},
      {Currency("diamonds"), WrappedRewardType::Diamonds},
      {Currency("lion_fragment"), WrappedRewardType::CharmFragment},
      {Coins(), WrappedRewardType::Coins},
      {Item(Named(AllocatedItemType::Label, "coin_zappy")), WrappedRewardType::CoinZappyWin},
      {Item(Named(AllocatedItemType::Label, "other")), WrappedRewardType::AllocatedItem},
      {Value(RewardType::FreeSpins, 1), WrappedRewardType::Unknown},
  };
  for (const auto& [reward, type] : cases) EXPECT_EQ(WrappedRewardExtension::ToWrappedReward(reward)->Type, type);
  // The type promises a currency, but the payload is a plain value, so the cast fails loudly
  // instead of giving an unknown reward.
  EXPECT_THROW(WrappedRewardExtension::ToWrappedReward(Value(RewardType::Currency, 1)), InvalidCastException);
}

TEST(WrappedRewards, AreMultipliedByTheirType) {
  auto coins = std::make_shared<api::shared::RewardMultiplierItemReward>();
  coins->Type = RewardType::Coins;
  // The multiplier lists coins as its one type. The wrapped coins therefore share this object,
  // while the gems get null.
  const auto twice = std::make_shared<BaseMultiplierReward>(BaseMultiplierReward::Types{coins}, 2.f);
  const auto wrapped = WrappedRewardExtension::ToWrappedRewards({Coins(), Gems()}, twice);
  EXPECT_EQ(wrapped[0]->MultiplierReward, twice);
  EXPECT_EQ(wrapped[1]->MultiplierReward, nullptr);
}

TEST(WrappedRewards, AreSplitIntoTrophiesAndOthers) {
  // The name is split at underscores, so the hyphen stays inside the season "moon-season" and the
  // last part is the rarity. "collectables_broken" has too few parts and goes to the others
  // together with the coins.
  const auto [trophies, others] =
      WrappedRewardExtension::SplitCollectablesTrophies(WrappedRewardExtension::ToWrappedRewards(
          {Currency("collectables_3_moon-season_gold", 1), Coins(), Currency("collectables_broken", 1)}));
  ASSERT_EQ(trophies.size(), 1u);
  EXPECT_EQ(trophies[0]->SeasonId, "moon-season");
  EXPECT_EQ(trophies[0]->Rarity, "gold");
  EXPECT_TRUE(trophies[0]->IsAchieved);
  EXPECT_EQ(others.size(), 2u);  // a currency that is not a valid trophy is still shown
}

TEST(StarscapesCurrency, IsLeftOutAndOtherCurrenciesComeLast) {
  const Rewards rewards = {Currency("diamonds"), Coins(), Currency("starscapes_currency"), Gems()};
  // Coins and gems keep their order, diamonds move behind them and the starscapes currency is
  // gone. The raw and the wrapped filter must agree on this.
  const Rewards expected = {rewards[1], rewards[3], rewards[0]};
  EXPECT_EQ(UncollectedRewardsUtilities::FilterStarscapesCurrency(rewards), expected);
  EXPECT_EQ(WrappedRewardExtension::ToRawRewards(
                WrappedRewardExtension::FilterStarscapesCurrency(WrappedRewardExtension::ToWrappedRewards(rewards))),
            expected);
}

TEST(UncollectedRewards, AreFoundLooseFirstAndThenInPacks) {
  const auto loose = Coins(100), packed = Coins(50), nested = std::shared_ptr<IReward>(Pack("inner"));
  // The outer pack stands first in the list, so finding the loose coins first shows that packs are
  // searched in a second pass.
  const UncollectedRewardSeq rewards = {Uncollected(Pack("outer", {packed, Gems(5), nested})), Uncollected(loose),
                                        Uncollected(Gems(10))};
  Rewards found;
  EXPECT_TRUE(UncollectedRewardsUtilities::TryGetRewardsOfType(rewards, RewardType::Coins, found));
  EXPECT_EQ(found, (Rewards{loose, packed}));
  EXPECT_TRUE(UncollectedRewardsUtilities::TryGetRewardsOfType(rewards, RewardType::RewardPack, found));
  // The outer pack is not reported as a match, just the pack inside it. Each call replaces the
  // previous contents of the output list.
  EXPECT_EQ(found, Rewards{nested});
  EXPECT_FALSE(UncollectedRewardsUtilities::TryGetRewardsOfType(rewards, RewardType::Badge, found));
  EXPECT_TRUE(found.empty());

  std::vector<std::shared_ptr<api::shared::IValueReward>> values;
  EXPECT_TRUE(UncollectedRewardsUtilities::TryGetRewardPackRewardsOfType(rewards, RewardType::Coins, values));
  // This variant looks inside packs alone, so the loose 100 coins are missing.
  EXPECT_EQ(values.size(), 1u);
  std::vector<std::shared_ptr<api::shared::ICurrencyReward>> currencies;
  // Coins are not currency rewards, so asking for them with that element type finds nothing and
  // does not throw.
  EXPECT_FALSE(UncollectedRewardsUtilities::TryGetRewardPackRewardsOfType(rewards, RewardType::Coins, currencies));
}

TEST(UncollectedRewards, AreFilteredWhenTheyAreWalked) {
  using enum api::shared::RewardSourceType;
  const auto list = std::make_shared<std::vector<std::shared_ptr<IUncollectedReward>>>();
  // Both filters are created over a list that is still empty. They hold the shared list and read
  // it when walked, so they see the three rewards added later.
  const auto ofCrm = UncollectedRewardsUtilities::FilterBySourceTypes(list, {Crm, Ads});
  const auto linked = UncollectedRewardsUtilities::FilterByLinkedIds(list, {"a"});
  list->push_back(Uncollected(Coins(), "a", Crm));
  list->push_back(Uncollected(Coins(), "a", Stash));
  list->push_back(Uncollected(Coins(), "b", Ads));
  EXPECT_EQ(ofCrm.ToVector(), (std::vector{list->at(0), list->at(2)}));
  EXPECT_EQ(linked.ToVector(), (std::vector{list->at(0), list->at(1)}));
  // An empty set of sources matches nothing; it does not mean that no filter applies.
  EXPECT_TRUE(UncollectedRewardsUtilities::FilterBySourceTypes(list, {}).ToVector().empty());
}

TEST(RewardPacks, AreSplitFromOtherRewards) {
  const auto pack = Pack("A");
  const auto coins = Coins();
  const auto [others, packs] = UncollectedRewardsUtilities::SplitRewardPacks({coins, pack});
  EXPECT_EQ(others, Rewards{coins});
  EXPECT_EQ(packs, std::vector{pack});

  // Packs keep their full animation record, including the origin position, while the others are
  // reduced to plain rewards.
  const auto [plain, flying] = UncollectedRewardsUtilities::SplitRewardPacksAsCollectionAnimationReward(
      {{pack, api::shared::RewardSourceType::Crm, {1, 2, 3}}, {coins, {}, {}}});
  EXPECT_EQ(plain, Rewards{coins});
  ASSERT_EQ(flying.size(), 1u);
  EXPECT_EQ(flying[0].OriginPosition.Y, 2);
}

TEST(RewardTypes, AreReadExactlyAsTheServerWritesThem) {
  // Two spellings of the box name are accepted, but letter case must match: "Coins" becomes
  // unknown.
  EXPECT_EQ(RewardTypeResolver::ToType("collectable_box"), RewardType::CollectablesBox);
  EXPECT_EQ(RewardTypeResolver::ToType("collectables_box"), RewardType::CollectablesBox);
  EXPECT_EQ(RewardTypeResolver::ToType("Coins"), RewardType::Unknown);
  EXPECT_EQ(RewardTypeExtensions::GetRewardCurrencyType(RewardType::Zarnel), wallet::CurrencyType::Zarnel);
  // A type without a wallet currency throws, whereas a type without an icon falls back to unknown.
  EXPECT_THROW(RewardTypeExtensions::GetRewardCurrencyType(RewardType::Currency), KeyNotFoundException);
  EXPECT_EQ(RewardTypeExtensions::ToIconType(RewardType::Badge), effects::CollectionItemType::Unknown);
}

TEST(MilestoneBoosts, BecomeNewRecordsAtEachWalk) {
  auto boost = std::make_shared<api::shared::ZarnelMilestoneBoost>();
  boost->Amount = 500;
  boost->Rewards = {Coins()};
  const auto boosted = zarnel::ZarnelMilestoneBoostExtensions::ConvertToBoostedRewardData({boost});
  const auto first = *boosted.begin();
  EXPECT_EQ(first->MilestoneValue, 500);
  EXPECT_EQ(first->BoostedRewards, boost->Rewards);
  // Each walk makes a new record. Holding the first one keeps its address in use, so the pointers
  // cannot be equal by chance.
  EXPECT_NE(first, *boosted.begin());
}

// Replaces real translations with one letter per time unit, so the expected strings depend on no
// language data.
class Letters : public localisation::ILocalizationManager {
 public:
  bool HasKey(std::string_view) const override { return true; }
  std::string GetRawValue(std::string_view key) const override { return Translate(key, {}); }
  std::string Translate(std::string_view key, std::span<const FormatValue>) const override {
    // Returns the first character after the 16-character prefix in lower case. Keys must be longer
    // than the prefix.
    return std::string(1, static_cast<char>(std::tolower(key[std::string_view("COMPONENT:TIMER_").size()])));
  }
};

TEST(RewardTimes, ShowTheTwoLargestUnits) {
  utils::ApplicationFacade services;
  services.LocalizationManager = std::make_shared<Letters>();
  // The facade is shared by the whole process, so it is set before the first time string is made
  // and cleared at the end to keep it from affecting other tests.
  utils::ApplicationFacade::Initialize(services);
  AllocatedItem item;
  // 18540 seconds are 5 hours and 9 minutes; the minutes are padded to two digits.
  item.OriginalExpirationInSeconds = 5 * 3600 + 9 * 60;
  const auto reward = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(Item(item));
  EXPECT_EQ(RewardExtensions::GetTimeDisplayString(reward), "5h 09m");
  // 53 hours are 2 days and 5 hours, and here the hours are not padded. Less than a full second
  // gives an empty string.
  EXPECT_EQ(RewardExtensions::GetCountdownString(TimeSpan::FromHours(53)), "2d 5h");
  EXPECT_EQ(RewardExtensions::GetCountdownString(TimeSpan::FromSeconds(0.9)), "");
  utils::ApplicationFacade::Clear();
}

}  // namespace
}  // namespace qs::rewards
