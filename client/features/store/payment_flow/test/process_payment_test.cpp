/*
 * Tests the payment command from the tap in the seller to the last popup. Most tests open the
 * seller, execute a held purchase and raise one of its events, either after the processing popup
 * has opened or while the seller is still closing. They then leave as a player would and check
 * that no popup, block or recording remains. The table of endings drives several tests, while one
 * test uses a real transaction processor to check how long the objects live.
 */
#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/store/base_transaction_processor.h"
#include "client/features/store/payment_flow/test/payment_flow_fixture.h"
#include "client/features/store/testing/scripted_payments.h"

namespace qs::store {
namespace {

using api::shared::AllocatedItemType;
using errors::PaymentError;
using samples::Bought;
using Purchase = IStoreTransactionProcessor;

class ProcessPaymentTest : public PaymentFlowFixture {
 protected:
  // Both callbacks are static and would outlive the test, so a leftover one could run in the next
  // test against objects that are gone.
  ~ProcessPaymentTest() override { SlowExit::Finish = SlowExit::PlayedIn = nullptr; }

  // The purchase stays undecided until the caller raises one of its events. By default a success
  // clears the history, while a failure or cancellation leads back to the seller.
  std::shared_ptr<HeldPurchase> Buy(bool clearOnSuccess = true, bool clearOnFailure = false) {
    const auto purchase = Make<HeldPurchase>();
    OpenSeller().Process.Execute(purchase, clearOnSuccess, clearOnFailure);
    return purchase;
  }

  // Replaces the template, so each seller opened later in the test waits on closing until
  // LetSellerClose is called. Until then the processing popup cannot take its place.
  void MakeSellerSlowToClose() {
    auto slow = GrowTemplate<SellerView>();
    slow->Add<SlowExit>();
    stage.Bundles().Add("Seller", slow);
  }
  // The seller may already have been replaced.
  static void LetSellerClose() { std::exchange(SlowExit::Finish, nullptr)(); }

  // Does what the player can do to leave. Fails on a popup without an exit.
  void LeavePopups() {
    // The limit of five rounds keeps a popup that refuses to close from hanging the test. The
    // check after the loop then fails instead.
    for (int i = 0; i < 5 && (Popups().HasView() || !stage.Errors().Reports.empty()); ++i) {
      // Errors come first, because a popup may be waiting for the dismissal before it closes.
      if (!stage.Errors().Reports.empty()) {
        DismissError();
        continue;
      }
      stage.Step(3);  // one of the popups loads over several frames
      // Only the purchase itself can end this popup. If it is still open after the ending, the
      // player is stuck.
      ASSERT_FALSE(IsOpen(ViewDefinitions::PaymentProcessing)) << "no way out";
      views::IManagedView& view = *Popups().CurrentView();
      // Tells the popups apart by their exit: a close button, the claim button, or none at all for
      // the plain views.
      if (dynamic_cast<views::BaseClosableView*>(&view)) {
        stage.Tap("CloseButton");
      } else if (IsOpen(ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete)) {
        neighbours->AreEventsOver = true;  // else the event's screen would follow
        stage.Tap("ClaimButton");
      } else {
        stage.Views().CloseView(view);
      }
      // A slow seller that came back from the history is closed in this loop too, and it needs its
      // exit finished each time.
      if (SlowExit::Finish) LetSellerClose();
    }
    EXPECT_FALSE(Popups().HasView());
  }
};

// Ways in which a purchase can end, each with the event that raises it. The names are also keys:
// the test about restarts picks its endings by them, so a renamed entry has to be renamed there,
// or it is silently skipped.
const struct {
  const char* Name;
  std::function<void(Purchase&)> End;
} kEndings[] = {
    {"cancelled", [](Purchase& each) { each.OnCancel(); }},
    {"cancelled, as an error", [](Purchase& each) { each.OnFail(PaymentError::PaymentUserCanceled()); }},
    {"failed", [](Purchase& each) { each.OnFail(PaymentError::PaymentFailed()); }},
    {"coins", [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "coins"})); }},
    {"gems", [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "gems"})); }},
    {"bundle", [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "bundle"})); }},
    {"piggy bank", [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "piggy_bank"})); }},
    {"premium wheel", [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "premium_wheel"})); }},
    {"upsale", [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "upsale_wheel", .UpsaleAwards{{}}})); }},
    {"unknown type", [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "spaceship"})); }},
    {"event items",
     [](Purchase& each) {
       each.OnSuccess(Bought({.ProductType = "liveops_collectible", .Awards = {samples::EventItems(2)}}));
     }},
    {"event items without an award",
     [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "liveops_collectible"})); }},
    {"event items with an award that is none",
     [](Purchase& each) {
       // The type says event items, but the data is a plain number. The flow must cope as if there
       // were no such award.
       const auto wrong = samples::Award(samples::AwardType::LiveopsCollectible, api::shared::LongValue{});
       each.OnSuccess(Bought({.ProductType = "liveops_collectible", .Awards = {wrong}}));
     }},
    {"wheel",
     [](Purchase& each) {
       each.OnSuccess(
           Bought({.ProductType = "allocated_item", .Awards = {samples::Item(AllocatedItemType::BonusUnlock)}}));
     }},
    {"golden cases",
     [](Purchase& each) {
       each.OnSuccess(
           Bought({.ProductType = "allocated_item", .Awards = {samples::Item(AllocatedItemType::RewardChaseUnlock)}}));
     }},
    {"unknown item", [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "allocated_item"})); }},
};

