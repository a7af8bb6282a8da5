/*
 * Plays the crash game's tutorial from the lobby popup through a guided first round, then leaves
 * and comes back to find the bet button without any popup in between.
 */
#include "client/features/crash/game/crash_game_debug_manager.h"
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
  // Set before the guided round starts, so that its course does not depend on chance.
  _stage.Get<crash::CrashGameDebugManager>().SetTestMultipliersForNextRounds({1.2f, 50});
  Tap("CrashGameIntroTutorialConfirmationPopup/Panel/Show");
  WaitForWords("1. Bet");
  _stage.Wait(20);
  Tap("CrashGameGuidedInfoPopup/Panel/Start");
  EXPECT_TRUE(CanTap("PlaceBet")) << "the round has waited for the player";

  Tap("Footer/Info");
  _stage.PressBack();
  Tap("Footer/Info");
  Tap("CrashGame_InfoPopup/Info/Panel/Buttons/Show");
  Tap("CrashGame_InfoPopup/CrashGameGuidedTutorial/Panel/Close");
  Tap("PlaceBet");
  Tap("CashOut");
  WaitForWords("You cashed out!");
  Tap("Footer/Home");
  ReachLobby();
  Tap("ExpandButton");
  Tap("CrashGameButton");
  _stage.WaitForView(*views::ViewDefinitions::Game);
  Tap("PlaceBet");
  // Counted after the second visit, so a tutorial that started again and advanced would raise the
  // number above two.
  EXPECT_EQ(CountRequests("POST /journeys/advance"), 2u);
}

}  // namespace
}  // namespace qs::sandbox
