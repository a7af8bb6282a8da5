/*
 * Plays the new-season screen on a staged client with a scripted backend, from the summary of the
 * last season to the seasons screen. Continuing from the summary sends the requests for the bonus
 * and for marking the season as seen, and the buttons of the new season can be tapped once these
 * have succeeded. The tests prepare the initial data, open the view and check what is shown and
 * sent. They tell the server balance from the displayed one, which catches up later.
 */
#include "client/core/app/ui_state_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/challenges/testing/fake_seasonal_challenges_model.h"
#include "client/features/seasons/turnover/test/turnover_fixture.h"
#include "client/features/seasons/turnover/ui/new_season_view.h"
#include "client/features/seasons/turnover/ui/season_change_uncollected_rewards_popup.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "engine/scene/game_object.h"

namespace qs::seasons {
namespace {

using app::UIState;
using testing::ElementsAre;
using testing::HasSubstr;
using views::ViewDefinitions;

// Adds a bonus reward to the fake challenges; it is null until a test sets it.
struct WaitingChallenge final : Object, FakeSeasonalChallengesModel {
  std::shared_ptr<api::shared::IUncollectedReward> UncollectedBonusReward() const override { return Reward; }

  std::shared_ptr<api::shared::IUncollectedReward> Reward;
};

class NewSeasonTest : public TurnoverFixture {
 protected:
  // Starts the stage, so changes to the initial data have to be made before this call.
  NewSeasonView& Open() {
    _stage.Start();
    return Reach<NewSeasonView>(ViewDefinitions::NewSeasonView);
  }
  wallet::IZarnelWalletModel& Points() { return _stage.Get<wallet::IZarnelWalletModel>(); }
  // The text has markup in front of the number. Tests match a zero together with the bracket
  // before it, as a bare 0 would also fit the end of 340.
  std::string PointsOfLastSeason(const NewSeasonView& view) {
    return _stage.TextOf(view.PreviousSeason->ZarnelCollectedText);
  }
};

TEST_F(NewSeasonTest, SumsUpTheLastSeasonAndPaysTheHeadStartOnce) {
  OfferHeadStart();
  auto& view = Open();
  EXPECT_TRUE(_stage.Get<app::IUIStateModel>().GetActiveStatus(UIState::SeasonNew));
  EXPECT_THAT(_stage.TextOf(view.PreviousSeason->DurationText),
              testing::AllOf(testing::StartsWith("5 "), HasSubstr(" - 2 ")));
  EXPECT_THAT(_stage.TextOf(view.PreviousSeason->BiggestWinText), HasSubstr("5,000"));
  EXPECT_EQ(_stage.TextOf(view.PreviousSeason->ObjectivesCompletedText), "12");
  // The points count up from zero and have reached 340 six seconds later.
  EXPECT_THAT(PointsOfLastSeason(view), testing::EndsWith(">0"));
  _stage.Wait(6);
  EXPECT_THAT(PointsOfLastSeason(view), HasSubstr("340"));
  // Looking at the summary collects nothing; the request goes out after the tap below.
  EXPECT_EQ(Sent(kCollectBonus), 0u);

  _stage.Tap(view.PreviousSeason->ContinueButton);
  // Blocked until the backend has answered. By then the bonus and the seen mark must have been
  // sent once each.
  EXPECT_FALSE(_stage.CanTap(view.NewSeason->ContinueButton));
  _stage.WaitUntil([&] { return _stage.CanTap(view.NewSeason->ContinueButton); });
  EXPECT_TRUE(_stage.Shows("Silver"));
  EXPECT_EQ(Sent(kCollectBonus), 1u);
  EXPECT_EQ(Sent(kSeen), 1u);
  EXPECT_EQ(Points().ServerBalance().Value(), 250);

  _stage.Tap(view.NewSeason->ContinueButton);
  EXPECT_THAT(_seasonsScreen->Opened, ElementsAre(UIState::Rewards));
  // The server balance had the 250 before this tap; the displayed one must have them after it.
  EXPECT_EQ(Points().DisplayBalance().Value(), 250);
  // The button is blocked after use, so a second tap cannot open the seasons screen again.
  EXPECT_FALSE(_stage.CanTap(view.NewSeason->ContinueButton));
}

// Taps at once, without the wait in which the summary counts up its points.
TEST_F(NewSeasonTest, LetsTheHeadStartFlyFirstAlsoForAQuickPlayer) {
  OfferHeadStart();
  auto& view = Open();
  // Fails the test if the view asks for a new display balance. It is attached before the tap and
  // so covers the whole run, with the five seconds at the end.
  view.RequestZarnelDisplayBalanceUpdate += [] { ADD_FAILURE() << "the strike would count the head start"; };
  _stage.Tap(view.PreviousSeason->ContinueButton);
  _stage.WaitUntil([&] { return _stage.CanTap(view.NewSeason->ContinueButton); });
  _stage.Wait(5);
}

TEST_F(NewSeasonTest, ShowsTheFirstSeasonAtOnce) {
  // Without a previous season the summary stays hidden and the new season needs no tap to appear.
  // No head start is offered either, so no bonus may be requested.
  Change({{"previous_season_info", nullptr}});
  auto& view = Open();
  EXPECT_FALSE(view.PreviousSeason->Container->IsActive());
  _stage.WaitUntil([&] { return _stage.CanTap(view.NewSeason->MissionsButton); });
  EXPECT_EQ(Sent(kCollectBonus), 0u);
  _stage.Tap(view.NewSeason->MissionsButton);
  EXPECT_THAT(_seasonsScreen->Opened, ElementsAre(UIState::Missions));
}

// The bonus is collected first, even if an earlier visit has done so.
TEST_F(NewSeasonTest, PaysTheHeadStartOfSeasonalChallenges) {
  OfferHeadStart();
  // Marked as collected, yet the bonus request must still go out before the one for the challenge
  // reward.
  _stage.InitData["bonuses"] = Json::Parse(R"([{"type": "zarnel_headstart_bonus", "amount": 250, "collected": true}])");
  const auto challenges = Make<WaitingChallenge>();
  challenges->Challenges.push_back(std::make_shared<SeasonalChallengeData>());
  challenges->Reward = std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
      .UncollectedRewardId = 9, .Item = rewards::samples::Value(rewards::RewardType::Zarnel, 60)});
  // Has to happen before Open starts the stage, so that the client works with this fake.
  _stage.Container().Instance(challenges).As<ISeasonalChallengesModel>().Override();
  // The id 9 ties this list to the reward in the fake and to the answer for the collection.
  _stage.Backend().Answer("POST /api/rewards/uncollected", {.Body = R"({"uncollected_rewards": [
      {"uncollected_reward_id": 9, "source": "seasonal_challenge_objective", "item": {"type": "zarnel", "value": 60}}]})"});
  std::size_t bonusesBefore = 0;
  // Notes how many bonus requests had gone out when the reward request arrives. A count taken at
  // the end could not show the order. The 310 in the answer are the 250 of the head start and the
  // 60 of the challenge.
  _stage.Backend().Answer(kCollectRewards, [&](const SentRequest&) {
    bonusesBefore = Sent(kCollectBonus);
    return ScriptedAnswer{.Body = R"({"collected_rewards": [{"id": 9}],
        "user": {"currencies": [{"type": "zarnel", "value": 310, "update_version": 1001}]}})"};
  });
  auto& view = Open();
  _stage.Tap(view.PreviousSeason->ContinueButton);
  _stage.WaitUntil([&] { return _stage.CanTap(view.NewSeason->ContinueButton); });
  EXPECT_EQ(bonusesBefore, 1u);
  EXPECT_EQ(Sent(kCollectRewards), 1u);
  // Both sums are collected by now, but the display holds still until the tap below brings it to
  // 310.
  EXPECT_EQ(Points().DisplayBalance().Value(), 0) << "the points have yet to fly";
  _stage.Tap(view.NewSeason->ContinueButton);
  EXPECT_EQ(Points().DisplayBalance().Value(), 310);
}

