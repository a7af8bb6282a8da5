/*
 * Checks what a player is offered when he cannot pay a spin, and when the lobby shows its button
 * for the free coins. The tests set the flags, the balance and what waits to be collected, then
 * read the name of the open popup, the state of the button or the recorded calls. Their balances
 * sit at the edges of two bets: 200 is the bet at the start and 100 a lower one, so 199 and 99
 * each fall one coin short.
 */
#include "client/features/offers/engagement/test/engagement_fixture.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum EngagementExtenstionBonusButtonStates;

constexpr const char* kHoldAndSpinReady = R"({"type": "zarnel_bonus", "ready_to_collect": true})";

// The amount is a raw JSON member, so a test can also pass it in the form of a configured reward.
// Callers add the brackets of the list.
std::string FreeCoins(bool isReady, const std::string& amount = R"("amount": 1000)") {
  return R"({"type": "out_of_coins_bonus", "ready_to_collect": )" + std::string(isReady ? "true, " : "false, ") +
         amount + "}";
}

class EngagementFlow : public EngagementFixture {
 protected:
  // The popup that opens when the player tries a spin that he cannot pay.
  std::string RunOutOfCoins() {
    _around->BalanceInsufficient();
    // Gives "none" if nothing has opened. An open popup is closed and the stage stepped, so that
    // calls in a row start without a popup.
    const std::string popup = OpenPopup();
    if (popup != "none") ClosePopup();
    _stage.Step();
    return popup;
  }
  // Milestones need both a reward in the list and a count in the tiers. The tests can therefore
  // switch them off by the count alone.
  void LetEverythingWait() {
    ReceiveBonuses("[" + std::string(kHoldAndSpinReady) + "]");
    AddReward(RewardSourceType::ZarnelMilestone);
    _tiers->Uncollected.Set(1);
    _orbs->Display.Set(1);
    AddReward(RewardSourceType::ZarnelStrikeObjective);
  }
};

TEST_F(EngagementFlow, LeadsToTheFirstCoinsThatWait) {
  _flags->Enabled.insert("engagement_flow_v2");
  LetEverythingWait();
  EnterGame();
  SetCoins(199);
  EXPECT_EQ(RunOutOfCoins(), "OutOfCoinsPopupWithBonusReady");
  // From here the sources are removed one by one, which shows their order: bonus, milestones,
  // orbs, strikes.
  ReceiveBonuses("[]");
  EXPECT_EQ(RunOutOfCoins(), "OutOfCoinsPopupWithMilestoneRewards");
  _tiers->Uncollected.Set(0);
  EXPECT_EQ(RunOutOfCoins(), "OutOfCoinsPopupWithOrbs");
  _orbs->Display.Set(0);
  EXPECT_EQ(RunOutOfCoins(), "OutOfCoinsPopupWithZarnelStrikesRewards");
  _orbs->Display.Set(1);
  // Orbs and a strikes reward still wait, but without this flag neither is offered. 199 coins pay
  // the bet of 100, so lowering the bet comes next; 99 coins do not, which leaves the free coins.
  _flags->Enabled.erase("engagement_flow_v2");
  EXPECT_EQ(RunOutOfCoins(), "OutOfCoinsPopupWithLowerBet");
  SetCoins(99);
  EXPECT_EQ(RunOutOfCoins(), "OutOfCoinsPopupWithFreeCoins");
}

TEST_F(EngagementFlow, CountsOnlyUncollectedCoins) {
  EnterGame();
  SetCoins(100);
  _tiers->Uncollected.Set(1);
  // None of the three counts: the milestone holds gems, the other reward has another source, and
  // the bonus is not ready. The 100 coins just pay the lower bet.
  AddReward(RewardSourceType::ZarnelMilestone, rewards::samples::Gems());
  AddReward(RewardSourceType::Crm);
  ReceiveBonuses(R"([{"type": "zarnel_bonus", "ready_to_collect": false}])");
  EXPECT_EQ(RunOutOfCoins(), "OutOfCoinsPopupWithLowerBet");
}

TEST_F(EngagementFlow, LeavesAPlayerAloneWhoCanBetOrIsNotInAGame) {
  EnterLobby();
  EXPECT_EQ(RunOutOfCoins(), "none");
  EnterGame();
  // Exactly the price of the bet is enough.
  SetCoins(200);
  EXPECT_EQ(RunOutOfCoins(), "none");
  EXPECT_TRUE(Model().PlayerCanBet());
  _flags->Enabled.clear();
  SetCoins(0);
  EXPECT_EQ(RunOutOfCoins(), "none");
}

TEST_F(EngagementFlow, ReplacesNoOtherPopup) {
  EnterGame();
  SetCoins(99);
  _around->BalanceInsufficient();
  _around->BalanceInsufficient();  // as a native game does for a bet and its settlement
  _stage.Wait(1);
  EXPECT_EQ(_analytics->Events.size(), 1u);
  _stage.OpenView<views::RootView>(ViewDefinitions::OutOfCoinsPopupWithOrbs);
  _around->BalanceInsufficient();
  _stage.Wait(1);
  EXPECT_EQ(OpenPopup(), "OutOfCoinsPopupWithOrbs");
}

