/*
 * Opens the tower on each of its screens, lets the event end there, and checks that the player
 * still gets what the run has won. A table row says how to prepare the backend, what to tap and
 * what the run is worth; OpenScreen plays it and notes the balances, and ExpectToEndInTheLobby
 * compares them after the end. One suite waits until the client sees the end by itself, the other
 * sends a request after it, and so takes only the rows that name one. The last test starts the
 * client when the tower has already ended.
 */
#include <ostream>
#include <string>
#include <vector>

#include "base/text.h"
#include "client/features/jackpot_tower/testing/tower_models.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/jackpot_tower.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using jackpot_tower::JackpotTowerModel;
using jackpot_tower::JackpotTowerStatus;
using views::ViewDefinitions;
using Door = JackpotTower::Door;
using Floor = JackpotTower::Floor;

constexpr const char* kKeys = "jackpot_tower_currency_7";

// View is a reference, so a screen can be copied into a vector but not assigned to. Prepare works
// on the backend alone and runs before the client starts, while Taps need the running client with
// the tower open. A null Request keeps the row out of the refusal suite.
struct TowerScreen {
  const char* Name;
  const views::CataloguedView& View;
  void (*Prepare)(JackpotTower&);
  std::vector<const char*> Taps;  // in the tower
  int Coins = 0;                  // that the run has won
  const char* Request = nullptr;  // the button that sends the screen's request
};

