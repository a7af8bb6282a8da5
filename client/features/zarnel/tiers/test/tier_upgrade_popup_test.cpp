/*
 * Opens the tier upgrade popup with a tier as its payload and checks what reaches the neighbouring
 * models, and when. Wildcard boxes are handed over on opening, while the tier is marked as seen on
 * closing. The test runs for tier indexes 3 and 4, since the latter also brings boxes and a new
 * leaderboard.
 */
#include <gmock/gmock.h>

#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/collectables/testing/fake_collectables.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/seasons/testing/fake_season_assets.h"
#include "client/features/seasons/tournaments/testing/fake_leaderboard_model.h"
#include "client/features/zarnel/testing/fake_extra_tiers_v2_model.h"
#include "client/features/zarnel/tiers/ui/tier_upgrade_presenter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

// One object stands in for five models, so the test registers a single instance and reads the
// results from it. The two overrides record what the popup hands over: the number of boxes
// received and the ids of the tiers seen, repeats included.
struct UpgradeNeighbours final : Object,
                                 bonuses::FakeZarnelBonusModel,
                                 collectables::FakeWildCardsRewardsModel,
                                 missions::FakeMissionsModel,
                                 rewards::FakeTierRewardsModel,
                                 seasons::FakeSeasonAssets {
  using Interfaces = TypeList<IZarnelBonusModel, ICollectablesWildCardsRewardsModel, IMissionsModel, ITierRewardsModel,
                              ISeasonAssetsDownloadManager>;

  void AddCollectedWildCardRewards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> rewards) override {
    Wildcards += rewards.ToVector().size();
  }
  void SetUpgradedTierSeen(int tierId) override { Seen.push_back(tierId); }

  std::size_t Wildcards = 0;
  std::vector<int> Seen;
};

TEST(TierUpgradePopup, GivesThePlayerWhatTheTierBringsOnce) {
  // Each pass builds its own stage and fakes, so counts from index 3 cannot leak into index 4.
  for (const int index : {3, 4}) {
    views::ViewStage stage;
    const auto neighbours = Make<UpgradeNeighbours>();
    const auto leaderboard = Make<seasons::FakeLeaderboardModel>();
    const auto extraTiers = Make<FakeExtraTiersV2Model>();
    extraTiers->IsOn = true;
    stage.Container().Instance(neighbours).AsAllInterfaces();
    stage.Container().Instance(leaderboard).As<seasons::ILeaderboardModel>();
    stage.Container().Instance(extraTiers).As<IExtraTiersV2Model>();
    stage.Presenters().Bind<TierUpgradeView, TierUpgradePresenter>();

    const auto tier = std::make_shared<rewards::RewardTier>(rewards::RewardTier{.Id = 7, .TierIndex = index});
    if (index == 4) {
      // Two boxes are given but one is expected to arrive: the box created with false must be left
      // out.
      tier->Rewards = {std::make_shared<rewards::Reward>(rewards::samples::Box(1)),
                       std::make_shared<rewards::Reward>(rewards::samples::Box(1, false))};
    }
    neighbours->ServerTier.Set(tier);
    auto& view =
        stage.OpenView<TierUpgradeView>(views::ViewDefinitions::TierUpgradeView, {.Payload = views::Payload(tier)});
    EXPECT_EQ(neighbours->Wildcards, index == 4 ? 1u : 0u);
    stage.PressBack();  // does nothing
    // Neither opening the popup nor pressing back may mark the tier as seen, or a player could
    // miss it.
    EXPECT_TRUE(neighbours->Seen.empty());

    auto& close = *view.Container->GetInChildren<BaseTierUpgradeView>()->CloseButton;
    close.Click();
    // The popup is still closing at this point. A second click must not add another 7 to the seen
    // tiers or raise the stack to 2.
    close.Click();
    EXPECT_THAT(neighbours->Seen, testing::ElementsAre(7));
    EXPECT_EQ(neighbours->Stack.Value(), 1);
    EXPECT_EQ(neighbours->ShownTier.Value(), tier);
    EXPECT_EQ(leaderboard->HasNewLeaderboard, index == 4);
    stage.WaitUntil([&] { return !stage.Views().IsViewOpen(*views::ViewDefinitions::TierUpgradeView); });
  }
}

}  // namespace
}  // namespace qs::zarnel
