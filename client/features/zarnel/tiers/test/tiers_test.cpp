/*
 * Covers the logic behind the tiers that needs no screen: progress and uncollected rewards of a
 * tier, the search for milestones and tooltips, the choice of templates, and the model that holds
 * the feature flag and the intro state. The first tests call plain functions on tiers built in
 * place. The model is instead resolved from a container with fake flags, and reacts to flag
 * changes and to player data published through the router.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/features/zarnel/tiers/reward_tier_extensions.h"
#include "client/features/zarnel/tiers/rewards_tier_provider.h"
#include "client/features/zarnel/tiers/tier_extensions.h"
#include "client/features/zarnel/tiers/tier_reward_provider_v2.h"
#include "engine/testing/stage.h"

namespace qs::zarnel {
namespace {

using rewards::RewardType;
using testing::ElementsAre;

// The milestone holds one uncollected reward, and its type is what the search by type looks at.
std::shared_ptr<rewards::RewardMilestone> MilestoneAt(std::int64_t points, RewardType reward = RewardType::Coins) {
  const auto milestone = std::make_shared<rewards::RewardMilestone>();
  milestone->RequiredQSPoints = points;
  milestone->Rewards = {std::make_shared<rewards::Reward>(1, reward, false)};
  return milestone;
}

TEST(RewardTierExtensionsTest, MeasuresTheProgressInATier) {
  // Four milestones make three steps. At 49 points the tier has not begun, so the milestone at 10
  // does not count yet. At 50 it does and gives 1/3, 250 also passes 200 and gives 2/3, and 300
  // completes the tier. More points, such as 900, must not push the result above 1.
  const rewards::RewardTier tier{.From = 50,
                                 .Milestones = {MilestoneAt(10), MilestoneAt(200), MilestoneAt(300), MilestoneAt(400)}};
  for (const auto& [balance, thirds] : {std::pair(49, 0), {50, 1}, {250, 2}, {300, 3}, {900, 3}}) {
    EXPECT_FLOAT_EQ(RewardTierExtensions::GetTierProgress(tier, balance), static_cast<float>(thirds) / 3) << balance;
  }
  // A single milestone makes zero steps, which must give 0 and not a division by zero.
  EXPECT_EQ(RewardTierExtensions::GetTierProgress({.Milestones = {MilestoneAt(10)}}, 20), 0) << "has no steps";
}

TEST(RewardTierExtensionsTest, FindsRewardsToCollect) {
  const rewards::RewardTier tier{.Milestones = {MilestoneAt(100), MilestoneAt(200)}};
  EXPECT_FALSE(RewardTierExtensions::HasAnyUncollectedRewards(tier, 99));
  EXPECT_TRUE(RewardTierExtensions::HasAnyUncollectedRewards(tier, 100));
  // The tier is const, but it holds its rewards through shared pointers, so they can still change.
  // With the first one collected, 100 points leave nothing to collect until 200 reaches the second
  // milestone.
  tier.Milestones[0]->Rewards[0]->SetIsCollected(true);
  EXPECT_FALSE(RewardTierExtensions::HasAnyUncollectedRewards(tier, 100));
  EXPECT_TRUE(RewardTierExtensions::HasAnyUncollectedRewards(tier, 200));
}

TEST(TierExtensionsTest, FindsMilestonesAndTooltips) {
  const rewards::RewardTier tier{
      .Milestones = {MilestoneAt(1), MilestoneAt(2, RewardType::Gems), MilestoneAt(3, RewardType::Zarnel)}};
  // The result keeps the order of the tier, not that of the requested types: coins come first
  // although Zarnel was named first.
  EXPECT_THAT(TierExtensions::GetMilestonesWith(tier, {RewardType::Zarnel, RewardType::Coins}),
              ElementsAre(tier.Milestones[0], tier.Milestones[2]));

  TierExtensions::Tooltips tooltips;
  for (const auto& [type, text] : {std::pair("bonus", "first"), {"bonus", "second"}}) {
    tooltips.push_back(std::make_shared<api::shared::ZarnelTooltips>(api::shared::ZarnelTooltips{type, text}));
  }
  // With two entries of the same type the first wins. The comparison is case-sensitive, and a miss
  // gives an empty text.
  EXPECT_EQ(TierExtensions::GetTooltipDescription(tooltips, "bonus"), "first");
  EXPECT_EQ(TierExtensions::GetTooltipDescription(tooltips, "Bonus"), "");
}

TEST(TierProvidersTest, HaveATemplateForEachTierAndPerk) {
  Stage stage;
  const auto& tiers = stage.Open<RewardsTierProvider>();
  // Addresses are compared to prove that the provider returns its own template and not an equal
  // copy. Index 2 has no template of its own and gets the default.
  EXPECT_EQ(&tiers.GetV2TemplateForTier(1), &tiers.V2Tiers[1]);
  EXPECT_EQ(&tiers.GetV2TemplateForTier(2), &tiers.DefaultV2Tier);

  const auto perks = GrowData<TierRewardProviderV2>();
  const auto templateFor = [&](const char* name, api::shared::AllocatedItemType type) {
    api::shared::AllocatedItem item;
    item.InternalName = name;
    item.ItemType = type;
    return perks->GetRewardTemplate(rewards::Reward(rewards::samples::Item(std::move(item))));
  };
  using enum api::shared::AllocatedItemType;
  EXPECT_EQ(templateFor("zarnel_tiers_mission_upgrade", Label), &perks->MissionsUpgrade);
  EXPECT_EQ(templateFor("zarnel_tiers_zarnel_spin_to_win", Label), &perks->ZarnelSpinToWin);
  EXPECT_EQ(templateFor("zarnel_tiers_bonus_upgrade", Label), &perks->BonusUpgrade);
  EXPECT_EQ(templateFor("zarnel_tiers_tier5_jackpot", Label), &perks->TierFiveJackpotUpgrade);
  EXPECT_EQ(templateFor("zarnel_tiers_daily_spin_upgrade", Label), &perks->DailySpinUpgrade);
  EXPECT_EQ(templateFor("zarnel_tiers_shop_perks", Label), &perks->ShopPerks);
  // A known name is not enough: the item must also be a label. Whatever matches nothing gives
  // null, which callers have to expect.
  EXPECT_EQ(templateFor("zarnel_tiers_shop_perks", GameUnlock), nullptr);
  EXPECT_EQ(templateFor("another", Label), nullptr);
  // This reward carries no named item and is found by its reward type.
  EXPECT_EQ(perks->GetRewardTemplate({1, RewardType::ExtraZarnelBonus, false}), &perks->BonusReady);
  EXPECT_EQ(perks->GetRewardTemplate({1, RewardType::Coins, false}), nullptr);
}

TEST(ExtraTiersV2ModelTest, FollowsItsFlagAndRemembersTheIntro) {
  Stage stage;
  const auto flags = Make<app::FakeFeatureFlagsModel>();
  stage.Container().Instance(flags).As<app::IFeatureFlagsModel>();
  stage.Container().Bind<network::DataRouterService>().As<network::IDataRouterService>();
  stage.Container()
      .Bind<analytics::RecordingAnalytics>()
      .As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
  app::BindSlot(stage.Container(), "PersistentStoreModel");
  app::BindSlot(stage.Container(), "ExtraTiersV2Installer");
  auto& model = stage.Container().Get<IExtraTiersV2Model>();
  std::vector<bool> seen;
  // Records the flag as it stands at each event. The handler is attached before anything is
  // initialised, so the first event is caught too.
  model.OnInitialized += [&] { seen.push_back(model.IsFeatureEnabled()); };
  EXPECT_FALSE(model.IsInitialized());
  for (const auto& each : stage.Container().All<IInitialisable>()) each->Initialize();
  EXPECT_TRUE(model.IsInitialized());
  // The flag is inserted before the availability changes, because that change makes the model read
  // it again. In the reverse order the second value seen would be false.
  flags->Enabled.insert("zarnel_extra_tiers_v2");
  flags->Available.Set(true);
  EXPECT_THAT(seen, ElementsAre(false, true));

  EXPECT_FALSE(model.IsIntroAnimationViewed());
  model.SetIntroAnimationViewed();
  EXPECT_TRUE(model.IsIntroAnimationViewed());
  model.ResetIntroAnimationViewed();
  EXPECT_FALSE(model.IsIntroAnimationViewed());

  model.SetIntroAnimationViewed();
  // Each pass checks before it publishes, so a check judges the account of the pass before. The
  // first "guest" must not clear the intro, nor may the same account arriving again. The change to
  // "other" does, which the check after the loop confirms.
  for (const char* account : {"guest", "guest", "other"}) {
    EXPECT_TRUE(model.IsIntroAnimationViewed());
    stage.Container().Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
        std::make_shared<api::shared::Player>(api::shared::Player{.GameAccountId = account}));
  }
  EXPECT_FALSE(model.IsIntroAnimationViewed()) << "another player has not seen it";
}

}  // namespace
}  // namespace qs::zarnel
