/*
 * Checks which views the rewards list shows, in what order and with which separators, and then the
 * orb container and the CRM orb view. Shown turns the container's children into one line of text,
 * so a single expected string states order, amounts, separators and provider together. This rests
 * on object names: separators are told apart by theirs, and extra views by the name that the
 * fixture gives their templates.
 */
#include <gmock/gmock.h>

#include "api/crm/records.h"
#include "base/text.h"
#include "client/features/collectables/collectables_view_assets_manager.h"
#include "client/features/collectables/trophy_data.h"
#include "client/features/rewards/base_multiplier_reward.h"
#include "client/features/rewards/item_views/final_orbs_container.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/rewards/item_views/variable_crm_orb_view.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/testing/stage.h"

namespace qs::rewards {
namespace {

using samples::Coins;
using samples::Currency;
using samples::Gems;
using samples::Pack;

// Replaces the trophy view with one that writes the rarity as text, so that Shown can tell which
// trophy the list passed on. It has no use for the pictures.
class TrophyItem final : public collectables::CollectablesTrophyRewardView {
 public:
  Ref<Text> Rarity{"_rarity"};
  void SetReward(std::shared_ptr<collectables::TrophyData> trophy,
                 collectables::ICollectablesViewAssetsManager&) override {
    Rarity->SetText(trophy->Rarity + " trophy");
  }
};

// Loads nothing and has no assets. AddTrophy only needs a manager that isn't null, because
// TrophyItem ignores it.
class NoPictures final : public collectables::ICollectablesViewAssetsManager {
  Task<> LoadCollectablesGeneralBundle(CancellationToken) override { return Task<>::FromResult(); }
  Task<> LoadCollectablesTrophiesBundle(CancellationToken) override { return Task<>::FromResult(); }
  void UnloadCollectablesTrophiesSeasonBundles() override {}
  Template GetNewSeasonTrophiesPanelAsset() override { return nullptr; }
  Template GetLoadingSeasonTrophiesPanel() override { return nullptr; }
  Template GetSeasonTrophiesPanelAsset(const std::string&) override { return nullptr; }
  Template GetTrophyAsset(const std::string&, const std::string&, collectables::PrestigeTrophyVariant) override {
    return nullptr;
  }
  Template GetSeasonLogoAsset(const std::string&) override { return nullptr; }
};

class RewardsListTest : public testing::Test {
 protected:
  RewardsListTest() {
    _list.Views->TrophyRewardTemplate.Set(GrowTemplate<TrophyItem>());
    // The extra views are recognised by their name.
    const auto& currency = ComponentType::Of<CurrencyRewardView>();
    // Only coins and gems get a named template, so the extra rewards in these tests are of those
    // two types.
    _list.ExtraViews->CoinsRewardTemplate.Set(GrowTemplate(currency, "Extra"));
    _list.ExtraViews->GemsRewardTemplate.Set(GrowTemplate(currency, "Extra"));
  }

  // The amounts in the list with its separators: "2 | 1,500 + extra 7".
  std::string Shown() {
    std::vector<std::string> parts;
    // Reads the scene and not RewardViews, so orbs, trophies and separators are checked too, and
    // anything that Clear left behind would show up.
    for (const auto& each : _list.ContainerTransform->Owner().Children()) {
      if (each->Name() == "_separator") {
        parts.emplace_back("|");
      } else if (each->Name() == "_extraRewardsSeparator") {
        parts.emplace_back("+");
      } else {
        parts.push_back((each->Name() == "Extra" ? "extra " : "") + _stage.TextOf(*each));
      }
    }
    return Join(parts, " ");
  }

  static IRewardView::Multiplier Double(RewardType type) {
    const auto item = std::make_shared<api::shared::RewardMultiplierItemReward>();
    item->Type = type;
    return std::make_shared<BaseMultiplierReward>(BaseMultiplierReward::Types{item}, 2.0f);
  }
  static std::shared_ptr<IReward> Cards(int quantity) {
    auto reward = std::make_shared<api::shared::CollectablesBoxReward>(
        dynamic_cast<const api::shared::CollectablesBoxReward&>(*samples::Box(0, false)));
    reward->Quantity = quantity;
    return reward;
  }
  // The last part of the name comes back as the rarity that TrophyItem shows.
  static std::shared_ptr<IReward> Trophy() { return Currency("collectables-trophy_1_winter_gold"); }

