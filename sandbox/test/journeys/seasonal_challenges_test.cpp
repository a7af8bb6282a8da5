/*
 * Plays the seasonal challenges through the client against the sandbox's backend. Progress is set
 * on the backend with Advance, then looked up and claimed, or left unclaimed, by taps in the
 * mission hub. One test claims a milestone and checks that it stays claimed after a restart; the
 * other carries finished challenges over the end of a season and checks what they pay into the
 * next one.
 */
#include "client/gui/views/view_definitions.h"
#include "engine/ui/image.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/seasons.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class SeasonalChallengesJourney : public Journey {
 protected:
  static constexpr const char* kFirstClaim = "SeasonalChallengeItem[0]/Open/Claims/0";
};

TEST_F(SeasonalChallengesJourney, ClaimsAMilestoneThatASpinHasReached) {
  StartToLobby();
  // Nine spins leave the challenge one short, so the single spin below makes 10 of 50 and reaches
  // the milestone.
  GetFeature<Missions>().Advance({{"total_spins", 9}}, 1);
  OpenGameByTaps(1);
  _stage.WaitForView(*ViewDefinitions::Game);
  Tap("SpinButton");
  WaitForWords("You reached a milestone of a challenge!");
  Tap("SeasonalChallengeBanner/Panel/Open");
  _stage.WaitForView(*ViewDefinitions::SeasonViewMissionHub);
  WaitForWords("10 / 50");
  EXPECT_EQ(_stage.TextOf("SeasonView_MissionHub/Challenges/Count"), "1");

  const std::int64_t before = GetPlayer().Balance("coins");
  Tap(kFirstClaim);
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == before + 100'000; });
  _stage.Wait(3);
  EXPECT_FALSE(CanTap(kFirstClaim));
  EXPECT_FALSE(_stage.Find("SeasonView_MissionHub/Challenges/Count").Get<Image>()->IsEnabled());
  Tap("SeasonView_MissionHub/Close");
  TapHomeInGame();
  ReachLobby();
  EXPECT_EQ(WrongBalances(), "");

  SoftRestart();
  Tap("MissionsButton");
  Tap("SeasonView_MissionHub/Challenges/Button");
  WaitForWords("10 / 50");
  EXPECT_FALSE(CanTap(kFirstClaim));
  // The count spans the time before and after the restart, so a claim that was sent again would
  // make it 2.
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
}

TEST_F(SeasonalChallengesJourney, GiveAHeadStartIntoTheNextSeason) {
  StartToLobby();
  // Finishes the challenges but claims nothing, so that their reward is still open when the season
  // ends.
  GetFeature<Missions>().Advance({{"total_spins", 50}, {"win_amount", 20'000'000}}, 1);
  _stage.Wait(1);
  Tap("MissionsButton");
  Tap("SeasonView_MissionHub/Challenges/Button");
  WaitForWords("50 / 50");
  Tap("SeasonView_MissionHub/Close");
  ReachLobby();

  GetFeature<Seasons>().EndIn(5);
  SoftRestart();
  WaitForWords("You have reached the", 120);
  Tap("SeasonEndPopup/Panel/Continue", 90);
  WaitForWords("has left you these rewards");
  Tap("SeasonChangeUncollectedRewardsPopup/Panel/Claim");
  Tap("NewSeasonView/Previous/Continue");
  WaitForWords("A new season begins!");
  Tap("NewSeasonView/New/Continue");
  FindBackToTheLobby();
  EXPECT_EQ(GetPlayer().Balance("zarnel"), 350) << "50 for the tier, and 300 for the challenges";
  EXPECT_EQ(WrongBalances(), "");

  Tap("MissionsButton");
  Tap("SeasonView_MissionHub/Challenges/Button");
  WaitForWords("0 / 50");
}

}  // namespace
}  // namespace qs::sandbox
