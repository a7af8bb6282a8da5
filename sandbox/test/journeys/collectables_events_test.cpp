#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class CollectablesEventsJourney : public Journey {
 protected:
  static constexpr int kSeconds = 120;

  // Without boxes, which would open at once, the home stays.
  CollectablesEventsJourney() { GetFeature<Collectables>().AddBoxes(1, -3); }
};

TEST_F(CollectablesEventsJourney, RaisesTheRewardsOfTheCardsForAWhile) {
  GetFeature<Collectables>().OfferOverdrive(kSeconds);
  Start();
  WaitForWords("Lab Overdrive!");
  WaitForWords("50%");
  Tap("CollectablesFrenzyStartPopup/Panel/Start");
  _stage.WaitUntil([&] { return IsInLobby(); });
  WaitForWords("Lab Overdrive");
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);

  Tap("CollectablesButton");
  WaitForWords("Rewards +50%");
  WaitForWords("Lab Overdrive is over", kSeconds);
  Tap("CollectablesFrenzyEndedPopup/Panel/Continue");
  _stage.Wait(2);
  EXPECT_FALSE(_stage.Shows("Rewards +50%"));
  Tap("CollectablesHome/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
  EXPECT_FALSE(_stage.Shows("Lab Overdrive"));
}

TEST_F(CollectablesEventsJourney, TellsInTheLobbyThatTheEventIsOver) {
  GetFeature<Collectables>().OfferOverdrive(kSeconds);
  Start();
  WaitForWords("Lab Overdrive!");
  SoftRestart();
  Tap("CollectablesFrenzyStartPopup/Panel/Start");
  WaitForWords("Lab Overdrive is over", kSeconds + 10);
  Tap("CollectablesFrenzyEndedPopup/Panel/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
  SoftRestart();
  EXPECT_TRUE(IsInLobby()) << "it cannot be started twice";
}

TEST_F(CollectablesEventsJourney, StartsTheEventAlsoIfARequestFails) {
  GetFeature<Collectables>().OfferOverdrive(kSeconds);
  Start();
  WaitForWords("Lab Overdrive!");
  FailOnce("POST /rewards/collect");
  Tap("CollectablesFrenzyStartPopup/Panel/Start");
  Tap("Popup_Error/Panel/Ok");  // restarts the client
  WaitForWords("Lab Overdrive!");
  FailOnce("POST /missions");
  Tap("CollectablesFrenzyStartPopup/Panel/Start");
  _stage.WaitUntil([&] { return IsInLobby(); });
  WaitForWords("Lab Overdrive");
}

}  // namespace
}  // namespace qs::sandbox
