/*
 * Leads new players through the older set of tutorials and checks that each hint comes at its
 * moment and goes away again. The fixture offers this set on the backend before the client starts,
 * and StartToTheFirstGame() brings the player to the first spin. A test that needs a poor player
 * or an empty bonus changes the backend before that call.
 */
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::TutorialViewDefinitions;
using views::ViewDefinitions;

class OlderTutorialsJourney : public Journey {
 protected:
  OlderTutorialsJourney() { GetFeature<Tutorials>().OfferOlderTutorials(); }

  void StartToTheFirstGame() {
    Start();
    WaitForWords("Welcome!");
    Tap("FTUE_WelcomePopUp/Panel/Ok");
    WaitForWords("Let's spin!");
  }
  // Gives the view a moment to open or close first, so each call also lets the stage run on.
  bool IsOpen(const views::ViewDefinition& view) {
    _stage.Wait(1);
    return _stage.IsOpen(view);
  }
};

TEST_F(OlderTutorialsJourney, LeadANewPlayerThroughAGameToHisFirstBonus) {
  StartToTheFirstGame();
  Tap("SpinButton");
  EXPECT_FALSE(IsOpen(*TutorialViewDefinitions::LetsSpin));
  TapHomeInGame();
  WaitForWords("Free coins!");
  Tap("BonusArea/Play");
  _stage.WaitForView(*ViewDefinitions::HoldAndSpinBonusView);
  EXPECT_FALSE(IsOpen(*TutorialViewDefinitions::HoldAndSpinBonus));

  // After a restart the player must land in the lobby, with no finished tutorial starting again.
  SoftRestart();
  EXPECT_TRUE(IsInLobby());
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(OlderTutorialsJourney, HelpAPlayerWithoutCoins) {
  // Leaves 500 coins, too few for the first spin, and does so before the start so that the client
  // loads this balance.
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  StartToTheFirstGame();
  Tap("SpinButton");
  WaitForWords("A free bonus game waits for you in the lobby.");
  EXPECT_TRUE(_stage.Shows("Sign in with Google or Facebook, and get 2,000,000 coins."));
  Tap("FTUE_NeedCoinsPopUp_SocialSignIn/Panel/Ok");
  WaitForWords("Not enough coins");
  EXPECT_FALSE(IsOpen(*TutorialViewDefinitions::NeedCoinsSocialSignin));
}

TEST_F(OlderTutorialsJourney, TellAPlayerWithoutCoinsAndBonusesWhereToGetSome) {
  ASSERT_TRUE(GetPlayer().Spend("coins", GetPlayer().Balance("coins") - 500));
  // With no bonus game left to point to, the plain popup must come instead of the one that
  // mentions the lobby's bonus.
  GetFeature<Bonuses>().Offer("zarnel_bonus", {{"stack_count", 0}});
  StartToTheFirstGame();
  Tap("SpinButton");
  _stage.WaitForView(*TutorialViewDefinitions::NeedCoins);
  Tap("FTUE_NeedCoinsPopUp/Panel/Ok");
  WaitForWords("Not enough coins");
}

TEST_F(OlderTutorialsJourney, ExplainHigherBetsOnce) {
  StartToTheFirstGame();
  // The hint is due at level 4 and must not return at level 10. The experience follows the level,
  // 400 and 1000.
  for (const int level : {4, 10}) {
    GetPlayer().Set("experience", JsonObject{{"xp", level * 100}, {"level", level}});
    Tap("SpinButton");
    _stage.Wait(8);
    EXPECT_EQ(IsOpen(*TutorialViewDefinitions::BetUp), level == 4);
    if (level == 4) Tap("FTUE_BetPopUp/Panel/Ok");
  }
}

TEST_F(OlderTutorialsJourney, ExplainTheFirstZarnelAndTheEvents) {
  StartToTheFirstGame();
  GetPlayer().Add("zarnel", 50);
  Tap("SpinButton");
  _stage.Wait(8);
  TapHomeInGame();
  Tap("FTUE_FreeCoinsPopUp/Panel/Ok");
  ReachLobby();
  // The hint about the won Zarnel waits for the next opening of a game, and the one about events
  // for the next return to the lobby, hence the walks back and forth.
  OpenGameByTaps(1);
  WaitForWords("You have won Zarnel.");
  Tap("FTUE_CongratulationsPopUp/Panel/Ok");
  TapHomeInGame();
  ReachLobby();
  OpenGameByTaps(1);
  _stage.WaitForView(*ViewDefinitions::Game);
  TapHomeInGame();
  WaitForWords("An event has begun!");
  Tap("FTUE_LiveOpsPopUp/Panel/Ok");
  ReachLobby();
  EXPECT_TRUE(IsInLobby());
}

}  // namespace
}  // namespace qs::sandbox