  Stage _stage;
  RewardsListView& _list = _stage.Open<RewardsListView>();
};

TEST_F(RewardsListTest, SeparatesOrbsThenOtherRewardsThenATrophy) {
  NoPictures pictures;
  const auto badge = samples::Value(RewardType::Badge, 1);  // has no view
  const auto stars = Currency("starscapes_currency");
  const struct {
    RewardSeq Rewards;
    RewardsListOptions Options;
    std::string Shown;
  } cases[] = {
      {{Coins(5), Pack("b"), Gems(6), Pack("a"), Pack("b"), Coins(7)}, {}, "2 | 1 | 5 | 6 | 7"},
      {{Coins(5), badge, Gems(6)}, {}, "5 | | 6"},
      {{Coins(5), stars}, {}, "5"},
      {{Trophy()}, {.TrophyPictures = &pictures}, "| gold trophy"},
      {{Coins(5), Trophy()}, {.TrophyPictures = &pictures}, "5 | gold trophy"},
      {{Coins(5), Trophy()}, {.TrophyPictures = &pictures, .IsPrestigeReplay = true}, "5"},
      {{Coins(5), Trophy()}, {}, "5"},
      {{Coins(5), Gems(6)}, {.RewardMultiplier = Double(RewardType::Gems)}, "5 | 12"},
      {{Gems(6), Coins(5)},
       {.RewardMultiplier = Double(RewardType::Gems), .UseExtraRewardsView = true},
       "extra 12 | 5"},
      {{}, {}, ""},
  };
  for (const auto& each : cases) {
    // The cases share one list, so each call must also remove what the previous case left. The
    // last case has no rewards and shows just that.
    _list.SetRewards(each.Rewards, each.Options);
    EXPECT_EQ(Shown(), each.Shown);
  }
}

TEST_F(RewardsListTest, AddsToWhatItShows) {
  int items = 0;
  _list.SetRewards({Coins(5)}, {.OnItemAdded = [&](GameObject&) { ++items; }});
  EXPECT_EQ(items, 1);
  // An empty list adds nothing, not even a separator.
  _list.SetExtraRewards({}, true);
  _list.SetExtraRewards({Gems(9'998), Coins(9'999)}, true);
  // Extra rewards have shortened amounts, which are written as 9998 here, where AddReward below
  // writes 9,999.
  EXPECT_EQ(Shown(), "5 + extra 9998 + extra 9999");
  // SetExtraRewards left the extra provider on. Without this line the next coins would come from
  // ExtraViews and be marked as extra.
  _list.SetUseExtraRewardsView(false);
  _list.AddReward(WrappedReward(Coins(9'999)));
  _list.AddRewardWithTotalAmount({Gems(2), Gems(3)});
  EXPECT_EQ(Shown(), "5 + extra 9998 + extra 9999 9,999 5");
  // Five amounts are shown, but the total of 2 + 3 gems is not recorded in RewardViews, which
  // leaves four.
  EXPECT_EQ(_list.RewardViews().size(), 4u);
  _list.Clear();
  EXPECT_EQ(Shown(), "");
  EXPECT_TRUE(_list.RewardViews().empty());

  // One reward of three boxes shows 3 when quantities count, and 1 in the second call, where they
  // don't.
  _list.AddRewards({Cards(3), Gems(6), Coins(7)}, true);
  EXPECT_EQ(Shown(), "3 | 6 | 7");
  _list.Clear();
  _list.AddRewards({Pack("a"), Cards(3), Gems(6), Pack("b"), Coins(7), Coins(8)}, false);
  // The first two are the orbs, which move ahead of the boxes although pack b was given after
  // them.
  EXPECT_EQ(Shown(), "1 | 1 | 1 | 6 | 7 | 8");
}

TEST_F(RewardsListTest, ShowsASingleReward) {
  _list.SetReward(Cards(4));
  EXPECT_EQ(Shown(), "1");
  _list.SetRewardWithQuantity(Cards(4));
  EXPECT_EQ(Shown(), "4");
  // Anything but boxes takes the same path as SetReward.
  _list.SetRewardWithQuantity(Coins(5));
  EXPECT_EQ(Shown(), "5");
  _list.SetFirstReward(WrappedRewardExtension::ToWrappedRewards({Gems(6), Coins(5)}));
  EXPECT_EQ(Shown(), "6");
  // An empty list still clears what was shown.
  _list.SetFirstReward({});
  EXPECT_EQ(Shown(), "");
}

TEST_F(RewardsListTest, ShowsTheAmountsBeforeABoost) {
  std::vector<std::shared_ptr<api::shared::IBaseReward>> base;
  // Gems get no base reward, so their view must leave its base amount blank.
  for (const auto& [type, value] : {std::pair(RewardType::Coins, 100), {RewardType::RewardPack, 3}}) {
    base.push_back(std::make_shared<api::shared::BaseReward>(api::shared::BaseReward{type, value}));
  }
  _list.SetRewardsWithBaseRewards({Coins(200), Gems(6), Pack("a")}, base);
  // RewardViews holds no orbs, so index 0 is the coins and 1 the gems, although the pack's orb
  // stands before them.
  const auto baseOf = [&](std::size_t index) {
    return _stage.TextOf(dynamic_cast<CurrencyRewardView&>(*_list.RewardViews()[index]).BaseAmount);
  };
  EXPECT_EQ(baseOf(0), "100");
  EXPECT_EQ(baseOf(1), "");
  EXPECT_EQ(_stage.TextOf(_list.RewardPackViews().at(0)->BaseAmount), "3");
}

TEST(FinalOrbsContainerTest, ShowsUpToThreeOrbs) {
  // The digits count the orbs at the centre, left and right anchors. One orb goes to the centre,
  // the second to the left and the third to the right; a fourth is dropped.
  for (const auto& [count, shown] : {std::pair(0, "000"), {1, "100"}, {2, "110"}, {3, "111"}, {4, "111"}}) {
    Stage stage;
    auto& view = stage.Open<FinalOrbsContainer>();
    view.SingleOrbScale = 2;
    // The packs are all of one kind, so the orbs are counted by pack and not by kind.
    view.Initialise(RewardPacksPayload(RewardSeq(std::vector<std::shared_ptr<IReward>>(count, Pack("a")))));
    std::string places;
    for (const auto* each : {&view.CentreAnchor, &view.LeftAnchor, &view.RightAnchor}) {
      places += std::to_string((*each)->Owner().GetAllInChildren<RewardPackView>().size());
    }
    EXPECT_EQ(places, shown);
    // SingleOrbScale applies only when there is exactly one orb.
    EXPECT_EQ(view.CentreAnchor->LocalScale().X, count == 1 ? 2 : 1);
  }
}

TEST(VariableCrmOrbViewTest, TellsTheAmountOfSeveralOrbs) {
  // An amount of 1 is not spelled out in either style. For 3, IncludesAmountInText moves X3 from
  // before the name to after it.
  const struct {
    int Amount;
    bool HasPlus, HasAmountInName;
    std::string Shown;
  } cases[] = {
      {1, false, false, "Rare"}, {3, false, false, "X3 Rare"}, {3, true, true, "+ Rare X3"}, {1, true, true, "+ Rare"}};
  for (const auto& each : cases) {
    Stage stage;
    auto& view = stage.Open<VariableCrmOrbView>();
    view.IncludesPlusInText = each.HasPlus;
    view.IncludesAmountInText = each.HasAmountInName;
    view.ApplyData({.AssetId = "reward_pack_gold", .Name = "Rare", .Amount = each.Amount});
    // An inactive Amount is invisible, so its text is left out whatever it holds.
    const std::string amount = view.Amount->Owner().IsActive() ? view.Amount->GetText() + " " : "";
    EXPECT_EQ(amount + view.OrbName->GetText(), each.Shown);
  }
}

}  // namespace
}  // namespace qs::rewards
