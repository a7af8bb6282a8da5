/*
 * Tests the popups at the end of a run: claiming the rewards, and paying or giving up after a
 * wrong door. TowerClaimTest follows a claim from the tap through the backend's answers to the
 * flights that raise the coin counter, and counts the calls of the popup's callback.
 * TowerWrongDoorTest mostly starts from a failed run and follows the player through the
 * confirmations. Requests wait until the test answers or fails them, so it can also close popups
 * or press back in between.
 */
#include "client/features/jackpot_tower/popups/test/tower_popups_fixture.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_claim_rewards_popups.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_give_up_confirmation_popup.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_wrong_door_popup.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::jackpot_tower {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewLayerNames;
using wallet::DiamondTradeStatus;

// What a player has gathered, and the three popups in which he collects it.
class TowerClaimTest : public TowerPopupsFixture {
 protected:
  JackpotTowerClaimRewardsView& Open(const views::CataloguedView& popup,
                                     rewards::RewardList rewards = {rewards::samples::Coins(5)}) {
    return _stage.OpenView<JackpotTowerClaimRewardsView>(
        popup, {.Payload = views::Payload(JackpotTowerClaimRewardsPayload{rewards, [this] { ++_claims; }})});
  }
  // The player then owns 500 coins.
  static Json Collected() {
    // Takes the two parts out of a whole tower answer and adds the user with his new balance.
    Json answer = TowerWith(Run(0));
    return JsonObject{{"tower_set_info", answer["tower_set_info"]},
                      {"user_info", answer["user_info"]},
                      {"user", JsonObject{{"currencies", JsonArray{JsonObject{{"type", "coins"}, {"value", 500}}}}}}};
  }

  int _claims = 0;
};

TEST_F(TowerClaimTest, CountsTheRewardsOnceTheyHaveLanded) {
  Start(TowerWith(Run(5, 1, "completed")));
  auto& popup = Open(ViewDefinitions::JackpotTowerClaimRewardsPopup,
                     {rewards::samples::Coins(5), rewards::samples::Pack("reward_pack_gold")});
  // Neither the back button nor the end of animations that are not the popup's own may close it or
  // use up the claim: the button still works afterwards.
  _stage.PressBack();
  Get<effects::ICollectionAnimationModel>().AllAnimationsCompleted();
  _stage.Tap(popup.ClaimButton);
  _api->Answer(Collected());
  EXPECT_TRUE(popup.InputBlocker->IsActive());
  // With both answers in, one flight has started for each of the two rewards, but the counter and
  // the callback wait until they land.
  _rewards->AnswerList({});
  EXPECT_EQ(_flights.size(), 2u);
  EXPECT_EQ(CoinCounter(), 0);
  EXPECT_EQ(_claims, 0);
  LandFlights();
  EXPECT_EQ(CoinCounter(), 500);
  EXPECT_EQ(_claims, 1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerClaimRewardsPopup));
}

TEST_F(TowerClaimTest, LetsThePlayerGoOnInstead) {
  Start(TowerWith(Run(3)));
  auto& popup =
      dynamic_cast<JackpotTowerClaimRewardsWithExitView&>(Open(ViewDefinitions::JackpotTowerClaimRewardsWithExitPopup));
  popup.SubHeading->TranslateAgain("NEXT");
  // The text is "{0} in {1}": the first value is empty here and the second is 2.
  EXPECT_EQ(_stage.TextOf(popup.SubHeading), " in 2");
  _stage.Tap(popup.CloseButton);
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerClaimRewardsWithExitPopup));
  EXPECT_THAT(_api->Asked, ElementsAre("get"));
  EXPECT_EQ(_claims, 0);
}