TEST_F(ProcessPaymentTest, LeavesNothingBehindHoweverAPurchaseEnds) {
  neighbours->Events = {std::make_shared<liveops::LiveOpsActiveEvent>()};
  neighbours->Events[0]->InternalName = "volcano";
  for (const auto& [name, end] : kEndings) {
    SCOPED_TRACE(name);
    // LeavePopups may have ended the event in the round before.
    neighbours->AreEventsOver = false;
    const auto purchase = Buy();
    // These checks show that the purchase did take its blocks. Without them, finding nothing
    // blocked at the end would prove little.
    EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentProcessing));
    EXPECT_TRUE(reloads->IsBlocked);
    EXPECT_EQ(stage.Restarts().Blocks, 1);
    EXPECT_EQ(neighbours->Recordings, 1);
    end(*purchase);
    LeavePopups();
    ExpectNothingBlocked();
  }
}

TEST_F(ProcessPaymentTest, LeavesNothingBehindIfThePurchaseEndsBeforeItsPopupHasOpened) {
  MakeSellerSlowToClose();
  neighbours->Events = {std::make_shared<liveops::LiveOpsActiveEvent>()};
  neighbours->Events[0]->InternalName = "volcano";
  for (const auto& [name, end] : kEndings) {
    SCOPED_TRACE(name);
    neighbours->AreEventsOver = false;
    const auto purchase = Make<HeldPurchase>();
    // Runs the ending as soon as the purchase starts, when the seller is still playing its exit
    // and the processing popup is not yet there to be closed.
    purchase->AtStart = end;
    OpenSeller().Process.Execute(purchase, true, false);
    LetSellerClose();
    LeavePopups();
    ExpectNothingBlocked();
  }
}

// Any template can fail to load.
TEST_F(ProcessPaymentTest, LeavesNothingBehindIfTheNextPopupCannotOpen) {
  // Breaks the one template that a piggy bank purchase leads to. The blocks must be gone even
  // before the error is dismissed, and dismissing it restarts the client once.
  stage.Bundles().Break(ViewDefinitions::PiggyBankPurchaseCompletePopup->LandscapeAssetPath);
  Buy()->OnSuccess(Bought({.ProductType = "piggy_bank"}));
  EXPECT_FALSE(Popups().HasView());
  ExpectNothingBlocked();
  DismissError();
  EXPECT_EQ(stage.Restarts().Restarts, 1);
}

