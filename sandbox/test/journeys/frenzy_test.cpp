/*
 * Follows a frenzy from its ticket to its end: the ticket is used in the lobby, raises the
 * milestones' rewards, brings a mission that adds time, and runs out. The fixture grants the
 * ticket with a chosen lifetime and switches the top bar through the answer to "/init". Most waits
 * depend on that lifetime, so a test's seconds and its timeouts belong together. Other tests check
 * what survives a restart, a failed request, a new day and a change of account.
 */
#include "client/features/seasons/season_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/strikes.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/rewards_tab.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// With the redesigned top bar, which has the frenzy's widget.
class FrenzyJourney : public RewardsTabJourney {
 protected:
  FrenzyJourney() {
    // The handler reads _design at each "/init", so a test can switch the widget off as long as it
    // does so before Start.
    GetBackend().AddTo("/init", [this](const Request&) {
      const JsonObject experiment{{"experiment_name", "top_bar_redesign"}, {"value", _design}};
      return JsonObject{{"ab_testing", JsonArray{experiment}}};
    });
  }

  void GiveTicket(int seconds) {
    // The items come from the recorded push, and only their time is replaced. Both fields get the
    // same seconds, so the ticket is fresh and nothing of its time has passed.
    for (const Json& each : GetBackend().File("pushes/frenzy_ticket.json")["rewarded"].Items()) {
      const JsonObject time{{"original_expiration_in_seconds", seconds}, {"seconds_to_expire", seconds}};
      JsonObject item = each["item"].Members();
      item["value"] = Merged(item["value"], time);
      GetFeature<Rewards>().Grant("calendar_engagement", "", item);
    }
  }
  // The ticket leads to the ladder of tiers.
  void UseTicket() {
    Tap("FrenzyTicket/Ticket");
    WaitForRewardsTab();
    CloseRewardsTab();
    _stage.WaitUntil([&] { return IsInLobby(); });
  }
  // Waits for the start before it waits for the end. The second wait alone could be over at once,
  // before the spin has begun.
  void Spin() {
    const auto& player = _stage.Get<slots::IUnifiedPlayer>();
    Tap("SpinButton");
    _stage.WaitUntil([&] { return player.IsPlaying(); });
    _stage.WaitUntil([&] { return !player.IsPlaying(); });
  }
  zarnel::IExtraTiersFrenzyModel& Frenzy() { return _stage.Get<zarnel::IExtraTiersFrenzyModel>(); }

  const char* _design = "enabled";
};

TEST_F(FrenzyJourney, RunsFromTheTicketUntilItsTimeIsOver) {
  GiveTicket(60);
  Start();
  WaitForWords("Frenzy ticket");
  UseTicket();
  WaitForWords("Frenzy!");
  // Using the ticket collects it, with a single request.
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
  SoftRestart();
  EXPECT_TRUE(Frenzy().IsFrenzyActive().Value());
  WaitForWords("Frenzy!");

  // The limit of 70 seconds leaves some room beyond the 60 of the ticket.
  _stage.WaitUntil([&] { return Frenzy().HasFrenzyEnded().Value(); }, 70);
  _stage.Wait(6);
  EXPECT_FALSE(_stage.Shows("Frenzy!"));
  EXPECT_TRUE(IsInLobby());
}

TEST_F(FrenzyJourney, RaisesTheRewardsOfTheTierLadder) {
  GiveTicket(60);
  Start();
  Tap("FrenzyTicket/Ticket");
  WaitForRewardsTab();
  WaitForWords("Frenzy: 50% more!");
  WaitForWords("75K");  // the extra coins of a milestone
  WaitForWords("The frenzy is over", 70);
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_FALSE(_stage.Shows("The frenzy is over"));
  WaitForRewardsTab();  // the key closes only what tells of the end
  EXPECT_FALSE(_stage.Shows("75K"));
  // Closing the message also clears the ended state, so the end is told once.
  EXPECT_FALSE(Frenzy().HasFrenzyEnded().Value());
}

TEST_F(FrenzyJourney, PaysWhatItHasAddedToAMilestoneAfterARestart) {
  // Clears other rewards, so that the two counted below come from the milestone that this test
  // reaches.
  GetFeature<Rewards>().RemoveAll();
  GiveTicket(600);
  Start();
  UseTicket();
  // The points are added in the backend behind the client's back. The restart makes the client
  // load them, and the frenzy's share has to be there still.
  GetPlayer().Add("zarnel", 200);
  SoftRestart();
  Tap("MissionsButton");
  Tap("SeasonView_MissionHub/Rewards/Button");
  WaitForRewardsTab();
  EXPECT_TRUE(_stage.Shows("75K")) << "what the frenzy has added";
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), 2u) << "gems, and these coins";
  // One tap on the milestone's row collects both the gems and the added coins, which is why
  // nothing is left afterwards.
  Tap({Row("500"), "Collect"});
  _stage.Wait(5);
  EXPECT_TRUE(GetFeature<Rewards>().Uncollected().empty());
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(FrenzyJourney, TellsOfItsEndOnceThePlayerReturnsToTheLadder) {
  GiveTicket(40);
  Start();
  Tap("FrenzyTicket/Ticket");
  WaitForRewardsTab();
  // Leaves the ladder for another tab before the 40 seconds are over. The end then happens where
  // its message isn't shown, and it has to wait for the return.
  Tap("SeasonView_MissionHub/Special/Button");
  _stage.WaitUntil([&] { return Frenzy().HasFrenzyEnded().Value(); }, 60);
  _stage.Wait(1);
  Tap("SeasonView_MissionHub/Rewards/Button");
  WaitForWords("The frenzy is over");
}