TEST_F(TowerClaimTest, EndsTheRunOfAPopupThatIsClosed) {
  // Closed before the answer, the popup starts no flight and the new balance is shown at once;
  // closed during the flight, it has started one. Either way the callback runs exactly once. The
  // order of the rounds matters, because _flights is not emptied between them.
  for (const bool areFlying : {false, true}) {
    GiveKeys(0, "coins");
    Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(wallet::CurrencyType::Coins);
    Start(TowerWith(Run(3)));
    _stage.Tap(Open(ViewDefinitions::JackpotTowerClaimRewardsWithExitPopup).ClaimButton);
    if (areFlying) _api->Answer(Collected());
    _stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::PopupsUpper);
    _stage.Wait(1);
    if (!areFlying) _api->Answer(Collected());
    EXPECT_EQ(CoinCounter(), 500);
    EXPECT_EQ(std::exchange(_claims, 0), 1);
    EXPECT_EQ(_flights.size(), areFlying ? 1u : 0u);
  }
}

TEST_F(TowerClaimTest, TellsWhyAClaimFails) {
  Start(TowerWith(Run(3)));
  auto& popup = Open(ViewDefinitions::JackpotTowerClaimRewardsPopup);
  _stage.Tap(popup.ClaimButton);
  _api->Fail();
  // Looked at first, because Reported takes the reports away.
  EXPECT_EQ(_stage.Errors().Reports.back().Callback, _stage.Restarts().RestartAction());
  EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:COLLECT_ERROR"));
  EXPECT_FALSE(popup.InputBlocker->IsActive());

  _stage.Tap(Open(ViewDefinitions::JackpotTowerClaimRewardsPopup).ClaimButton);
  // A tower that the backend no longer knows counts as an ended event, not as an error to report.
  _api->Fail(TowerNotFound());
  EXPECT_EQ(Tower().Status().Value(), JackpotTowerStatus::Expired) << "the tower's screen then offers what is left";
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(TowerClaimTest, CollectsTheRewardsOfAnEndedEventFromTheUncollectedOnes) {
  using rewards::RewardSourceType;
  // No tower is started here: this popup collects from the list of uncollected rewards, not from a
  // run.
  auto& popup = Open(ViewDefinitions::JackpotTowerExpiredRewardsPopup);
  _stage.Tap(popup.ClaimButton);
  const auto entry = [](int id, RewardSourceType source) {
    return std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
        .UncollectedRewardId = id, .Source = source, .Item = rewards::samples::Coins(5)});
  };
  _rewards->AnswerList({entry(1, RewardSourceType::JackpotTower), entry(2, RewardSourceType::Crm)});
  // Of the two entries only number 1 comes from the tower; number 2, from another source, is left
  // alone.
  EXPECT_THAT(_rewards->Sent, ElementsAre(ElementsAre(1)));
  _rewards->AnswerCollect(500);
  EXPECT_EQ(_flights.size(), 1u);
  LandFlights();
  EXPECT_EQ(CoinCounter(), 500);
  EXPECT_EQ(_claims, 1);
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerExpiredRewardsPopup));
}

class TowerWrongDoorTest : public TowerPopupsFixture {
 protected:
  JackpotTowerWrongDoorPopupView& Open() {
    // A failed run with 5 coins gathered, and enough diamonds to pay for another try.
    Start(TowerWith(Run(2, 1, "fail", {Coins(5)})));
    GiveDiamonds(20);
    return _stage.OpenView<JackpotTowerWrongDoorPopupView>(ViewDefinitions::JackpotTowerWrongDoorPopup);
  }
  JackpotTowerWrongDoorPopupView& PayForAnotherTry() {
    _stage.Tap(Open().RetryButton);
    _stage.Tap("_confirmButton");
    _stage.Wait(1);
    // The popup is looked up anew after the confirmation, rather than reached through the
    // reference from Open.
    return Current<JackpotTowerWrongDoorPopupView>(ViewLayerNames::PopupsUpper);
  }
  static Json Picked(Json run) { return JsonObject{{"user_info", std::move(run)}}; }
};

TEST_F(TowerWrongDoorTest, SellsAnotherTry) {
  auto& popup = Open();
  EXPECT_TRUE(popup.DiamondTrade->UnlockButton->Owner().IsActive());
  _stage.Tap(popup.RetryButton);
  _stage.PressBack();
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerWrongDoorPopup));
  EXPECT_THAT(_api->Asked, ElementsAre("get"));

  auto& paid = PayForAnotherTry();
  EXPECT_EQ(_api->Asked.back(), "retry");
  // While the retry is under way, none of these buttons may start anything else.
  for (const auto& each : {paid.RetryButton, paid.GiveUpButton, paid.DiamondTrade->UnlockButton}) {
    EXPECT_FALSE(each->Interactable);
  }
  GiveKeys(0, "diamonds");
  _api->Answer(Picked(Run(2)));
  EXPECT_EQ(Diamonds().DisplayBalance().Value(), 0);
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerWrongDoorPopup));
}

