#include "client/features/jackpots/testing/fake_jackpot_tier.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/zarnel/tiers/ladder/rewards_container_view.h"
#include "engine/assets/assets.h"
#include "engine/ui/image.h"
#include "sandbox/test/journeys/journey.h"
#include "sandbox/window/window.h"

namespace qs::sandbox {
namespace {

using zarnel::RewardsContainerView;

// The ladder's own template on a plain host, with the season's track. Saves pictures in the folder for temporary files.
class TierLadderJourney : public Journey {
 protected:
  RewardsContainerView& OpenLadder() {
    _stage.Canvas().AddChild("Backdrop").Add<Image>().SetColor({0.07f, 0.06f, 0.13f});
    _stage.Find("Backdrop").Rect().Stretch();
    auto& view = *_stage.Open(*Assets::Current().BuiltIn().Load<GameObject>("TierLadder")).Get<RewardsContainerView>();
    view.Rect().SetSizeDelta({-300, -280});
    return view;
  }

  // A player who has reached the second tier.
  zarnel::MilestoneRewardsViewModel Model() {
    zarnel::MilestoneRewardsViewModel model;
    model.RewardTiers = *_stage.Get<rewards::ITierRewardsModel>().RewardTiers().Value();
    for (const auto& each : model.RewardTiers) {
      model.TierBadges[each] = _stage.Get<seasons::ISeasonAssetsDownloadManager>().GetBadgeSprite(each);
    }
    model.ZarnelBalance = 1200;
    model.CurrentTierIndex = 1;
    model.IntroAnimationSeen = true;
    model.TradeData = {
        .IsOffered = true, .Cost = 40, .HasEnoughDiamondsToUnlock = true, .NextMilestoneZarnelPoints = 2000};
    model.TopTierJackpotDecorator = std::make_shared<jackpots::FakeJackpotTier>("Top", 87'654'321);
    model.LeaderboardWidgetData = {
        .CurrentUserPlace = 2,
        .IsAnyTournamentRunning = true,
        .Users = {{.Name = "Mira", .Place = 1, .Points = 9400}, {.Place = 2, .Points = 8100}, {"Otis", 3, 7700}}};
    return model;
  }

  void SavePicture(const std::string& name) {
    SaveScreenshot(_stage.Engine().GetScene(), _stage.Screen(), testing::TempDir() + name + ".png");
  }
};

TEST_F(TierLadderJourney, ShowsTheTrackInBothForms) {
  StartToLobby();
  for (const bool isV2 : {false, true}) {
    auto& view = OpenLadder();
    auto model = Model();
    model.IsV2Enabled = isV2;
    std::vector<std::int64_t> collected;
    view.SetupSubView(model,
                      {&view, [&](auto milestone, int, Vector3) { collected.push_back(milestone->RequiredQSPoints); }});
    _stage.Wait(2);
    SavePicture(isV2 ? "tier_ladder_v2" : "tier_ladder");
    EXPECT_TRUE(_stage.Shows("Collect"));
    Destroy(view.Owner());
    _stage.Step();
  }
}

}  // namespace
}  // namespace qs::sandbox