TEST_F(ProcessPaymentTest, ClosesItsPopupEvenIfTheErrorIsNotShown) {
  Buy()->OnFail(PaymentError::PaymentFailed());
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentProcessing));
  // Dropping the report destroys its callback without a call. That alone must close the popup and
  // bring back the seller.
  stage.Errors().Reports.clear();
  EXPECT_EQ(Shown(), "Seller");
}

// A purchase that the payments service decides.
class RealPurchase final : public BaseTransactionProcessor {
 public:
  explicit RealPurchase(ScriptedPayments& payments)
      : BaseTransactionProcessor(payments, std::make_shared<api::payments::Product>()), _payments(payments) {}

 private:
  // The task stays pending until the test completes it through the scripted payments.
  PurchaseTask Buy() override { return _payments.Purchase.GetTask(); }

  // Only a reference, so the payments must outlive the purchase. The test creates them first for
  // that reason.
  ScriptedPayments& _payments;
};

TEST_F(ProcessPaymentTest, LivesFromThePlayersTapToTheOutcome) {
  const auto payments = Make<ScriptedPayments>();
  // Weak pointers let the test watch the objects without keeping them alive. Its strong references
  // end with the inner block, so whatever still lives afterwards is held by the flow.
  std::weak_ptr<const Object> screen, command, purchase;
  {
    auto& presenter = OpenSeller();
    const auto buying = Make<RealPurchase>(*payments);
    screen = Self(&presenter);
    command = Self(&dynamic_cast<Object&>(presenter.Process));
    purchase = buying;
    presenter.Process.Execute(buying, true, false);
  }
  stage.Step();
  // The screen may go once the processing popup has replaced it, but the command and the purchase
  // have to last until the outcome.
  EXPECT_TRUE(screen.expired());
  EXPECT_FALSE(command.expired());
  EXPECT_FALSE(purchase.expired());

  // A pending payment ends the purchase quietly: the player returns to the seller with no error,
  // and both objects are released.
  payments->Purchase.TrySetException(std::make_exception_ptr(payments::PaymentPendingException("Pay at the kiosk")));
  EXPECT_EQ(Shown(), "Seller");
  EXPECT_THAT(stage.Errors().Reports, testing::IsEmpty());
  ExpectNothingBlocked();
  EXPECT_TRUE(command.expired());
  EXPECT_TRUE(purchase.expired());
}

TEST_F(ProcessPaymentTest, ReturnsToWhereThePurchaseBeganUnlessTheHistoryIsCleared) {
  using Ending = std::function<void(Purchase&)>;
  // An unknown product type still ends in the general popup for a complete payment, which is
  // closed below before the check.
  const Ending buys = [](Purchase& each) { each.OnSuccess(Bought({.ProductType = "spaceship"})); };
  const Ending cancels = [](Purchase& each) { each.OnCancel(); };
  const Ending fails = [](Purchase& each) { each.OnFail(PaymentError::PaymentFailed()); };
  // Each case sets the two flags to opposite values, so mixing them up fails. A success obeys the
  // first flag, a cancellation or failure the second: cancelling with false and true clears the
  // history and leaves nothing shown, while true and false brings back the seller.
  const struct {
    Ending End;
    bool ClearOnSuccess, ClearOnFailure;
    const char* Afterwards;
  } cases[] = {{buys, false, true, "Seller"}, {buys, true, false, ""},        {cancels, true, false, "Seller"},
               {cancels, false, true, ""},    {fails, true, false, "Seller"}, {fails, false, true, ""}};
  // The early round must come second, since the slow template stays in place once it is added.
  for (const bool isEarly : {false, true}) {
    if (isEarly) MakeSellerSlowToClose();
    for (const auto& each : cases) {
      SCOPED_TRACE(testing::Message() << &each - cases << (isEarly ? ", before the popup has opened" : ""));
      const auto purchase = Make<HeldPurchase>();
      if (isEarly) purchase->AtStart = each.End;
      OpenSeller().Process.Execute(purchase, each.ClearOnSuccess, each.ClearOnFailure);
      if (isEarly) {
        LetSellerClose();
      } else {
        each.End(*purchase);
      }
      // A failure moves on only after its error has been dismissed.
      if (!stage.Errors().Reports.empty()) DismissError();
      stage.Step();
      if (IsOpen(ViewDefinitions::PaymentCompletePopup)) stage.Tap("CloseButton");
      EXPECT_EQ(Shown(), each.Afterwards);
      LeavePopups();
    }
  }
}

