#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class CrashTutorialJourney : public Journey {};

TEST_F(CrashTutorialJourney, LeadsFromTheLobbyIntoTheFirstRoundOnlyOnce) {
  GetFeature<Tutorials>().Offer("crash_game_tutorial");
  Start();
  Tap("CrashGameLobbyTutorialPopup/Panel/Go");
  Tap("CrashGameIntroTutorialPopup/Panel/Buttons/Continue");
  Tap("CrashGameIntroTutorialConfirmationPopup/Panel/Show");
  WaitForWords("1. Bet");
  _stage.Wait(20);
  Tap("CrashGameGuidedInfoPopup/Panel/Start");
  Tap("PlaceBet", 1);  // the round has waited for the player

  Tap("Footer/Info");
  Tap("CrashGame_InfoPopup/Info/Panel/Buttons/Show");
  Tap("CrashGame_InfoPopup/CrashGameGuidedTutorial/Panel/Close");
  Tap("CashOut");
  WaitForWords("You cashed out!");
  Tap("Footer/Home");
  ReachLobby();
  Tap("CrashGameButton");
  _stage.WaitForView(*views::ViewDefinitions::Game);
  Tap("PlaceBet");
  EXPECT_EQ(CountRequests("POST /journeys/advance"), 2u);
}

}  // namespace
}  // namespace qs::sandbox