TEST_F(FrenzyJourney, GoesOnWithTheSparksThatItsMissionGives) {
  GiveTicket(300);
  Start();
  UseTicket();
  OpenGameByTaps(7);
  _stage.WaitForView(*ViewDefinitions::Game);
  WaitForWords("Spin 3 times");
  EXPECT_TRUE(CanTap("FrenzyLink"));
  Spin();
  // One of three spins is done, which is 33%.
  WaitForWords("33%");
  Spin();
  // This tap starts the third spin without waiting for its end, so that the wait for the added
  // time begins at once.
  Tap("SpinButton");
  WaitForWords("+00:05:00");
  WaitForWords("Spin 10 times with 25,000 coins");
  // The ticket's 300 seconds and the 5 minutes added make 600. The bound of 500 allows for the
  // time that the spins have taken.
  EXPECT_GT(Frenzy().FrenzyTicketDuration(), TimeSpan::FromSeconds(500));

  // The objective asks for 10 spins with 25,000 coins, so the bet has to be reported too.
  GetFeature<Missions>().Advance({{"total_spins", 10}}, 7, 25'000);
  WaitForWords("All objectives completed!");
  WaitForWords("390");  // the points that the last objective gives
}

TEST_F(FrenzyJourney, CountsItsMissionsPointsAlsoWithoutItsWidget) {
  _design = "disabled";
  GiveTicket(300);
  Start();
  UseTicket();
  OpenGameByTaps(7);
  // The two objectives follow one another, so the first must be completed before spins can count
  // for the second.
  GetFeature<Missions>().Advance({{"total_spins", 3}}, 7);
  _stage.Wait(1);
  GetFeature<Missions>().Advance({{"total_spins", 10}}, 7, 25'000);
  _stage.Wait(3);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(FrenzyJourney, HasItsMissionAlsoOnTheNextDay) {
  // The day is advanced before the start, so the client never sees the day before.
  _stage.Clock().Advance(TimeSpan::FromDays(1));
  GetFeature<Strikes>().EndIn(600);  // else their rewards would cover the ticket
  GiveTicket(300);
  Start();
  UseTicket();
  GetFeature<Missions>().Advance({{"total_spins", 3}}, 7);
  // Only the mission's extra time can lift the duration above 500 seconds, since the ticket gave
  // 300.
  _stage.WaitUntil([&] { return Frenzy().FrenzyTicketDuration() > TimeSpan::FromSeconds(500); }, 5);
}

TEST_F(FrenzyJourney, IsExplainedToANewPlayerOnce) {
  for (const char* each : {"tiers_frenzy_tutorial", "tiers_frenzy_mission_tutorial", "frenzy_spark_journey"}) {
    GetFeature<Tutorials>().Offer(each);
  }
  GiveTicket(600);
  Start();
  Tap("FrenzyTicket/Ticket");
  WaitForWords("The frenzy multiplies the rewards of your next milestones.");
  // The explanation comes first and the ticket is collected afterwards, so its time doesn't run
  // while the player reads.
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 0u);
  Tap("FrenzyRewardsPanel/Next");
  WaitForWords("The frenzy has a mission of its own.");
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
  Tap("FrenzyMissionPanel/Next");
  WaitForWords("Each spark adds time.");
  Tap("FrenzySparkTutorialView/Panel/Ok");
  WaitForWords("Special missions");
  EXPECT_EQ(_stage.Get<seasons::ISeasonModel>().CurrentStateActive().Value(),
            seasons::SeasonsViewState::SpecialMissions);
  CloseRewardsTab();
  _stage.WaitUntil([&] { return IsInLobby(); });
  SoftRestart();
  EXPECT_TRUE(IsInLobby());
  // Checked after the restart, so a tutorial that was shown and completed again would raise the
  // count.
  EXPECT_EQ(CountRequests("POST /journeys/advance"), 4u);
}

TEST_F(FrenzyJourney, OffersTheTicketAgainIfItCouldNotBeCollected) {
  GiveTicket(600);
  Start();
  WaitForWords("Frenzy ticket");
  // The failed collection must leave the ticket with the player. The restart then offers it once
  // more.
  FailOnce("POST /rewards/collect");
  Tap("FrenzyTicket/Ticket");
  Tap("Popup_Error/Panel/Ok");  // restarts the client
  WaitForWords("Frenzy ticket");
  // This time the request for the missions fails, and the frenzy has to begin all the same.
  FailOnce("POST /missions");
  UseTicket();
  WaitForWords("Frenzy!");
}

// The ticket and the frenzy's end belong to the player who had them.
TEST_F(FrenzyJourney, IsUnknownToAnotherAccount) {
  GiveTicket(60);
  Start();
  Tap("FrenzyTicket/Ticket");
  WaitForWords("Frenzy!");
  // The account changes in the backend first, and the restart signs the client in with it. Neither
  // a running frenzy nor an ended one may carry over.
  GetBackend().PlayAs("2002");
  SoftRestart();
  EXPECT_FALSE(Frenzy().IsFrenzyActive().Value() || Frenzy().HasFrenzyEnded().Value());
  EXPECT_FALSE(_stage.Shows("Frenzy!"));
}

}  // namespace
}  // namespace qs::sandbox
