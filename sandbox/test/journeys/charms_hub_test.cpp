#include "base/promise_bridge.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/parts/charms_icon.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using tutorials::TutorialEvent;
using views::ViewDefinitions;

class CharmsHubJourney : public Journey {
 protected:
  void OpenHub() {
    Tap("CharmsButton");
    _stage.WaitForView(*ViewDefinitions::CharmsHub);
  }
  void TapCharm(const std::string& assetId) {
    for (auto* each : _stage.Engine().GetScene().FindAll<charms::CharmsIcon>()) {
      if (each->Charm()->AssetId() == assetId) return _stage.Tap(each->SelectButton);
    }
    ADD_FAILURE() << assetId << " is not listed";
  }
  charms::ICharmsJourneysTutorialManager& Tutorial() { return _stage.Get<charms::ICharmsJourneysTutorialManager>(); }
};

TEST_F(CharmsHubJourney, LeadsFromACharmIntoAGame) {
  StartToLobby();
  OpenHub();
  WaitForWords("Returns a fifth of every bet");
  TapCharm("comet_hare");
  WaitForWords("Doubles the Zarnel");
  Tap("Uses/Info");
  WaitForWords("up to 10");
  Tap("CharmsUsageInfoPopup/Ok");
  Tap("Play/Button");
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_EQ(CountRequests("POST /charms/socket"), 1u);
}

TEST_F(CharmsHubJourney, WelcomesANewPlayerWithShards) {
  GetFeature<Tutorials>().Offer("charms_tutorial_journey");
  StartToLobby();
  const auto shards = GetPlayer().Balance("normal_shards");
  OpenHub();
  Tap("CharmsHub_InfoPopup/Ok");
  Tap("FTUE_CharmsWelcomePopup/Ok");
  WaitForWords("Tap here to trade");
  EXPECT_EQ(GetPlayer().Balance("normal_shards"), shards + 50);
  EXPECT_EQ(WrongBalances(), "");
  SoftRestart();

  // The tutorial goes on at the step where the player has left it.
  Await(ToTask(Tutorial().AdvanceNextJourneyStep()));
  OpenHub();
  WaitForWords("This charm is yours");
  TapCharm("teapot_tortoise");
  WaitForWords("Now take it into a game");
  Tap("Play/Button");
  _stage.WaitForView(*ViewDefinitions::Game);
  EXPECT_TRUE(Tutorial().IsTutorialStepActive(TutorialEvent::CharmsSlotInteraction));
  SoftRestart();

  OpenHub();
  Tap("CharmsTutorialResumptionPopup/Ok");
  _stage.WaitUntil([&] { return CanTap("CharmsHub/Close"); });
  EXPECT_FALSE(Tutorial().ShouldOpenResumptionPopup());
}

}  // namespace
}  // namespace qs::sandbox
