/*
 * Tests the popups that follow a purchase or resume one, each opened directly instead of through a
 * purchase from the seller. Results go in as payloads, or through the held resumption, and the
 * tests then tap, press back or raise its events. They check the texts, the displayed balance, the
 * next popup and the release of the blocks.
 */
#include "api/payments/records.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/payment_flow/test/payment_flow_fixture.h"

namespace qs::store {
namespace {

using samples::Bought;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class PaymentPopupsTest : public PaymentFlowFixture {
 protected:
  // No purchase has run here to block reloads, so the block is set by hand to see the popups lift
  // it. The displayed balance lags behind the server's by 20,000 coins.
  PaymentPopupsTest() {
    reloads->IsBlocked = true;
    coins->Display.Set(5'000);
    coins->Server.Set(25'000);
  }

  void Open(const views::CataloguedView& view, TransactionResult result) {
    stage.OpenView(view, {.Payload = views::Payload(Bought(std::move(result)))});
  }
  // Tapping the button of the first popup starts the resumption and leaves the processing popup
  // open, with its outcome up to the test.
  void StartToResume() {
    stage.OpenView(ViewDefinitions::PaymentResumptionRequired);
    stage.Tap("CloseButton");
  }
};

TEST_F(PaymentPopupsTest, ShowsTheBalanceBeforeAndAfterThePurchase) {
  // The awards add up to 20,000, which is the gap between 5,000 and 25,000. The displayed balance
  // must stay at 5,000 while the popup is open and catch up when it closes.
  Open(ViewDefinitions::PaymentCompletePopup, {.Awards = {samples::Coins(15'000), samples::Coins(5'000)}});
  EXPECT_EQ(stage.TextOf("CoinsPurchased"), "5,000");
  EXPECT_EQ(stage.TextOf("NewCoinBalance"), "25,000");
  EXPECT_EQ(coins->Display.Value(), 5'000);
  stage.Tap("CloseButton");
  EXPECT_EQ(coins->Display.Value(), 25'000);
  EXPECT_FALSE(Popups().HasView());
  EXPECT_FALSE(reloads->IsBlocked);
}

TEST_F(PaymentPopupsTest, ShowsAnEarlierPurchaseInTheBalanceAtOnce) {
  // For a purchase that was already completed, the balance catches up on opening, without waiting
  // for the popup to close.
  Open(ViewDefinitions::PaymentResumptionAlreadyComplete, {.AlreadyCompleted = true, .Awards = {samples::Coins(1)}});
  EXPECT_EQ(coins->Display.Value(), 25'000);
  stage.PressBack();
  EXPECT_FALSE(Popups().HasView());
  EXPECT_FALSE(reloads->IsBlocked);
}

TEST_F(PaymentPopupsTest, LeadsToTheOfferAfterThePurchase) {
  const auto offer = std::make_shared<payments::UpsaleOffer>(std::make_shared<api::payments::UpsaleOffer>());
  Open(ViewDefinitions::PaymentCompletePopup, {.UpsaleOffer = offer});
  stage.PressBack();
  // The neighbours only log the upsale, so the popup stays and the reload block remains: the offer
  // has to take over both.
  EXPECT_THAT(neighbours->Calls, ElementsAre("upsale"));
  EXPECT_TRUE(Popups().HasView());
  EXPECT_TRUE(reloads->IsBlocked);
}

TEST_F(PaymentPopupsTest, LeadsToTheEventForWhichThePlayerBought) {
  neighbours->Events = {std::make_shared<liveops::LiveOpsActiveEvent>()};
  neighbours->Events[0]->InternalName = "volcano";
  neighbours->Events[0]->EventButtonUrl = "https://pictures.test/volcano";
  const auto& view = ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete;
  // One item has a text of its own, and two or more share the text with a count.
  const struct {
    int Quantity;
    const char* Text;
  } cases[] = {{1, "POPUP:PAYMENT_ITEM_ONE"}, {2, "POPUP:PAYMENT_ITEMS_COUNT"}};
  for (const auto& each : cases) {
    neighbours->Calls.clear();
    Open(view, {.Awards = {samples::EventItems(each.Quantity)}});
    stage.Step();
    EXPECT_EQ(stage.TextOf("ItemsAwarded"), each.Text);
    // The back button must do nothing here. Only claiming leads on.
    stage.PressBack();
    EXPECT_TRUE(IsOpen(view));
    stage.Tap("ClaimButton");
    EXPECT_THAT(neighbours->Calls,
                ElementsAre("refresh events", "picture https://pictures.test/volcano", "event volcano"));
  }

  // The popup of the last round is still open, since the fake command opened nothing in its place.
  // Now claiming must simply close it.
  neighbours->AreEventsOver = true;
  stage.Tap("ClaimButton");
  EXPECT_FALSE(Popups().HasView()) << "the event has ended meanwhile";
  neighbours->Calls.clear();
  // Without an award there is no event to look up, so nothing is refreshed or loaded, and the text
  // falls back to one item.
  Open(view, {});
  EXPECT_EQ(stage.TextOf("ItemsAwarded"), "POPUP:PAYMENT_ITEM_ONE");
  stage.Tap("ClaimButton");
  EXPECT_FALSE(Popups().HasView());
  EXPECT_THAT(neighbours->Calls, IsEmpty());
}

TEST_F(PaymentPopupsTest, FinishesAPurchaseThatWasLeftUnfinished) {
  stage.OpenView(ViewDefinitions::PaymentResumptionRequired);
  EXPECT_EQ(stage.Restarts().Blocks, 1);
  stage.PressBack();
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentResumptionRequired));
  stage.Tap("CloseButton");
  EXPECT_THAT(neighbours->Calls, Contains("resumption started"));
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentResumptionProcessing));
  EXPECT_EQ(neighbours->Resumption->Starts, 1);
  // Still one: the block passes from the first popup to the next without being doubled or dropped.
  EXPECT_EQ(stage.Restarts().Blocks, 1);

  neighbours->Resumption->OnSuccess(Bought({.ProductType = "coins", .AlreadyCompleted = true}));
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentResumptionAlreadyComplete));
  EXPECT_EQ(stage.Restarts().Blocks, 0);
  // An outcome that arrives after the first one must be ignored, without an error report.
  neighbours->Resumption->OnFail(errors::PaymentError::PaymentFailed());
  EXPECT_THAT(stage.Errors().Reports, IsEmpty());
}

TEST_F(PaymentPopupsTest, ClosesAFailedResumption) {
  for (const bool isErrorShown : {true, false}) {
    StartToResume();
    neighbours->Resumption->OnFail(errors::PaymentError::ResumptionIncomplete());
    // The popup waits behind the error. It must close when the error is dismissed, but also when
    // the report is dropped and its callback destroyed without a call.
    EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentResumptionProcessing));
    if (isErrorShown) {
      DismissError();
    } else {
      stage.Errors().Reports.clear();
    }
    EXPECT_FALSE(Popups().HasView());
    EXPECT_EQ(stage.Restarts().Blocks, 0);
  }
}

TEST_F(PaymentPopupsTest, LeavesNothingBehindIfTheClientRestartsMeanwhile) {
  StartToResume();
  // Clearing the layer removes the popup as a restart does. The late success below must not open
  // another one.
  Popups().ClearLayer();
  EXPECT_EQ(stage.Restarts().Blocks, 0);
  neighbours->Resumption->OnSuccess(Bought({.ProductType = "coins"}));
  EXPECT_FALSE(Popups().HasView());
}

TEST_F(PaymentPopupsTest, LeavesAResumptionThatBroughtAnUnknownItem) {
  StartToResume();
  // The result names an allocated item but carries no award, so there is no popup to go to and the
  // processing one just closes.
  neighbours->Resumption->OnSuccess(Bought({.ProductType = "allocated_item"}));
  EXPECT_FALSE(Popups().HasView());
}

}  // namespace
}  // namespace qs::store
