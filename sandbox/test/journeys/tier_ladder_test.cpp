/*
 * Opens the tier ladder's view by itself over a running client and checks what it does with a
 * model made by hand. The tiers and badges in that model come from the client's own services, so
 * each test goes to the lobby first, then opens the ladder, and only then hands over the model.
 * Taps come back through callbacks that merely record them. Pictures are saved along the way, but
 * no check depends on them.
 */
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

using testing::ElementsAre;
using zarnel::RewardsContainerView;

// The ladder's own template on a plain host, with the season's track. Saves pictures in the folder for temporary files.
class TierLadderJourney : public Journey {
 protected:
  RewardsContainerView& OpenLadder() {
    auto& backdrop = _stage.Canvas().AddChild("Night");
    backdrop.Add<Image>().SetColor({0.07f, 0.06f, 0.13f});
    backdrop.Rect().Stretch();
    auto& view = *_stage.Open(*Assets::Current().BuiltIn().Load<GameObject>("TierLadder")).Get<RewardsContainerView>();
    view.Rect().SetSizeDelta({-300, -280});
    return view;
  }

  // A player who has reached the second tier.
  zarnel::MilestoneRewardsViewModel Model() {
    zarnel::MilestoneRewardsViewModel model;
    // The season's track must be loaded by now, which is why the tests call StartToLobby() before
    // this.
    model.RewardTiers = *_stage.Get<rewards::ITierRewardsModel>().RewardTiers().Value();
    for (const auto& each : model.RewardTiers) {
      model.TierBadges[each] = _stage.Get<seasons::ISeasonAssetsDownloadManager>().GetBadgeSprite(each);
    }
    model.ZarnelBalance = 1200;
    // Tiers count from 0 here, so 1 is the second.
    model.CurrentTierIndex = 1;
    model.IntroAnimationSeen = true;
    model.TradeData = {
        .IsOffered = true, .Cost = 40, .HasEnoughDiamondsToUnlock = true, .NextMilestoneZarnelPoints = 2000};
    // The jackpot is found on the screen by its digits later, as 87,654,321.
    model.TopTierJackpotDecorator = std::make_shared<jackpots::FakeJackpotTier>("Top", 87'654'321);
    // The row in second place has no name and matches the place of CurrentUser.
    model.LeaderboardWidgetData = {
        .CurrentUser = {.Place = 2},
        .IsAnyTournamentRunning = true,
        .Users = {{.Name = "Mira", .Place = 1, .Points = 9400}, {.Place = 2, .Points = 8100}, {"Otis", 3, 7700}}};
    return model;
  }

  // TempDir() already ends with a separator, so the name can follow it directly.
  void SavePicture(const std::string& name) {
    SaveScreenshot(_stage.Engine().GetScene(), _stage.Screen(), testing::TempDir() + name + ".png");
  }
};

TEST_F(TierLadderJourney, LeadsFromTheMilestonesToTheJackpot) {
  StartToLobby();
  auto& view = OpenLadder();
  std::vector<std::int64_t> collected;
  std::vector<std::string> leaderboards;
  view.LeaderboardButtonClicked += [&](const std::string& location) { leaderboards.push_back(location); };
  // The callback only notes the points that the milestone requires, so what the view shows after a
  // tap is its own doing and not an answer from the backend.
  view.SetupSubView(Model(),
                    {&view, [&](auto milestone, int, Vector3) { collected.push_back(milestone->RequiredQSPoints); }});
  _stage.Wait(2);
  SavePicture("tier_ladder");
  // The balance of 1,200 covers this milestone, which requires 500. After one tap the button must
  // refuse a second, so that no reward is collected twice.
  Tap({view, "TierLadderMilestone[1]/Collect"});
  EXPECT_THAT(collected, ElementsAre(500));
  EXPECT_FALSE(CanTap({view, "TierLadderMilestone[1]/Collect"}));
  EXPECT_EQ(_stage.TextOf({view, "TierLadderMilestone[1]/Collect"}), "Collected");

  const Part leaderboard(view, "TierLadderJackpot/Leaderboard");
  // The jackpot lies further along the list. Each round drags by 150 and waits for the list to
  // settle, and the loop ends as soon as the button can be tapped, or after 20 rounds, when the
  // tap below fails the test.
  for (int i = 0; i < 20 && !CanTap(leaderboard); ++i) {
    _stage.Drag(view.ListContainerView, {0, 150});
    _stage.Wait(1);
  }
  SavePicture("tier_ladder_jackpot");
  EXPECT_TRUE(_stage.Shows("87,654,321"));
  Tap(leaderboard);
  EXPECT_THAT(leaderboards, ElementsAre("banner"));
}

TEST_F(TierLadderJourney, OpensATierAndExplainsItsPerks) {
  StartToLobby();
  auto& view = OpenLadder();
  auto model = Model();
  model.IsV2Enabled = true;
  view.SetupSubView(model, nullptr);
  _stage.Wait(2);
  SavePicture("tier_ladder_v2");
  // Close the second tier, and open the fourth.
  const auto isOpen = [&](const char* milestone) { return _stage.Find({view, milestone}).Rect().Size().Y > 0; };
  // A milestone counts as open while it has a height, so a folded one can still be found. The
  // ladder starts with the player's tier, index 1, unfolded and the fourth, index 3, folded;
  // milestones 3 and 6 stand for these two.
  EXPECT_TRUE(isOpen("TierLadderMilestone[3]"));
  EXPECT_FALSE(isOpen("TierLadderMilestone[6]"));
  Tap({view, "TierLadderTierV2[1]/Expand"});
  Tap({view, "TierLadderTierV2[3]/Expand"});
  _stage.Wait(1);
  EXPECT_FALSE(isOpen("TierLadderMilestone[3]"));
  EXPECT_TRUE(isOpen("TierLadderMilestone[6]"));
  Tap({view, "TierLadderTierV2[3]/TierPerkBonusReady"});
  WaitForWords("A bonus game, ready to play");
  SavePicture("tier_ladder_v2_open");
}

}  // namespace
}  // namespace qs::sandbox
