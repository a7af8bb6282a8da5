/*
 * Climbs a tower of doors through the client's screens, with floors and door contents fixed on the
 * backend. The tests set the floor, and where needed the contents, before they open the tower,
 * because the client takes this state over on entering. A climb then ends at the top, at a wrong
 * door, by leaving or with the end of the event. Each ending has its own popups and its own effect
 * on the balances, which are compared with the backend once the player is back in the lobby.
 */
#include "client/features/jackpot_tower/testing/tower_models.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/widgets/long_click_detector.h"
#include "sandbox/backend/jackpot_tower.h"
#include "sandbox/backend/tutorials.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using Door = JackpotTower::Door;
using views::ViewDefinitions;

// The player climbs through the screen, as far as its popups.
class JackpotTowerClimbJourney : public Journey {
 protected:
  static constexpr const char* kKeys = "jackpot_tower_currency_7";

  // Starts the client as well, so whatever it should find in the tower has to be set before this
  // call.
  void OpenTower() {
    StartToLobby();
    Tap("ExpandButton");
    Tap("JackpotTowerButton");
    _stage.WaitForView(*ViewDefinitions::JackpotTowerHomeView);
  }
  // Holds the button until auto-select runs.
  void HoldAutoSelect() {
    _stage.WaitUntil([this] { return CanTap("AutoSelect"); }, 60);
    // A tap would be a short click, which picks a single door. The press and the release are
    // therefore sent to the detector directly, a second apart.
    PointerEvent press;
    auto& detector = *_stage.Find("AutoSelect").Get<widgets::LongClickDetector>();
    detector.OnPointerDown(press);
    _stage.Wait(1);
    detector.OnPointerUp(press);
  }
  void ExpectToBeInTheLobbyWithExactBalances() {
    _stage.WaitUntil([this] { return IsInLobby(); }, 60);
    EXPECT_EQ(WrongBalances(), "");
  }
};

TEST_F(JackpotTowerClimbJourney, ClimbsToTheTop) {
  GetFeature<JackpotTower>().Enter(6);
  // One entry for each pick, beginning at the floor that was entered: here floors 6, 7 and 8.
  GetFeature<JackpotTower>().Hide({Door::Reward, Door::Reward, Door::Reward});
  OpenTower();
  const std::int64_t coins = GetPlayer().Balance("coins");
  Tap("Floor 6/Door2/Leaf");
  Tap("Floor 7/Door3/Leaf");
  // A short click, so it opens one door, on the last floor.
  Tap("AutoSelect");
  Tap("JackpotTower_PopupFinalReward/Panel/Claim");
  ExpectToBeInTheLobbyWithExactBalances();
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 1'270'000);
}

TEST_F(JackpotTowerClimbJourney, ClimbsWithAutoSelectToAWrongDoor) {
  GetFeature<JackpotTower>().Enter(1);
  // The entries are used pick by pick, not floor by floor. Auto-select takes two rewards and stops
  // at the third entry; after the paid retry the fourth is a reward, and the fifth ends the climb.
  GetFeature<JackpotTower>().Hide({Door::Reward, Door::Reward, Door::Wrong, Door::Reward, Door::Wrong});
  OpenTower();
  const std::int64_t coins = GetPlayer().Balance("coins"), diamonds = GetPlayer().Balance("diamonds");
  HoldAutoSelect();
  Tap("JackpotTower_PopupWrongDoor/Panel/Trade/Buy/Retry");
  Tap("DiamondsConfirmationPopup/_confirmButton");
  Tap("AutoSelect");  // which has stopped at the wrong door
  WaitForWords("Gallery");
  Tap("AutoSelect");
  Tap("JackpotTower_PopupWrongDoor/Panel/GiveUp");
  Tap("JackpotTower_PopupExit/Panel/GiveUp");
  ExpectToBeInTheLobbyWithExactBalances();
  // Giving up forfeits the rewards collected on the way, so the coins are unchanged and just the
  // 40 diamonds for the retry are gone.
  EXPECT_EQ(GetPlayer().Balance("coins"), coins);
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds - 40);
}