TEST_F(NewSeasonTest, OffersEverythingAgainAfterAFailure) {
  OfferHeadStart();
  ChangePrevious("zarnel_collected", 0);
  // Each round lets one request fail once, then restarts and expects the view to be offered again.
  // In the second round the bonus gets through and the seen mark fails.
  for (const char* route : {kCollectBonus, kSeen}) {
    SCOPED_TRACE(route);
    _stage.Backend().AnswerOnce(route, {.Status = 400});
    // Only the first round has to start the stage, as the restart does so for the second. The
    // comparison is one of pointers, which works because the loop takes its routes from the same
    // constants.
    auto& view = route == kCollectBonus ? Open() : Reach<NewSeasonView>(ViewDefinitions::NewSeasonView);
    _stage.Tap(view.PreviousSeason->ContinueButton);
    _stage.WaitUntil([&] { return _stage.Shows("ERROR_BONUS_INVALID"); });
    EXPECT_FALSE(_stage.CanTap(view.NewSeason->ContinueButton));
    _stage.Restart();
    _stage.Wait(1);
  }
  // Both failures are used up, so the third visit gets through.
  auto& view = Reach<NewSeasonView>(ViewDefinitions::NewSeasonView);
  _stage.Tap(view.PreviousSeason->ContinueButton);
  _stage.WaitUntil([&] { return _stage.CanTap(view.NewSeason->ContinueButton); });
}

