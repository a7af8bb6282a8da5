/*
 * Plays the charms' hub: choosing a charm and taking it into a game, fragments that wait to be
 * applied, and the tutorial with its interruptions. TapCharm finds an icon by the charm's asset
 * id, and Spin plays one full round in either kind of game. The tutorial has to be offered by the
 * backend before the client starts. Two tests then advance its steps directly to begin in the
 * middle of it.
 */
#include "base/promise_bridge.h"
#include "client/core/network/meridial_error.h"
#include "client/features/charms/parts/charms_icon.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/features/slots/unified_player.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "sandbox/backend/request.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/charms_journey.h"

namespace qs::sandbox {
namespace {

using tutorials::TutorialEvent;
using views::ViewDefinitions;

class CharmsHubJourney : public CharmsJourney {
 protected:
  std::vector<charms::CharmsIcon*> Icons() { return _stage.Engine().GetScene().FindAll<charms::CharmsIcon>(); }
  void TapCharm(const std::string& assetId) {
    for (auto* each : Icons()) {
      if (each->Charm()->AssetId() == assetId) return _stage.Tap(each->SelectButton);
    }
    // The failure doesn't stop the test, so later steps may fail as a consequence.
    ADD_FAILURE() << assetId << " is not listed";
  }
  void Spin() {
    auto& player = _stage.Get<slots::IUnifiedPlayer>();
    const char* const nativeButton = "TolvarNativeView/Spin";  // native games draw their own
    _stage.WaitUntil([&] { return CanTap("SpinButton") || CanTap(nativeButton); });
    Tap(CanTap("SpinButton") ? "SpinButton" : nativeButton);
    // The start of the round has to be seen first. Otherwise the next wait could end before the
    // round has begun.
    _stage.WaitUntil([&] { return player.IsPlaying(); });
    _stage.WaitUntil([&] { return !player.IsPlaying(); }, 30);
  }
  charms::ICharmsJourneysTutorialManager& Tutorial() { return _stage.Get<charms::ICharmsJourneysTutorialManager>(); }
};

TEST_F(CharmsHubJourney, LeadsFromACharmIntoAGame) {
  StartToLobby();
  OpenHub();
  WaitForWords("Returns a fifth of every bet");
  Tap("Filters/CharmsFilterButton[2]");
  _stage.Step();
  // The filter hides icons and doesn't remove them, so those of other types must be inactive.
  for (const auto* each : Icons()) EXPECT_TRUE(each->CharmType() == "sea" || !each->Owner().IsActive());
  Tap("Filters/All");
  TapCharm("paper_frog");
  WaitForWords("Plum Lagoon");
  TapCharm("comet_hare");
  WaitForWords("Doubles the prizes");
  Tap("Uses/Info");
  WaitForWords("up to 10");
  Tap("CharmsUsageInfoPopup/Ok");
  Tap("Play/Button");
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_EQ(CountRequests("POST /charms/socket"), 1u);
}

TEST_F(CharmsHubJourney, OpensAlthoughTheBackendSellsNoUsesForWaitingFragments) {
  // The interceptor reads this variable at each trade, so assigning to it later changes the next
  // answer. The backend itself never sees the trades, and the fragments go on waiting.
  ScriptedAnswer sale = Refusal(network::MeridialError::ChangesCantBeApplied, "The charm has all its uses");
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    return request.Path.ends_with("/trade/actions/perform") ? sale : serve();
  });
  GetPlayer().Add("paper_frog_fragment", 10);
  StartToLobby();
  OpenHub();
  Tap("CharmsHub/Close");
  // The second visit finds the same fragments, and this time the trade succeeds without rewards.
  sale = {.Body = R"({"rewards": []})"};
  OpenHub();
}

TEST_F(CharmsHubJourney, LeadsANewPlayerFromTheFirstShardsToTheFirstBoost) {
  GetFeature<Tutorials>().Offer("charms_tutorial_journey");
  StartToLobby();
  // The balance is taken before the hub opens, because the welcome there gives the shards.
  const auto shards = GetPlayer().Balance("normal_shards");
  OpenHub();
  Tap("CharmsHub_InfoPopup/Ok");
  Tap("FTUE_CharmsWelcomePopup/Ok");
  WaitForWords("Tap here to trade");
  // The words above show that the gift has been handled, so the 50 shards must be on the backend
  // by now.
  EXPECT_EQ(GetPlayer().Balance("normal_shards"), shards + 50);
  EXPECT_EQ(WrongBalances(), "");
  Tap("CharmsHub/Summon");
  Tap("Summons/First");
  Tap("FragmentsRevealView_Normal/Continue");
  Tap("FragmentsRevealView_Normal/Hub");

  WaitForWords("This charm is yours");
  TapCharm("teapot_tortoise");
  WaitForWords("Now take it into a game");
  Tap("Play/Button");
  _stage.WaitForView(*ViewDefinitions::Game);
  WaitForWords("Your charm came with you");
  Tap("CharmsInGameWidget/Charm");
  WaitForWords("choose another charm");
  Tap("CharmsTutorialPanel/Next");
  WaitForWords("Spins with a high enough bet charge your charm");
  Tap("CharmsTutorialBoost/Next");
  // Eight rounds fill the charge, and the tutorial's last words appear when it is full.
  for (int i = 0; i < 8; ++i) Spin();
  WaitForWords("Fully charged!");
  EXPECT_FALSE(Tutorial().IsTutorialStepActive(TutorialEvent::CharmsBoostInMachine));
}

// As after a restart in the first game with a charm.
TEST_F(CharmsHubJourney, GoesOnWithTheTutorialInAnUprightGame) {
  GetFeature<Tutorials>().Offer("charms_tutorial_journey");
  StartToLobby();
  // Three steps bring the tutorial to where the player takes a charm into a game, without going
  // through the hub.
  for (int i = 0; i < 3; ++i) Await(ToTask(Tutorial().AdvanceNextJourneyStep()));
  Await(ClientCharms().SetActiveCharm(1));
  OpenGameByTaps(4);
  _stage.WaitForView(*ViewDefinitions::Game);
  WaitForWords("Your charm came with you");
  // This makes sure that the game is really upright, as the portrait panel below is shown in such
  // a game.
  EXPECT_LT(_stage.Screen().Width(), _stage.Screen().Height());
  Tap("CharmsInGameWidget/Charm");
  Tap("CharmsTutorialPanel_Portrait/Next");
  Tap("CharmsTutorialBoost/Next");
  Spin();
  // The round after the last panel has ended the tutorial, so the hub has nothing to resume.
  EXPECT_FALSE(Tutorial().ShouldOpenResumptionPopup());
}

TEST_F(CharmsHubJourney, EndsATutorialThatThePlayerLeftInAGame) {
  GetFeature<Tutorials>().Offer("charms_tutorial_journey");
  StartToLobby();
  // The same three steps as above, but the player turns up in the hub and not in a game.
  for (int i = 0; i < 3; ++i) Await(ToTask(Tutorial().AdvanceNextJourneyStep()));
  OpenHub();
  Tap("CharmsTutorialResumptionPopup/Ok");
  _stage.WaitUntil([&] { return CanTap("CharmsHub/Close"); });
  EXPECT_FALSE(Tutorial().ShouldOpenResumptionPopup());
  SoftRestart();
  // The end of the tutorial must survive the restart. If the popup came again, it would be in the
  // way of the Close button.
  OpenHub();
  Tap("CharmsHub/Close");
}

}  // namespace
}  // namespace qs::sandbox
