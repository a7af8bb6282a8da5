/*
 * Plays the end of a season on a staged client with a scripted backend. Some tests let the clock
 * run past the end, accept the popup and expect the next season, or the offer of a restart if a
 * request fails. Another starts with a reward left from the last season and expects its popup to
 * return until the collection succeeds.
 */
#include "client/features/seasons/turnover/test/turnover_fixture.h"
#include "client/features/seasons/turnover/ui/season_change_uncollected_rewards_popup.h"
#include "client/features/seasons/turnover/ui/season_end_view.h"
#include "engine/testing/test_clock.h"

namespace qs::seasons {
namespace {

using views::ViewDefinitions;

class SeasonEndPopupTest : public TurnoverFixture {
 protected:
  // With the season marked as seen, SeasonNewHandler opens nothing that could get in the way of
  // these popups.
  SeasonEndPopupTest() { Change({{"season_info_popup_seen", true}}); }

  // Brings the client to the point where the season-end popup can be accepted.
  SeasonEndView& ReachTheEnd() {
    Change({{"time_left", 20}});
    _stage.StartToLobby();
    _stage.Backend().Answer(kUpdate, {.Body = R"({"season": {"name": "Autumn", "time_left": 900,
        "season_info_popup_seen": true}})"});
    // The season had 20 seconds left, so 21 lead one second past its end.
    _stage.Clock().Advance(TimeSpan::FromSeconds(21));
    auto& popup = Reach<SeasonEndView>(ViewDefinitions::SeasonEndPopup);
    EXPECT_FALSE(_stage.CanTap(popup.AcceptButton));
    // Two seconds before the minimum window is over the button must still be blocked. It has to
    // open before the full window ends, and going back in between must not close the popup.
    _stage.Wait(SeasonInfo::MinimumSeasonReloadWindow - 2);
    EXPECT_FALSE(_stage.CanTap(popup.AcceptButton));
    _stage.PressBack();
    _stage.WaitUntil([&] { return _stage.CanTap(popup.AcceptButton); }, SeasonInfo::SeasonReloadWindow);
    return popup;
  }
  std::string Season() { return _stage.Get<ISeasonModel>().CurrentSeason().Value()->Name; }
};

TEST_F(SeasonEndPopupTest, LeadsIntoTheNextSeason) {
  constexpr const char* kStarMap = "GET /api/starscapes/v2";
  // Switches the star map on, so that its requests can be counted below.
  _stage.Settings["feature_flags"] = JsonArray{JsonObject{{"name", "starscapes_feature_flag"}, {"value", "enabled"}}};
  _stage.Settings["starscapes_v2_url"] = "on";
  _stage.Backend().Answer("GET /api/user_flags",
                          {.Body = R"({"flags": {"starscapes_nonlinear_onboarding_seen": true}})"});
  _stage.Backend().Answer(kStarMap, {.Body = R"({"user_status": {}, "sectors": []})"});
  auto& popup = ReachTheEnd();
  // Missions may have been fetched before the tap, so the check below asks for more than this
  // count and not for a fixed number.
  const std::size_t fetches = Sent("POST /api/missions");
  // The old season stays in place until the player accepts.
  EXPECT_EQ(Season(), "Summer");
  _stage.Tap(popup.AcceptButton);
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::SeasonEndPopup); });
  EXPECT_EQ(Season(), "Autumn");
  EXPECT_EQ(Sent(kUpdate), 1u);
  EXPECT_EQ(Sent(kStarMap), 2u);
  EXPECT_GT(Sent("POST /api/missions"), fetches);
}

class FailedSeasonUpdate : public SeasonEndPopupTest, public testing::WithParamInterface<const char*> {};

// Either request failing alone has to lead to the same offer.
INSTANTIATE_TEST_SUITE_P(Of, FailedSeasonUpdate, testing::Values("POST /api/season", "POST /api/missions"));

TEST_P(FailedSeasonUpdate, OffersARestart) {
  auto& popup = ReachTheEnd();
  // Set after the popup is reached, so that the failure meets the request sent on accepting and
  // not one from the start.
  _stage.Backend().AnswerOnce(GetParam(), {.Status = 400});
  _stage.Tap(popup.AcceptButton);
  _stage.WaitUntil([&] { return _stage.Shows("ERROR_UPDATE_SEASON_FAILED"); });
  EXPECT_TRUE(_stage.IsOpen(*ViewDefinitions::SeasonEndPopup));
  // The popup stays, but its button is off, so the update cannot be sent a second time from here.
  EXPECT_FALSE(popup.AcceptButton->Interactable);
}

TEST_F(SeasonEndPopupTest, OffersWhatTheLastSeasonHasLeftUntilItIsCollected) {
  // The same name as in the model's constructor. No delay is set, so the reward is offered at
  // once.
  _stage.Settings["feature_flags"] = JsonArray{JsonObject{{"name", "uncollected_season_reward"}, {"value", "enabled"}}};
  _stage.Backend().Answer("POST /api/rewards/uncollected", {.Body = R"({"uncollected_rewards": [
      {"uncollected_reward_id": 3, "source": "zarnel_milestone_prev_season", "item": {"type": "coins", "value": 5}}]})"});
  // Holds for one request: the first collection fails, and the second gets the answer below.
  _stage.Backend().AnswerOnce(kCollectRewards, {.Status = 400});
  _stage.Backend().Answer(kCollectRewards, {.Body = R"({"collected_rewards": [{"id": 3}],
      "user": {"currencies": [{"type": "coins", "value": 5, "update_version": 1000}]}})"});
  _stage.ExpectError("HTTP error 400");
  _stage.Start();
  const auto& view = ViewDefinitions::AsyncSeasonChangeUncollectedRewardsPopup;
  _stage.Tap(Reach<SeasonChangeUncollectedRewardsView>(view).ClaimButton);
  _stage.WaitUntil([&] { return Sent(kCollectRewards) == 1; });
  _stage.Wait(1);
  // A failed collection keeps the popup open.
  EXPECT_TRUE(_stage.IsOpen(*view));

  // After the restart the reward is offered again, as it was not collected.
  _stage.Restart();
  _stage.Wait(1);
  _stage.Tap(Reach<SeasonChangeUncollectedRewardsView>(view).ClaimButton);
  _stage.WaitUntil([&] { return !_stage.IsOpen(*view); });
  // Gives the popup time to come back, which it must not do once the reward is collected.
  _stage.Wait(3);
  EXPECT_FALSE(_stage.IsOpen(*view));
  EXPECT_EQ(Sent(kCollectRewards), 2u);
}

}  // namespace
}  // namespace qs::seasons
