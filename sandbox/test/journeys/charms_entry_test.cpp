/*
 * Follows the way from the lobby's button through the loading screen to the hub, also when a
 * restart interrupts it or the art arrives broken.
 */
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/test/journeys/charms_journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class CharmsEntryJourney : public CharmsJourney {};

TEST_F(CharmsEntryJourney, LeadsFromTheLobbyThroughTheLoadingScreenToTheHub) {
  StartToLobby();
  Tap("CharmsButton");
  _stage.WaitForView(*ViewDefinitions::CharmsLoadingScreen);
  WaitForWords("Your charms are waking up");
  _stage.WaitForView(*ViewDefinitions::CharmsHub);
  SoftRestart();

  Tap("CharmsButton");
  _stage.WaitForView(*ViewDefinitions::CharmsLoadingScreen);
  SoftRestart();
  EXPECT_TRUE(IsInLobby());
}

TEST_F(CharmsEntryJourney, LoadsTheCharmsAfterARestartIfTheirArtWasLost) {
  // A web page comes in place of the bundle, but just once, so the download after the restart can
  // succeed.
  _stage.Backend().AnswerOnce("GET /files/*/charms_icons", {.Body = "<html>Please sign in to the network"});
  _stage.ExpectError("charms_icons");
  StartToLobby();
  Tap("CharmsButton");
  WaitForWords("An unexpected error occurred");
  Tap("ErrorView/_button");
  ReachLobby();
  OpenHub();
}

}  // namespace
}  // namespace qs::sandbox
