/*
 * Plays the tower with a running client against the sandbox backend: entering, paying, buying
 * missing diamonds, climbing, trading keys and the end of the event. The tests set the backend's
 * tower and player directly, then act by taps or by the client's models, and compare the balances
 * of both sides. A change made in the backend while the client runs reaches it only with a
 * refresh, so such tests await one before they go on.
 */
#include "sandbox/backend/jackpot_tower.h"
#include "api/reward_tower/records.h"
#include "api/trade/records.h"
#include "client/features/jackpot_tower/testing/tower_models.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using jackpot_tower::JackpotTowerModel;
using jackpot_tower::JackpotTowerStatus;
using jackpot_tower::JackpotTowerTradeModel;
using Door = JackpotTower::Door;

class JackpotTowerJourney : public Journey {
 protected:
  static constexpr const char* kKeys = "jackpot_tower_currency_7";

  JackpotTowerModel& Tower() { return _stage.Get<JackpotTowerModel>(); }
  void OpenTower() {
    Tap("ExpandButton");
    Tap("JackpotTowerButton");
  }
  void ConfirmDiamonds() {
    _stage.WaitForView(*views::ViewDefinitions::DiamondTradeConfirmationPopup);
    Tap("DiamondsConfirmationPopup/_confirmButton");
  }
  // From the wrong door, since he has too few to try again.
  void GoToBuyDiamonds() {
    GetStore().Preset = PlayStore::Outcome::Buy;
    GetFeature<JackpotTower>().Enter(2, JackpotTower::Floor::Fail);
    ASSERT_TRUE(GetPlayer().Spend("diamonds", GetPlayer().Balance("diamonds") - 10));
    StartToLobby();
    OpenTower();
    Tap("JackpotTower_PopupWrongDoor/Panel/Trade/TooFew");
    Tap("JackpotTower_PopupWrongDoor/Panel/Trade/Tooltip/GetMore");
  }
  // The status follows from the backend's answer, which may come later than the lobby. Tests that
  // go on to use the model wait for it first.
  void WaitFor(JackpotTowerStatus status) {
    _stage.WaitUntil([&] { return Tower().Status().Value() == status; }, 30);
  }
};

TEST_F(JackpotTowerJourney, EntersTheTowerFromTheLobby) {
  StartToLobby();
  WaitFor(JackpotTowerStatus::FreeAccessAvailable);
  const std::int64_t diamonds = GetPlayer().Balance("diamonds");
  OpenTower();
  Tap("JackpotTower_FreeEntryPopup/Panel/Claim");
  _stage.WaitForView(*views::ViewDefinitions::JackpotTowerHomeView);

  // The run ends behind the client's back. Refresh lets the client know, and the popup layer is
  // cleared so that the next taps reach the lobby.
  GetFeature<JackpotTower>().GiveUp();
  Await(Tower().Refresh());
  _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  OpenTower();
  Tap("JackpotTower_PaidEntryPopup/Panel/Trade/Buy/Claim");
  ConfirmDiamonds();
  _stage.WaitForView(*views::ViewDefinitions::JackpotTowerHomeView);
  // Both entries send an unlock request, but only the second costs 100 diamonds.
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds - 100);
  EXPECT_EQ(CountRequests("POST /reward_tower/unlock"), 2);
}

// On a slow connection, he closes the popup before the answer and opens the tower again.
TEST_F(JackpotTowerJourney, SellsARunOnce) {
  GetFeature<JackpotTower>().Enter(1);
  GetFeature<JackpotTower>().GiveUp();
  StartToLobby();
  OpenTower();
  // The backend serves the request at once and only its answer is late. For eight seconds the
  // player has paid, but the client does not know it.
  DelayAnswers("POST /reward_tower/unlock", 8);
  Tap("JackpotTower_PaidEntryPopup/Panel/Trade/Buy/Claim");
  ConfirmDiamonds();
  // One second is enough for the request to leave and far less than the delay, so the popup closes
  // while the answer is still on its way.
  _stage.Wait(1);
  Tap("JackpotTower_PaidEntryPopup/Panel/Close");
  _stage.WaitUntil([this] { return IsInLobby(); });
  OpenTower();
  // The tower must open on the run that is already paid for and not offer it again. The wait also
  // outlasts the delay, so that the balances are compared after the answer.
  _stage.WaitForView(*views::ViewDefinitions::JackpotTowerHomeView);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(JackpotTowerJourney, SellsTheDiamondsThatARunCosts) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  GetFeature<JackpotTower>().Enter(1);
  GetFeature<JackpotTower>().GiveUp();
  // This leaves 50 diamonds for a run that costs 100. With the pack of 100 he has 150, and after
  // the entry 50 again, which the last line expects.
  ASSERT_TRUE(GetPlayer().Spend("diamonds", GetPlayer().Balance("diamonds") - 50));
  StartToLobby();
  OpenTower();
  Tap("JackpotTower_PaidEntryPopup/Panel/Trade/TooFew");
  Tap("JackpotTower_PaidEntryPopup/Panel/Trade/Tooltip/GetMore");
  Tap("JackpotTower_DiamondsShopPopup/Panel/Card0/Buy");
  Tap("Popup_BundlePaymentComplete/Panel/Claim");
  // The purchase leads back to the entry popup, whose button now buys instead of saying that he
  // has too few.
  Tap("JackpotTower_PaidEntryPopup/Panel/Trade/Buy/Claim");
  ConfirmDiamonds();
  _stage.WaitForView(*views::ViewDefinitions::JackpotTowerHomeView);
  EXPECT_EQ(GetPlayer().Balance("diamonds"), 50);
}