TEST_F(EngagementFlow, AsksAgainAfterAShopVisitWithoutAPurchase) {
  EnterGame();
  SetCoins(150);
  // The shop must be selected while the popup is open; the popup is closed only after the
  // purchase, as the check for another popup follows the closing.
  const auto visitShop = [this](const Action& buy) {
    _around->BalanceInsufficient();
    Model().OpenShopSelected();
    buy();
    ClosePopup();
    _stage.Step();
    return OpenPopup();
  };
  // Any rise of the balance counts as a purchase here, even to 160, which still does not pay the
  // bet of 200.
  EXPECT_EQ(visitShop([this] { SetCoins(160); }), "none");
  EXPECT_EQ(visitShop([this] { Model().PurchaseCompleted(); }), "none");
  _around->BalanceInsufficient();
  Model().OpenShopSelected();
  _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  _stage.Wait(1);
  EXPECT_EQ(OpenPopup(), "OutOfCoinsPopupWithLowerBet");
  ClosePopup();
  _stage.Wait(1);
  EXPECT_EQ(OpenPopup(), "none") << "he was in the shop only once";
}

TEST_F(EngagementFlow, LowersTheBetToWhatThePlayerCanPay) {
  // Outside a game this call must pass without harm.
  Model().AdjustPlayerBetLevel();
  EnterGame();
  SetCoins(199);
  Model().AdjustPlayerBetLevel();
  EXPECT_EQ(_around->Bets->TotalBet(), 100);
}

TEST_F(EngagementFlow, OffersTheFreeCoinsInTheLobbyWhenNothingElseWaits) {
  const auto state = [this] { return Model().LobbyButtonState().Value(); };
  SetCoins(999);
  EnterLobby();
  ReceiveBonuses("[" + FreeCoins(true) + "]");
  EXPECT_EQ(state(), Hidden) << "milestones may wait that the client does not know of";
  // A known count is what matters, not its size: one milestone without a coin reward in the list
  // does not hold the button back.
  _tiers->Uncollected.Set(1);
  EXPECT_EQ(state(), Enabled);
  ReceiveBonuses("[" + FreeCoins(false) + "]");
  EXPECT_EQ(state(), Hidden);
  // The amount is again 1000, now read from the configured reward, so 999 coins are still below
  // it.
  ReceiveBonuses("[" + FreeCoins(true, R"("configuration": {"rewards": [{"type": "coins", "value": 1000}]})") + "]");
  EXPECT_EQ(state(), Enabled);
  // The button hides once the balance reaches the amount: 999 shows it, 1000 does not.
  SetCoins(1000);
  EXPECT_EQ(state(), Hidden);
  SetCoins(0);
  EXPECT_EQ(state(), Enabled);
  // Another source of coins disables the button but does not hide it.
  ReceiveBonuses("[" + FreeCoins(true) + ", " + kHoldAndSpinReady + "]");
  EXPECT_EQ(state(), Disabled);
  ReceiveBonuses("[" + FreeCoins(true) + "]");
  _orbs->Display.Set(1);
  EnterLobby();
  EXPECT_EQ(state(), Enabled);
  _flags->Enabled.insert("engagement_flow_v2");
  EnterLobby();
  EXPECT_EQ(state(), Disabled);
}

TEST_F(EngagementFlow, HasTheFreeCoinsCheckedWhenThePlayerGetsRich) {
  EnterLobby();
  _tiers->Uncollected.Set(1);
  ReceiveBonuses("[" + FreeCoins(true) + "]");
  SetCoins(5000);
  EXPECT_THAT(_help->Calls, IsEmpty()) << "he has not accepted them";
  Model().SetIsOutOfCoinsBonusCollectable();
  SetCoins(1000);
  EXPECT_THAT(_help->Calls, IsEmpty());
  // The balance must exceed the amount of 1000, so 1000 asks for nothing and 1001 does.
  SetCoins(1001);
  EXPECT_THAT(_help->Calls, ElementsAre("free coins"));
  _help->Answer();
  EXPECT_THAT(_backend->Routes, ElementsAre("/bonuses/status"));

  // The acceptance outlasts an answered request, so the next change asks a second time. Only the
  // collection ends it, and the count stays at two.
  SetCoins(1002);
  _help->Fail();
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Severity, errors::ErrorSeverity::Silent);
  Model().OutOfCoinsBonusCollected();
  SetCoins(1003);
  EXPECT_EQ(_help->Calls.size(), 2u);
}

TEST_F(EngagementFlow, ForgetsTheFormerPlayer) {
  EnterLobby();
  _tiers->Uncollected.Set(1);
  ReceiveBonuses("[" + FreeCoins(true) + "]");
  Model().SetIsOutOfCoinsBonusCollectable();
  EXPECT_EQ(Model().LobbyButtonState().Value(), Enabled);

  // The reset must drop both the known milestones and the acceptance; otherwise the next player
  // would see the button, or 5000 coins would start a request for him.
  Composition::Reset(_stage.Container());
  EXPECT_EQ(Model().LobbyButtonState().Value(), Hidden);
  EnterLobby();
  ReceiveBonuses("[" + FreeCoins(true) + "]");
  EXPECT_EQ(Model().LobbyButtonState().Value(), Hidden) << "his milestones are not known yet";
  SetCoins(5000);
  EXPECT_THAT(_help->Calls, IsEmpty());
}

}  // namespace
}  // namespace qs::offers