const TowerScreen kTowerScreens[] = {
    {"FreeEntry",
     ViewDefinitions::JackpotTowerFreeEntryPopup,
     [](JackpotTower&) {},
     {},
     0,
     "JackpotTower_FreeEntryPopup/Panel/Claim"},
    {"PaidEntry",
     ViewDefinitions::JackpotTowerPaidEntryPopup,
     [](JackpotTower& tower) {
       // Entering and giving up uses the free entry, so the client is offered the paid one.
       tower.Enter(1);
       tower.GiveUp();
     },
     {}},
    {"PaidEntryConfirmation",
     ViewDefinitions::DiamondTradeConfirmationPopup,
     [](JackpotTower& tower) {
       tower.Enter(1);
       tower.GiveUp();
     },
     {"JackpotTower_PaidEntryPopup/Panel/Trade/Buy/Claim"},
     0,
     "DiamondsConfirmationPopup/_confirmButton"},
    {"FirstFloor", ViewDefinitions::JackpotTowerHomeView, [](JackpotTower& tower) { tower.Enter(1); }, {}},
    {"Leaving", ViewDefinitions::JackpotTowerHomeView, [](JackpotTower& tower) { tower.Enter(1); }, {"Rewards/Exit"}},
    {"Climb",
     ViewDefinitions::JackpotTowerHomeView,
     [](JackpotTower& tower) { tower.Enter(3); },
     {},
     20'000,
     "Floor 3/Door2/Leaf"},
    {"Info",
     ViewDefinitions::JackpotTowerTutorialInfoPopup,
     [](JackpotTower& tower) { tower.Enter(3); },
     {"Stage/Info"},
     20'000},
    {"ClaimOnTheWay",
     ViewDefinitions::JackpotTowerClaimRewardsWithExitPopup,
     [](JackpotTower& tower) { tower.Enter(3); },
     {"Rewards/Exit"},
     20'000,
     "JackpotTower_PopupStopPlaying/Panel/Claim"},
    {"Pick",
     ViewDefinitions::JackpotTowerHomeView,
     [](JackpotTower& tower) {
       // The tap on the door adds 100'000 to the 20'000 that floor 3 has brought, hence the
       // 120'000 of this row. The climbing row stays at 20'000, since its pick comes after the end
       // and is refused.
       tower.Enter(3);
       tower.Hide({Door::Reward});
     },
     {"Floor 3/Door2/Leaf"},
     120'000},
    {"WrongDoor",
     ViewDefinitions::JackpotTowerWrongDoorPopup,
     [](JackpotTower& tower) { tower.Enter(3, Floor::Fail); },
     {}},
    {"RetryConfirmation",
     ViewDefinitions::DiamondTradeConfirmationPopup,
     [](JackpotTower& tower) { tower.Enter(3, Floor::Fail); },
     {"JackpotTower_PopupWrongDoor/Panel/Trade/Buy/Retry"},
     0,
     "DiamondsConfirmationPopup/_confirmButton"},
    {"GiveUp",
     ViewDefinitions::JackpotTowerGiveUpConfirmationPopup,
     [](JackpotTower& tower) { tower.Enter(3, Floor::Fail); },
     {"JackpotTower_PopupWrongDoor/Panel/GiveUp"},
     0,
     "JackpotTower_PopupExit/Panel/GiveUp"},
    {"Top",
     ViewDefinitions::JackpotTowerClaimRewardsPopup,
     [](JackpotTower& tower) { tower.Enter(8, Floor::Completed); },
     {},
     1'270'000,
     "JackpotTower_PopupFinalReward/Panel/Claim"},
};

std::vector<TowerScreen> ScreensWithRequests() {
  std::vector<TowerScreen> screens;
  for (const TowerScreen& each : kTowerScreens) {
    // Seven of the thirteen rows pass. The refusal test hands Request straight to Tap, so a row
    // without one must not get there.
    if (each.Request) screens.push_back(each);
  }
  return screens;
}

// GoogleTest prints the parameter of a failed test with this operator. Without it, the message
// would show the bytes of the struct.
std::ostream& operator<<(std::ostream& out, const TowerScreen& screen) { return out << screen.Name; }

class JackpotTowerEnd : public Journey, public testing::WithParamInterface<TowerScreen> {
 protected:
  // Two keys are left over in each run. Their conversion is the 70'000 that ExpectToEndInTheLobby
  // adds to the coins of the row.
  JackpotTowerEnd() { GetPlayer().Add(kKeys, 2); }

  JackpotTowerModel& Tower() { return _stage.Get<JackpotTowerModel>(); }
  void OpenScreen() {
    GetParam().Prepare(GetFeature<JackpotTower>());
    StartToLobby();
    Tap("ExpandButton");
    Tap("JackpotTowerButton");
    for (const char* each : GetParam().Taps) Tap(each);
    _stage.WaitForView(*GetParam().View);
    // The balances are read when the screen is open and before the end, so that the later
    // difference holds only what the end pays out. A refused purchase must leave the diamonds as
    // they are here.
    _coins = GetPlayer().Balance("coins");
    _diamonds = GetPlayer().Balance("diamonds");
  }
  void ExpectToEndInTheLobby() {
    _stage.WaitUntil([this] { return Tower().Status().Value() == JackpotTowerStatus::Expired; }, 30);
    _stage.Wait(8);
    // A tap on an exit may bring up the next popup, so it tries up to five times, with a pause for
    // the view to change. It stops early in the lobby, where a further tap could open something
    // else.
    for (int popups = 0; popups < 5 && !IsInLobby(); ++popups) {
      TapAnExit();
      _stage.Wait(8);
    }
    EXPECT_TRUE(IsInLobby()) << Join(_stage.Texts(), "\n");
    EXPECT_EQ(GetPlayer().Balance(kKeys), 0);
    EXPECT_EQ(GetPlayer().Balance("coins"), _coins + GetParam().Coins + 70'000);
    EXPECT_EQ(GetPlayer().Balance("diamonds"), _diamonds);
    ExpectRightBalances();
  }
  void ExpectRightBalances() {
    // The client may learn its new balances late, so this asks once a second for up to a minute.
    // The check after the loop names the currencies that still differ.
    for (int second = 0; second < 60 && !WrongBalances().empty(); ++second) _stage.Wait(1);
    EXPECT_EQ(WrongBalances(), "");
  }

 private:
  std::int64_t _coins = 0, _diamonds = 0;
};

TEST_P(JackpotTowerEnd, LeavesWhatThePlayerHasWon) {
  OpenScreen();
  // The client goes on with the end it knows until CatchUp brings the new one. The loop repeats
  // that until less than a minute is left, as the wait for the expiry lasts only 30 seconds.
  GetFeature<JackpotTower>().EndIn(2);
  while (Tower().TimeRemaining() > TimeSpan::FromMinutes(1)) Await(Tower().CatchUp());
  ExpectToEndInTheLobby();
}

class JackpotTowerRefusal : public JackpotTowerEnd {};

// The client learns of the end by its next request.
TEST_P(JackpotTowerRefusal, IsNoErrorForThePlayer) {
  OpenScreen();
  GetFeature<JackpotTower>().EndIn(0);
  Tap(GetParam().Request);
  _stage.Wait(3);
  // CanTap is also false if there is no such button, so this holds when no error popup has opened.
  EXPECT_FALSE(CanTap("Popup_Error/_button")) << Join(_stage.Texts(), "\n");
  ExpectToEndInTheLobby();
}

class JackpotTowerAbsence : public Journey {};

// The end lies in the past before the client starts, and the tower itself answers with a refusal.
// The player must still get 20'000 for the run and 70'000 for the two keys, together 90'000, and
// the client must not ask for the tower again.
TEST_F(JackpotTowerAbsence, KeepsWhatTheTowersEndHasLeft) {
  GetPlayer().Add(kKeys, 2);
  GetFeature<JackpotTower>().Enter(3);
  GetFeature<JackpotTower>().EndIn(-5);
  std::size_t requests = 0;
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    // Other requests go on to the backend, so that only the tower is missing.
    if (!RoutePattern("GET /reward_tower").Match(request)) return serve();
    ++requests;
    return Refusal(17000, "The tower is gone");
  });
  const std::int64_t coins = GetPlayer().Balance("coins");
  Start();
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  Tap("JackpotTower_EndRewards/Panel/Claim");
  _stage.Wait(30);
  EXPECT_TRUE(IsInLobby());
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 90'000);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_EQ(requests, 1);
}

// GoogleTest wants names that are unique and have only letters, digits and underscores. A new row
// must keep to this.
std::string NameOfScreen(const testing::TestParamInfo<TowerScreen>& screen) { return screen.param.Name; }

INSTANTIATE_TEST_SUITE_P(In, JackpotTowerEnd, testing::ValuesIn(kTowerScreens), NameOfScreen);
INSTANTIATE_TEST_SUITE_P(In, JackpotTowerRefusal, testing::ValuesIn(ScreensWithRequests()), NameOfScreen);

}  // namespace
}  // namespace qs::sandbox
