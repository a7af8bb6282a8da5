/*
 * Plays tournaments from the player's side: the race is announced, shown on the leaderboard, ended
 * and paid. The tests give the player 30,000 zarnel so that he can take part, and move the end of
 * the tournament or of the season in the backend instead of waiting for it. Prizes are checked
 * against the backend's balance, read just before the tap on Collect.
 */
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/seasons.h"
#include "sandbox/backend/tournaments.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class LeaderboardJourney : public Journey {};

TEST_F(LeaderboardJourney, LeadsFromTheStartOfATournamentToItsPrize) {
  StartToLobby();
  GetPlayer().Add("zarnel", 30'000);
  // The points were added behind the client's back; it learns of the new tier when it returns from
  // the background.
  StayInBackground(60);
  _stage.WaitForView(*ViewDefinitions::TierUpgradeView);
  Tap("TierUpgradeContent/Close");
  WaitForWords("The race is on!");
  Tap("LeaderboardStarted/Panel/Show");
  _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
  WaitForWords("30,000");
  for (const char* each : {"Mira", "1,900", "You", "900K"}) EXPECT_TRUE(_stage.Shows(each)) << each;
  const auto countPictures = [this] { return CountRequests("GET {host}/files/profile/HotStreak.png"); };
  _stage.WaitUntil([&] { return countPictures() == 1; });
  // Waits for an update that is requested after this call, and then a second for the client to
  // apply the answer. The count is taken first, so that earlier updates do not satisfy the wait.
  const auto waitForUpdate = [this] {
    const std::size_t updates = CountRequests("POST /tournaments/updates");
    _stage.WaitUntil([&] { return CountRequests("POST /tournaments/updates") > updates; }, 40);
    _stage.Wait(1);
  };
  waitForUpdate();
  EXPECT_EQ(countPictures(), 1u) << "the rows keep their pictures";
  Tap("LeaderboardTab/Back");
  // This update arrives while the leaderboard is closed; the row must still have its picture when
  // the tab is opened again.
  waitForUpdate();
  Tap("SeasonView_MissionHub/Leaderboard");
  _stage.Wait(1);
  EXPECT_TRUE(_stage.Find("LeaderboardRow[3]/Picture/_rawImage").IsActive());
  Tap("LeaderboardTab/Info");
  Tap("LeaderboardInfoPopup/Panel/Ok");
  Tap("LeaderboardTab/Back");
  // The tab must be gone before the search for a way out begins, or that search could still find
  // the tab's buttons.
  _stage.WaitUntil([this] { return !CanTap("LeaderboardTab/Info"); });
  FindBackToTheLobby();

  GetFeature<Tournaments>().EndIn(1);
  // The result comes after the grace time, so the limit is that time and a minute more.
  WaitForWords("The race is over", Tournaments::kGraceSeconds + 60);
  EXPECT_TRUE(_stage.Shows("1,750,000"));
  const std::int64_t before = GetPlayer().Balance("coins");
  Tap("LeaderboardEndPopup/Panel/Won/Collect");
  _stage.WaitUntil([this] { return !_stage.IsOpen(*ViewDefinitions::LeaderboardEndedPopup); });
  EXPECT_EQ(GetPlayer().Balance("coins"), before + 1'750'000);
  WaitForWords("4,250,000");

  // A collected prize must not be offered again: after the restart nothing covers the lobby, and
  // the count of collect requests stays at one.
  SoftRestart();
  _stage.Wait(5);
  EXPECT_TRUE(IsInLobby());
  EXPECT_EQ(CountRequests("POST /tournaments/collect"), 1u);
}

// The next season begins in the lowest tier, which takes no part in races.
TEST_F(LeaderboardJourney, PaysTheRaceThatEndsWithItsSeason) {
  GetPlayer().Add("zarnel", 30'000);
  GetFeature<Seasons>().EndIn(60);
  StartToLobby();
  // The season ends 60 seconds after the call above, so this tap waits longer than the usual
  // minute.
  Tap("SeasonEndPopup/Panel/Continue", 180);
  Tap("SeasonChangeUncollectedRewardsPopup/Panel/Claim");
  Tap("NewSeasonView/Previous/Continue");
  Tap("NewSeasonView/New/Continue");
  Tap("SeasonView_MissionHub/Close");
  WaitForWords("The race is over");
  const std::int64_t before = GetPlayer().Balance("coins");
  Tap("LeaderboardEndPopup/Panel/Won/Collect");
  // Waits for the exact sum, because the payment may follow the tap with a delay. Another amount
  // ends in a time-out.
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == before + 1'750'000; });
}

// The race begins when he has no points yet, and only the first eight places win something.
TEST_F(LeaderboardJourney, ShowsThePlayerBehindTheLastWhoWinSomething) {
  GetPlayer().Add("zarnel", 30'000);
  // Puts the end into the past by the grace time plus the pause, so that the next race is already
  // due when the client starts.
  GetFeature<Tournaments>().EndIn(-Tournaments::kGraceSeconds - Tournaments::kPauseSeconds);
  StartToLobby();
  Tap("MissionsButton");
  Tap("SeasonView_MissionHub/Leaderboard/Button");
  // Stands for a place behind the eighth, the last one that wins something.
  WaitForWords("8+");
  for (const char* each : {"Hugo", "Vera", "Emil", "You"}) EXPECT_TRUE(_stage.Shows(each)) << each;
  EXPECT_FALSE(_stage.Shows("Karl"));
  EXPECT_FALSE(_stage.Shows("12"));
}

}  // namespace
}  // namespace qs::sandbox
