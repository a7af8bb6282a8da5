#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/zarnel/tiers/base_tier_upgrade_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {
namespace {

using rewards::RewardType;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;
using Rewards = std::vector<std::shared_ptr<rewards::Reward>>;
using Names = std::vector<std::string>;

std::shared_ptr<rewards::Reward> Label(const std::string& name) {
  api::shared::AllocatedItem item;
  item.InternalName = name;
  item.ItemType = api::shared::AllocatedItemType::Label;
  return std::make_shared<rewards::Reward>(rewards::samples::Item(std::move(item)));
}
std::shared_ptr<rewards::Reward> Box() { return std::make_shared<rewards::Reward>(rewards::samples::Box(7)); }
std::shared_ptr<rewards::Reward> ExtraBonus() {
  return std::make_shared<rewards::Reward>(1, RewardType::ExtraZarnelBonus, false);
}

// The names of the templates, without "(Clone)" or the like.
Names ChildrenOf(const GameObject& parent) {
  Names names;
  for (const auto& each : parent.Children()) names.push_back(each->Name());
  return names;
}

TEST(TierUpgrade, ShowsWhatTheTierBringsInARow) {
  const auto mission = Label("zarnel_tiers_mission_upgrade");
  struct {
    Rewards Rewards;
    bool IsTierFive;
    Names Row;
  } const cases[] = {
      {{}, true, {}},
      {{ExtraBonus()}, false, {"BonusReadyReward", "PlusIcon", "BonusUpgradeReward"}},
      {{Box(), mission}, false, {"PlusIcon", "MissionsUpgradeReward", "PlusIcon", "CollectablesBoxReward"}},
      {{mission}, false, {"MissionsUpgradeReward"}},
      {{Label("zarnel_tiers_zarnel_spin_to_win")}, true, {"SpinToWinZarnelReward", "TierFiveUpgradeReward"}},
      {{ExtraBonus()},
       true,
       {"BonusReadyReward", "PlusIcon", "BonusUpgradeReward", "PlusIcon", "TierFiveUpgradeReward"}},
  };
  for (const auto& each : cases) {
    views::ViewStage stage;
    auto& view = stage.Open<BaseTierUpgradeView>();
    const std::size_t before = view.RewardsContainer->Children().size();
    view.Configure({.IsTierFive = each.IsTierFive, .Rewards = each.Rewards});
    Names row = ChildrenOf(*view.RewardsContainer);
    row.erase(row.begin(), row.begin() + static_cast<std::ptrdiff_t>(before));
    EXPECT_THAT(row, ElementsAreArray(each.Row));
  }
}

TEST(TierUpgrade, RevealsTheRowStepByStepUntilItIsClosed) {
  views::ViewStage stage;
  auto& view = stage.Open<BaseTierUpgradeView>();
  view.InitialAnimationDelay = 1;
  view.AnimationDelayPerReward = 2;
  int closed = 0;
  view.CloseButtonClicked += [&] { ++closed; };
  view.Configure({.Rewards = {ExtraBonus()}});
  const auto shown = [&](float seconds) {
    stage.Wait(seconds);
    return std::ranges::count_if(view.RewardsContainer->Children(), [](const auto& each) {
      return each->Name() != "PlusIconX" && each->Rect().LocalScale().X == 1;
    });
  };
  const auto atFirst = shown(0.5f);
  EXPECT_EQ(shown(1) - atFirst, 1);
  EXPECT_EQ(shown(2) - atFirst, 2);
  stage.Tap(view.CloseButton);
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(shown(4) - atFirst, 2);
}

TEST(TierUpgrade, ExplainsTheRewardsOnASecondPage) {
  views::ViewStage stage;
  auto& view = stage.Open<BaseTierUpgradeView>();
  const auto& bonus = view.BonusTemplates->BonusUpgrades[1];
  const_cast<TierUpgradeBonus&>(bonus.Original()).AllocatedItemType = "zarnel_tiers_shop_perks";
  const std::size_t before = view.BonusUpgradesContainer->Children().size();
  view.Configure({.Rewards = {Label("zarnel_tiers_shop_perks"), Label("something else"), Box()},
                  .Tooltips = {std::make_shared<api::shared::ZarnelTooltips>(api::shared::ZarnelTooltips{
                      .Type = "zarnel_tiers_shop_perks", .Description = "More coins in the shop"})},
                  .IsV2Enabled = true});
  stage.Wait(1);
  stage.Tap(view.NextButton);
  EXPECT_EQ(view.BonusUpgradesContainer->Children().size(), before + 1);
  EXPECT_TRUE(stage.Shows("More coins in the shop"));
}

}  // namespace
}  // namespace qs::zarnel