TEST_F(JackpotTowerClimbJourney, LearnsTheTowerOnHisFirstVisit) {
  // Both are offered on the backend, and the test goes through the two in turn before it leaves
  // the tower.
  for (const char* each : {"jackpot_tower_interactive", "jackpot_tower"}) GetFeature<Tutorials>().Offer(each);
  GetFeature<JackpotTower>().Enter(1);
  OpenTower();
  Tap("JackpotTowerTutorialPanel/Ok");
  _stage.WaitForView(*ViewDefinitions::JackpotTowerTutorialInfoPopup);
  _stage.Wait(5);
  Tap("JackpotTower_Navigation_InfoPopup/Panel/Close");
  _stage.Wait(5);
  Tap("Stage/Rewards/Exit");
  Tap("Leaving/Panel/Leave");
  _stage.WaitUntil([this] { return IsInLobby(); }, 60);
  Tap("ExpandButton");
  Tap("JackpotTowerButton");
  _stage.WaitForView(*ViewDefinitions::JackpotTowerHomeView);
  _stage.Wait(5);
  EXPECT_TRUE(CanTap("Floor 1/Door1/Leaf")) << "the tutorials run once";
}

TEST_F(JackpotTowerClimbJourney, LeavesTheTutorialWhenTheEventEnds) {
  GetFeature<Tutorials>().Offer("jackpot_tower_interactive");
  GetFeature<JackpotTower>().Enter(1);
  OpenTower();
  // Makes sure that the tutorial is on screen when the event ends, since this is the case under
  // test.
  _stage.WaitUntil([this] { return CanTap("JackpotTowerTutorialPanel/Ok"); }, 60);
  GetFeature<JackpotTower>().EndIn(3);
  Await(_stage.Get<jackpot_tower::JackpotTowerModel>().CatchUp());  // now the client knows the end
  ExpectToBeInTheLobbyWithExactBalances();
}

TEST_F(JackpotTowerClimbJourney, LeavesWithWhatHeHas) {
  GetFeature<JackpotTower>().Enter(1);
  GetFeature<JackpotTower>().Hide({Door::Reward});
  OpenTower();
  const std::int64_t coins = GetPlayer().Balance("coins");
  // Before the first door there is nothing to claim, so leaving asks a plain question. After two
  // doors the same button leads to the popup with the claim.
  Tap("Stage/Rewards/Exit");
  Tap("Leaving/Panel/Stay");
  Tap("Floor 1/Door1/Leaf");
  Tap("Floor 2/Door1/Leaf");
  Tap("Stage/Rewards/Exit");
  Tap("JackpotTower_PopupStopPlaying/Panel/Claim");
  ExpectToBeInTheLobbyWithExactBalances();
  // Just the first door's content is fixed, so the total has a lower bound and no exact value.
  EXPECT_GE(GetPlayer().Balance("coins"), coins + 20'000);
}

TEST_F(JackpotTowerClimbJourney, OpensAnOrbForTheFourthKey) {
  // With three keys in hand, the one behind the door is the fourth. The four are exchanged for an
  // orb, which leaves a balance of 0.
  GetPlayer().Add(kKeys, 3);
  GetFeature<JackpotTower>().Enter(1);
  GetFeature<JackpotTower>().Hide({Door::Key});
  OpenTower();
  Tap("Floor 1/Door1/Leaf");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  // The orb opens over the tower and may take several screens, so whatever exit is there gets
  // tapped until the next floor can be reached.
  while (!CanTap("Floor 2/Door1/Leaf")) {
    TapAnExit();
    _stage.Wait(1);
  }
  EXPECT_EQ(GetPlayer().Balance(kKeys), 0);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(JackpotTowerClimbJourney, GetsHisRewardsWhenTheEventEnds) {
  // Entering at floor 4 brings rewards with it, so there are 120,000 coins to pay out although no
  // door is opened in the test.
  GetFeature<JackpotTower>().Enter(4);
  OpenTower();
  const std::int64_t coins = GetPlayer().Balance("coins");
  GetFeature<JackpotTower>().EndIn(3);
  Await(_stage.Get<jackpot_tower::JackpotTowerModel>().Refresh());  // now the client knows the end
  Tap("JackpotTower_ExpiredRewardsPopup/Panel/Claim");
  // The claim is booked by the backend some time after the tap, so its balance is awaited before
  // the way back.
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == coins + 120'000; }, 60);
  FindBackToTheLobby();
  EXPECT_EQ(WrongBalances(), "");
}

}  // namespace
}  // namespace qs::sandbox
