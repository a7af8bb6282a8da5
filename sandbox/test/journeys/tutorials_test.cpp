/*
 * Offers tutorials on the backend, plays them as the player would and checks that each is over
 * once it has been seen. A journey must be offered before the client starts, which StartWith()
 * takes care of. The test then waits for the hint, taps it away, and visits a game or restarts to
 * see whether it comes again.
 */
#include "sandbox/backend/tutorials.h"

#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// A tutorial shows once, because its journey ends on the backend.
class TutorialsJourney : public Journey {
 protected:
  static constexpr const char* kRespinHint = "Spin again for diamonds";

  void StartWith(const char* journey) {
    GetFeature<Tutorials>().Offer(journey);
    // Does not wait for the lobby, because a tutorial may cover it.
    Start();
  }
  void VisitAGame() {
    OpenGameByTaps(6);
    _stage.WaitForView(*ViewDefinitions::Game);
    _stage.Wait(1);
    TapHomeInGame();
    _stage.WaitForLobby();
    // Gives a hint time to appear after the return, as the callers look for it at once.
    _stage.Wait(1);
  }
  void ExpectNoneAfterARestart(const char* words) {
    SoftRestart();
    EXPECT_TRUE(IsInLobby());
    EXPECT_FALSE(_stage.Shows(words));
    EXPECT_EQ(WrongBalances(), "");
  }
};

TEST_F(TutorialsJourney, PointsAtTheBottomBar) {
  constexpr const char* kHint = "All your features are down here.";
  StartWith("bottom_bar_tutorial_journey");
  WaitForWords(kHint);
  Tap("FTUE_LobbyBottomBar/Hint");
  ReachLobby();
  EXPECT_FALSE(_stage.Shows(kHint));
  ExpectNoneAfterARestart(kHint);
}

TEST_F(TutorialsJourney, GivesDiamondsAndExplainsThem) {
  StartWith("diamonds_tutorial_journey");
  WaitForWords("+1,500");
  Tap("FTUE_Diamonds_Intro_Popup/Panel/Claim");
  WaitForWords("What are diamonds for?");
  EXPECT_EQ(WrongBalances(), "");
  // The 1,500 from the popup are in this sum, which leaves 1,200 from before.
  EXPECT_EQ(GetPlayer().Balance("diamonds"), 2700);
  Tap("FTUE_Diamonds_Info_Popup/Panel/Close");
  ReachLobby();
  ExpectNoneAfterARestart("What are diamonds for?");
}

TEST_F(TutorialsJourney, GivesDiamondsAlthoughTheNextStepCannotBeFetched) {
  StartWith("diamonds_tutorial_journey");
  WaitForWords("+1,500");
  // Set after the first popup has opened, so it hits the request that follows the claim. The
  // explanation and the diamonds must come all the same.
  FailOnce("GET /journeys");
  Tap("FTUE_Diamonds_Intro_Popup/Panel/Claim");
  WaitForWords("What are diamonds for?");
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(TutorialsJourney, ExplainsTheDailyWheel) {
  GetFeature<DailyWheel>().EndWait();
  StartWith("daily_supreme_spin");
  _stage.WaitForView(*ViewDefinitions::DailySupremeSpinTutorialSpin);
  Tap("DailySpin_InfoPopup/Panel/Close");
  _stage.Wait(1);
  _stage.Restart();
  _stage.WaitForView(*ViewDefinitions::DailySupremeSpinPopup);
  // Time for the tutorial to show up wrongly. The spin button must also be free to tap, with no
  // hint lying over it.
  _stage.Wait(2);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::DailySupremeSpinTutorialSpin));
  EXPECT_TRUE(CanTap("DailySpin_View/_spinButton"));
}

TEST_F(TutorialsJourney, PointsAtTheRespin) {
  StartWith("diamonds_respin");
  ReachLobby();
  // The first return from a game brings the hint, the second must not.
  for (const bool isDue : {true, false}) {
    VisitAGame();
    EXPECT_EQ(_stage.Shows(kRespinHint), isDue);
    ReachLobby();
  }
}

TEST_F(TutorialsJourney, RepeatsNoHintWhileTheBackendRefusesToEndIt) {
  // Every attempt to end a journey is refused, not just the next, so the backend goes on offering
  // both. The client has to remember by itself what the player has seen.
  _stage.Backend().Answer(RoutePattern("POST /journeys/advance").ServerRoute(), {.Status = 400});
  GetFeature<Tutorials>().Offer("diamonds_respin");
  StartWith("bottom_bar_tutorial_journey");
  Tap("FTUE_LobbyBottomBar/Hint");
  ReachLobby();
  _stage.Wait(5);  // the client has fetched the journeys again
  EXPECT_TRUE(IsInLobby());
  for (const bool isDue : {true, false}) {
    VisitAGame();
    EXPECT_TRUE(IsInLobby());
    EXPECT_EQ(_stage.Shows(kRespinHint), isDue);
    ReachLobby();
  }
  // One attempt for each of the two journeys; a client that showed a hint again or kept trying
  // would send more.
  EXPECT_EQ(CountRequests("POST /journeys/advance"), 2u);
}

TEST_F(TutorialsJourney, RemindsOfAPackThatEndsSoon) {
  constexpr const char* kReminder = "The Starship pack ends within a day. Have a look at its objectives and rewards.";
  StartWith("mission_pack_reminder");
  WaitForWords(kReminder);
  Tap("Popup_ProgressPackExpiresSoon/Panel/Ok");
  // The button of the reminder leads to the pack itself, so this screen has to be closed before
  // the lobby is in reach.
  _stage.WaitForView(*ViewDefinitions::MissionProgressPackMainView);
  Tap("Content/Close");
  ReachLobby();
  ExpectNoneAfterARestart(kReminder);
}

}  // namespace
}  // namespace qs::sandbox