TEST_F(JackpotTowerJourney, ReturnsToTheWrongDoorWithNewDiamonds) {
  GoToBuyDiamonds();
  Tap("JackpotTower_DiamondsShopPopup/Panel/Card0/Buy");
  Tap("Popup_BundlePaymentComplete/Panel/Claim");
  Tap("JackpotTower_PopupWrongDoor/Panel/Trade/Buy/Retry");
  ConfirmDiamonds();
  _stage.WaitUntil([this] { return GetPlayer().Balance("diamonds") == 70; });
  // The backend has the 70 before the client has its answer. The pause lets the answer arrive and
  // the popup close.
  _stage.Wait(2);
  EXPECT_FALSE(_stage.IsOpen(*views::ViewDefinitions::JackpotTowerWrongDoorPopup));
  EXPECT_EQ(CountRequests("POST /reward_tower/retry"), 1);
}

// The backend has credited the diamonds, but the response is lost. The other way out costs him all that he has found.
TEST_F(JackpotTowerJourney, TriesAgainWithTheDiamondsOfAnUnfinishedPurchase) {
  GoToBuyDiamonds();
  // Three answers in a row are dropped, although the backend has served the requests. The client
  // then shows its error, but the diamonds are there and the retry can be paid, as the same 70 at
  // the end shows.
  LoseAnswers("POST /payments", 3);
  Tap("JackpotTower_DiamondsShopPopup/Panel/Card0/Buy");
  Tap("Popup_Error/_button");
  Tap("JackpotTower_PopupWrongDoor/Panel/Trade/Buy/Retry");
  ConfirmDiamonds();
  _stage.WaitUntil([this] { return GetPlayer().Balance("diamonds") == 70; });
}

TEST_F(JackpotTowerJourney, ConvertsTheKeysOfAnEndedTower) {
  GetFeature<JackpotTower>().EndIn(-5);
  GetPlayer().Add(kKeys, 4);  // a trade takes up to three
  const std::int64_t coins = GetPlayer().Balance("coins");
  StartToLobby();
  Tap("JackpotTower_EndRewards/Panel/Claim");
  // The first claim trades three of the four keys and the popup stays for the last one. Without
  // this wait, the second tap could come before the first trade is through.
  _stage.WaitUntil([this] { return GetPlayer().Balance(kKeys) == 1; });
  Tap("JackpotTower_EndRewards/Panel/Claim");
  _stage.WaitUntil([this] { return GetPlayer().Balance(kKeys) == 0; });
  _stage.WaitUntil([this] { return IsInLobby(); });
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 150'000);
  ExpectBackendsBalance();
}

TEST_F(JackpotTowerJourney, CountsWhatAClimbBringsAndCosts) {
  StartToLobby();
  WaitFor(JackpotTowerStatus::FreeAccessAvailable);
  const std::int64_t coins = GetPlayer().Balance("coins"), diamonds = GetPlayer().Balance("diamonds");
  // The doors are used up in this order. The first three picks give two keys and a wrong door, and
  // after the retry the last two give the other two keys. Four right doors lead to floor index 5
  // with four keys.
  GetFeature<JackpotTower>().Hide({Door::Key, Door::Key, Door::Wrong, Door::Key, Door::Key});

  Await(Tower().UnlockTower());
  for (int pick = 0; pick < 3; ++pick) Await(Tower().SelectDoor());
  EXPECT_EQ(Tower().UserInfo()->FloorStatus, api::reward_tower::FloorStatus::Fail);
  Await(Tower().RetryFloor());
  // The entry was free, so these 40 are the price of the retry alone.
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds - 40);
  for (int pick = 0; pick < 2; ++pick) Await(Tower().SelectDoor());
  EXPECT_EQ(Tower().CurrentFloorIndex(), 5);
  EXPECT_EQ(Tower().SpecialKeyCount(), 4);

  auto& trades = _stage.Get<JackpotTowerTradeModel>();
  const std::size_t orbs = GetFeature<Rewards>().Uncollected().size();
  // The orb trade takes all four keys at once and leaves one more uncollected reward, where the
  // conversion at the end of a tower would pay coins.
  Await(trades.Trade(trades.GetJackpotTowerOrbTradeAction(kKeys)->Id));
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), orbs + 1);
  EXPECT_EQ(Tower().SpecialKeyCount(), 0);

  Await(Tower().CollectRewards());
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 120'000);
  Await(Tower().UnlockTower());
  // The second run is no longer free: 40 for the retry and 100 for the entry make 140.
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds - 140);
  WaitFor(JackpotTowerStatus::InProgress);
}

TEST_F(JackpotTowerJourney, KeepsTheRewardsOfARunThatTheEventEnds) {
  GetFeature<JackpotTower>().Enter(3);
  StartToLobby();
  WaitFor(JackpotTowerStatus::InProgress);
  const std::size_t rewards = GetFeature<Rewards>().Uncollected().size();
  GetFeature<JackpotTower>().EndIn(2);
  // The backend's new end is unknown to the client until this refresh. From then on its status can
  // expire by its own clock.
  Await(Tower().Refresh());
  WaitFor(JackpotTowerStatus::Expired);
  // Nobody has claimed the run on floor 3, so what it has won must move to the uncollected
  // rewards, here two of them.
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), rewards + 2);
}

}  // namespace
}  // namespace qs::sandbox