TEST_F(NewSeasonTest, ShowsTheCreditedRewardsBeforeItResetsThePoints) {
  // The rewards are credited already and come in a pack, with points among them.
  ChangePrevious("autocollected_rewards", Json::Parse(R"([{"type": "reward_pack", "value": {"reward_pack_id": 7,
      "asset_id": "reward_pack_gold", "rewards": [{"type": "coins", "value": 5}, {"type": "zarnel", "value": 77}]}}])"));
  auto& view = Open();
  auto& popup = Reach<SeasonChangeUncollectedRewardsView>(ViewDefinitions::SeasonChangeUncollectedRewardsPopup);
  _stage.Wait(6);
  // Six seconds would be enough to count to 340, but the count waits until the popup has closed.
  EXPECT_THAT(PointsOfLastSeason(view), testing::EndsWith(">0"));
  // The points of the pack are left out of what is shown.
  EXPECT_FALSE(_stage.Shows("77"));
  // Going back does not close the popup: its button can still be tapped afterwards.
  _stage.PressBack();
  _stage.Tap(popup.ClaimButton);
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::SeasonChangeUncollectedRewardsPopup); });
  _stage.Wait(6);
  EXPECT_THAT(PointsOfLastSeason(view), HasSubstr("340"));
  // The popup was only there to show the rewards, so claiming sends no request.
  EXPECT_EQ(Sent(kCollectRewards), 0u);
}

// The milestones that the head start brings are not announced, but later ones are.
TEST_F(NewSeasonTest, EndsTheHeadStartWhenItCloses) {
  OfferHeadStart();
  // The one milestone needs 0 points and is thus reached from the start. It is the single reward
  // counted below.
  _stage.InitData["zarnel_reward_set"] = Json::Parse(R"({"zarnel_tiers": [{"id": 1, "name": "Bronze", "from": 0,
      "milestones": [{"amount": 0, "rewards": [{"type": "coins", "value": 5}]}]}]})");
  _stage.InitData["user"] =
      Json::Parse(R"({"game_account_id": "1", "profile_language": "en", "zarnel": {"tier_id": 1}})");
  Open();
  auto& tiers = _stage.Get<rewards::ITierRewardsModel>();
  EXPECT_TRUE(tiers.IsHeadStartInProgress());
  EXPECT_EQ(tiers.RecentlyReceivedRewards().size(), 1u);
  // Closes the view from outside and not by one of its buttons; the head start has to end all the
  // same.
  _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer(ViewDefinitions::NewSeasonView->LayerId);
  _stage.WaitUntil([&] { return !tiers.IsHeadStartInProgress(); });
}

}  // namespace
}  // namespace qs::seasons
