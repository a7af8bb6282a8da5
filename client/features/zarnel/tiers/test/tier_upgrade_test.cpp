/*
 * Checks the tier upgrade view on its own, without a presenter: each test configures it with
 * rewards and looks at the objects it creates. Covered are the order of the reward row, the timing
 * of its reveal, and the second page, which explains rewards by matching templates and tooltips.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/zarnel/tiers/base_tier_upgrade_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {
namespace {

using rewards::RewardType;
using testing::ElementsAreArray;
using Rewards = std::vector<std::shared_ptr<rewards::Reward>>;
using Names = std::vector<std::string>;

// The view recognises such a reward by its internal name, so the name alone decides which template
// it gets.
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

// Names come in child order, which is what lets a test compare a whole row, plus icons included.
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
      {{Box(), mission}, false, {"MissionsUpgradeReward", "PlusIcon", "CollectablesBoxReward"}},
      {{mission}, false, {"MissionsUpgradeReward"}},
      {{Label("zarnel_tiers_zarnel_spin_to_win")}, true, {"SpinToWinZarnelReward", "TierFiveUpgradeReward"}},
      {{ExtraBonus()},
       true,
       {"BonusReadyReward", "PlusIcon", "BonusUpgradeReward", "PlusIcon", "TierFiveUpgradeReward"}},
  };
  for (const auto& each : cases) {
    views::ViewStage stage;
    auto& view = stage.Open<BaseTierUpgradeView>();
    view.Configure({.IsTierFive = each.IsTierFive, .Rewards = each.Rewards});
    EXPECT_THAT(ChildrenOf(*view.RewardsContainer), ElementsAreArray(each.Row));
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
  // Waits further and counts the children at full scale, so the times add up over the calls. With
  // a delay of 1 and then 2 per reward, the first child is due at 1 second and the second at 3.
  // The checks at 0.5, 1.5 and 3.5 seconds therefore find 0, 1 and 2.
  const auto shownAfter = [&](float seconds) {
    stage.Wait(seconds);
    return std::ranges::count_if(view.RewardsContainer->Children(),
                                 [](const auto& each) { return each->Rect().LocalScale().X == 1; });
  };
  EXPECT_EQ(shownAfter(0.5f), 0);
  EXPECT_EQ(shownAfter(1), 1);
  EXPECT_EQ(shownAfter(2), 2);
  stage.Tap(view.CloseButton);
  EXPECT_EQ(closed, 1);
  // The third child would be due at 5 seconds. At 7.5 it is still missing, because closing stops
  // the reveal.
  EXPECT_EQ(shownAfter(4), 2);
}

TEST(TierUpgrade, ExplainsTheRewardsOnASecondPage) {
  views::ViewStage stage;
  utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({{"PERK", "Now: {0}"}});
  const auto explanation = GrowTemplate<TierUpgradeBonus>();
  // The same type has to appear in this template, in the tooltip and as the name of the reward for
  // an explanation to be shown.
  explanation->Get<TierUpgradeBonus>()->AllocatedItemType = "zarnel_tiers_shop_perks";
  explanation->Get<TierUpgradeBonus>()->BonusText->TranslationKey = "PERK";
  const auto explanations = GrowData<TierUpgradeBonusProvider>(Growth::Minimal);
  // Leaves exactly one template in the provider, so the number of explanations depends on the
  // rewards alone.
  explanations->BonusUpgrades.Clear();
  explanations->BonusUpgrades.Add().Set(explanation);
  auto& view = stage.Open<BaseTierUpgradeView>();
  // Has to be set before Configure, which builds the pages from it.
  view.BonusTemplates = explanations;

  const auto tooltip = std::make_shared<api::shared::ZarnelTooltips>(
      api::shared::ZarnelTooltips{.Type = "zarnel_tiers_shop_perks", .Description = "More coins in the shop"});
  view.Configure({.Rewards = {Label("zarnel_tiers_shop_perks"), Label("something else"), Box()},
                  .Tooltips = {tooltip},
                  .IsV2Enabled = true});
  stage.Wait(1);
  EXPECT_EQ(view.FadePagesView->ObjectContainer->Children().size(), 1u);
  stage.Tap(view.NextButton);
  // Three rewards were given, but the other label and the box have neither template nor tooltip
  // and are left out. The tooltip's description fills the {0} of the translated text.
  ASSERT_EQ(view.BonusUpgradesContainer->Children().size(), 1u);
  EXPECT_EQ(stage.TextOf(view.BonusUpgradesContainer), "Now: More coins in the shop");
}

}  // namespace
}  // namespace qs::zarnel