TEST_F(ProcessPaymentTest, BuysOnceHoweverFastThePlayerTaps) {
  MakeSellerSlowToClose();
  const auto first = Make<HeldPurchase>();
  const auto second = Make<HeldPurchase>();
  bool isSecondCancelled = false;
  // The refused purchase must hear that it was cancelled, or whoever waits for its outcome would
  // wait on.
  second->OnCancel += [&] { isSecondCancelled = true; };
  SlowExit::PlayedIn = [] {};
  stage.Views().OpenView(seller);
  auto& presenter = GetSeller();
  presenter.Process.Execute(first, true, false);
  // Empties the static before calling what it held, so that a callback set during the call is not
  // lost. The second tap then comes while the seller is still closing.
  std::exchange(SlowExit::PlayedIn, nullptr)();
  presenter.Process.Execute(second, true, false);
  LetSellerClose();
  EXPECT_EQ(first->Starts, 1);
  EXPECT_EQ(second->Starts, 0);
  EXPECT_TRUE(isSecondCancelled);
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentProcessing));
  first->OnCancel();
  EXPECT_EQ(Shown(), "Seller");
  ExpectNothingBlocked();
}

// A restart has removed the popup of the purchase, but the store's question is still open.
TEST_F(ProcessPaymentTest, LeavesOtherPopupsAloneIfItEndsAfterARestart) {
  // Endings after which the new seller must still be the current popup. The strings have to match
  // the names in the table.
  const std::string closing[] = {"cancelled", "cancelled, as an error", "failed", "unknown item", "golden cases"};
  for (const auto& [name, end] : kEndings) {
    if (std::ranges::find(closing, name) == std::end(closing)) continue;
    SCOPED_TRACE(name);
    const auto purchase = Buy();
    // Takes away the processing popup while the purchase goes on. Its late ending must not close
    // the seller opened next, which it knows nothing about.
    Popups().ClearLayer();
    OpenSeller();
    end(*purchase);
    if (!stage.Errors().Reports.empty()) DismissError();
    EXPECT_EQ(Shown(), "Seller");
    ExpectNothingBlocked();
  }
}

TEST_F(ProcessPaymentTest, HasThePlayerAskedAgainToFinishAPurchase) {
  // Pretends that the player was already asked. An incomplete resumption must reset this, or the
  // question would not come again.
  neighbours->SetResumptionAttempted(true);
  Buy()->OnFail(PaymentError::ResumptionIncomplete());
  EXPECT_FALSE(neighbours->ResumptionAttempted());
}

TEST_F(ProcessPaymentTest, KeepsWhereToGoForThePurchaseOfTheCrmOnly) {
  auto& location = *stage.Container().Resolve<crm::IPaymentCompleteLocationModel>();
  const auto place = std::make_shared<api::crm::CrmTarget>();
  location.SetEndLocation(place);
  // One cancelled purchase leaves the place as it was set. A second one, with no new place set in
  // between, must clear it, so that it does not lead an unrelated purchase there.
  Buy()->OnCancel();
  EXPECT_EQ(location.EndLocation(), place);
  Buy()->OnCancel();
  EXPECT_EQ(location.EndLocation(), nullptr);

  location.SetEndLocation(place);
  // Unlike a cancellation, a failure clears the place at the first purchase, and does so before
  // the error is dismissed.
  Buy()->OnFail(PaymentError::PaymentFailed());
  EXPECT_EQ(location.EndLocation(), nullptr);
}

}  // namespace
}  // namespace qs::store