TEST_F(TowerWrongDoorTest, TellsWhyARetryFails) {
  PayForAnotherTry();
  _api->Fail();
  EXPECT_EQ(_stage.Errors().Reports.back().Callback, _stage.Restarts().RestartAction());
  EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:RETRY_FLOOR_ERROR"));

  PayForAnotherTry();
  _api->Fail(TowerNotFound());
  EXPECT_EQ(Tower().Status().Value(), JackpotTowerStatus::Expired);
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(TowerWrongDoorTest, ReturnsFromTheShopWithoutPayingAgain) {
  auto& popup = PayForAnotherTry();
  popup.GetMoreDiamondsClicked();
  // The shop is checked after the store has reloaded; coming back from it must not send a second
  // retry.
  _store->Reload->Dispatch();
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerDiamondsShopPopup));
  _stage.PressBack();
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerWrongDoorPopup));
  EXPECT_THAT(_api->Asked, ElementsAre("get", "retry"));
}

TEST_F(TowerWrongDoorTest, ClosesIfNoFloorIsLost) {
  // No tower has been started, so there is no lost floor; even an accepted payment then closes the
  // popup without a request.
  for (const auto answer : {DiamondTradeStatus::Unknown, DiamondTradeStatus::Accepted}) {
    _stage.Views().OpenView(ViewDefinitions::JackpotTowerWrongDoorPopup, {.Payload = views::Payload(answer)});
    EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerWrongDoorPopup));
  }
  EXPECT_THAT(_api->Asked, IsEmpty());
}

TEST_F(TowerWrongDoorTest, KeepsTheRunOnceThePlayerHasTurnedBack) {
  HoldExitOf<JackpotTowerGiveUpConfirmationPopupView>(ViewDefinitions::JackpotTowerGiveUpConfirmationPopup);
  Start(TowerWith(Run(2, 1, "fail")));
  auto& question =
      _stage.OpenView<JackpotTowerGiveUpConfirmationPopupView>(ViewDefinitions::JackpotTowerGiveUpConfirmationPopup);
  _stage.Tap(question.CloseButton);
  // The popup is still on its layer during the held exit, but giving up is no longer possible.
  EXPECT_FALSE(_stage.CanTap(question.GiveUpButton));
  LetItGo();
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerWrongDoorPopup));
  EXPECT_THAT(_api->Asked, ElementsAre("get"));
}

TEST_F(TowerWrongDoorTest, GivesUpOnlyAfterAnotherQuestion) {
  // Opens the question from the wrong-door popup; it is used twice, because backing out must lead
  // to that popup again.
  const auto ask = [&]() -> JackpotTowerGiveUpConfirmationPopupView& {
    _stage.Tap(Current<JackpotTowerWrongDoorPopupView>(ViewLayerNames::PopupsUpper).GiveUpButton);
    _stage.Wait(1);
    return Current<JackpotTowerGiveUpConfirmationPopupView>(ViewLayerNames::PopupsUpper);
  };
  Open();
  ask();
  _stage.PressBack();
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerWrongDoorPopup));
  auto& question = ask();
  _stage.Tap(question.GiveUpButton);
  _stage.PressBack();
  // Once the player has given up, he can leave neither by back nor by the close button until the
  // answer is in.
  EXPECT_FALSE(_stage.CanTap(question.CloseButton));
  _api->Answer(Picked(Run(0)));
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerGiveUpConfirmationPopup));
  EXPECT_THAT(_api->Asked, ElementsAre("get", "give_up"));
  EXPECT_EQ(Tower().Status().Value(), JackpotTowerStatus::PaidAccessAvailable);
}

}  // namespace
}  // namespace qs::jackpot_tower
