/*
 * Plays the game through its views: tests tap buttons on the board, in its popups and in the
 * reveal, and check what is open, what was sent and what was reported. OpenBoard puts the stage on
 * sale and opens the board, Buy completes a purchase, and Pick opens a case and waits for the
 * prize to be claimable. They have to run in this order, as each waits for or relies on what the
 * one before left behind. The helpers change the backend's state just before the tap that makes
 * the client ask for it.
 */
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/format.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/utils/timing/time.h"
#include "client/features/golden_cases/test/golden_cases_fixture.h"
#include "client/features/golden_cases/ui/golden_cases_info_popup.h"
#include "client/features/golden_cases/ui/golden_cases_main_view.h"
#include "client/features/payments/store/store.h"
#include "client/gui/views/view_manager.h"

namespace qs::golden_cases {
namespace {

using errors::PaymentError;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using views::ViewDefinitions;

class GoldenCasesScreenTest : public GoldenCasesFixture {
 protected:
  static constexpr const char* kClaim = "POST /api/rewards/collect";

  GoldenCasesScreenTest() {
    // The prize goes away when the claim arrives and not earlier, so a fetch before it still finds
    // the prize and one after it does not.
    Backend().Answer(kClaim, [this](const SentRequest&) {
      HoldPrizes("[]");
      return ScriptedAnswer{.Body = "{}"};
    });
  }

  // The end of a chase that the client ends so many seconds from now.
  std::string EndIn(int seconds) {
    // The 300 makes up for the fixture's grace time: EndIn(20) is 320 seconds from now for the
    // backend and 20 for the client. It reads the client's server time.
    return (Get<app::IServerTimeProvider>().Time().Now() + TimeSpan::FromSeconds(300 + seconds)).ToIso();
  }
  void OfferFor(int seconds) { OfferUntil(EndIn(seconds)); }
  void Sell() {
    auto& store = Get<payments::IStoreWriter>();
    // The product awards the item "key", the same id that the chase names as its allocated item;
    // that is how the store's product and the stage belong together.
    store.UpdateStore(api::Read<api::payments::CatalogData>(R"({"catalogs": [{"type": "reward_chase", "products": [
        {"id": "case", "product_id": "case", "awards": [
            {"type": "allocated_item", "award_data": {"allocated_item_id": "key"}}]}]}]})"),
                      {{"reward_chase"}});
    // Sets the price text that the board shows on its payment panel.
    store.UpdateLocalizationForProduct(store.GetProduct("case")->StoreProductId(), "$2", "USD", 2);
  }
  // The board, once the player can buy the stage.
  GoldenCasesMainView& OpenBoard() {
    Sell();
    Open();
    auto& board = Board();
    // The board can be open before its button is ready, so opening alone is not enough for a tap.
    WaitUntil([&] { return CanTap(board.Payment->PurchaseButton); });
    return board;
  }
  template <class View = GoldenCasesMainView>
  View& Board(const views::ViewDefinition& definition = *ViewDefinitions::GoldenCasesMainView) {
    WaitForView(definition);
    // A cast to a reference throws std::bad_cast if the definition belongs to another view, so a
    // wrong pair of View and definition fails here. The reference is good only as long as the view
    // exists.
    return dynamic_cast<View&>(*Get<views::IViewManager>().GetView(definition));
  }
  void Buy(GoldenCasesMainView& board) {
    // The backend has the item before the purchase succeeds, so a refresh that follows the success
    // finds it. The tap must come before OnSuccess, because it creates the held purchase.
    Hold(kKey);
    Tap(board.Payment->PurchaseButton);
    Store->Purchase->OnSuccess(std::make_shared<store::TransactionResult>());
  }
  // Plays the stage, up to the prize.
  void Pick(GoldenCasesMainView& board) {
    WaitUntil([&] { return CanTap(board.Cases[4]->OpenCaseButton); });
    // The item is used up and the prize waits on the backend before the tap, so that what the
    // client fetches after collecting fits a stage that was played.
    Hold("[]");
    HoldPrizes("[" + std::string(kPrize) + "]");
    Tap(board.Cases[4]->OpenCaseButton);
    WaitUntil([&] { return CanTap(board.Reveal->ClaimButton); });
  }
  bool IsLoading() { return Get<app::IUIStateModel>().GetActiveStatus(app::UIState::ShowingLoadingPanel); }
  std::vector<std::string> TakeErrors() {
    std::vector<std::string> errors;
    // The exchange leaves an empty list behind, so each call returns only the errors reported
    // since the last one.
    for (const auto& each : std::exchange(Errors->Reports, {})) errors.push_back(each.Reported.Description);
    return errors;
  }
};

// Before Sell the button can't be tapped, and after it the price appears. Then the same button
// goes through three purchases. A cancellation reports nothing, whether it comes as OnCancel or as
// a failure with PaymentUserCanceled, while a real failure reports one error. After each the
// loading panel is gone and the button works again.
TEST_F(GoldenCasesScreenTest, EndsEveryPurchase) {
  StartWithChase();
  Open();
  Wait(2);
  EXPECT_FALSE(CanTap(Board().Payment->PurchaseButton)) << "the stage is not on sale";
  EXPECT_EQ(Board().Payment->Price->GetText(), "");
  Tap(Board().CloseButton);
  WaitUntil([&] { return !IsOpen(*ViewDefinitions::GoldenCasesMainView); });

  auto& board = OpenBoard();
  EXPECT_EQ(board.Payment->Price->GetText(), "$2");
  const struct {
    std::function<void(store::HeldPurchase&)> End;
    std::vector<std::string> Errors;
  } cases[] = {
      {[](auto& purchase) { purchase.OnCancel(); }, {}},
      {[](auto& purchase) { purchase.OnFail(PaymentError::PaymentUserCanceled()); }, {}},
      {[](auto& purchase) { purchase.OnFail(PaymentError::PaymentFailed()); }, {"ERROR_PAYMENT_FAILED"}},
  };
  for (const auto& each : cases) {
    Tap(board.Payment->PurchaseButton);
    EXPECT_TRUE(IsLoading());
    // Reads the purchase made by the tap above; every round has a new one.
    each.End(*Store->Purchase);
    EXPECT_FALSE(IsLoading());
    Wait(0.5);
    EXPECT_TRUE(CanTap(board.Payment->PurchaseButton));
    EXPECT_EQ(TakeErrors(), each.Errors);
  }
}

TEST_F(GoldenCasesScreenTest, LeadsFromAPurchaseToTheNextStage) {
  StartWithChase();
  auto& board = OpenBoard();
  Buy(board);
  Pick(board);
  EXPECT_EQ(board.Reveal->RegularCase->RegularAmountText->GetText(), "100");
  EXPECT_TRUE(Model().CaseRevealPending()) << "the lobby would offer the prize";
  Tap(board.Reveal->ClaimButton);
  // The answer to the collecting request brought stage 4, so the same board goes back to selling
  // without being opened again.
  WaitUntil([&] { return CanTap(board.Payment->PurchaseButton); });
  EXPECT_FALSE(Model().ResumptionPending());
  EXPECT_THAT(Backend().Sent(kCollect), SizeIs(1));
  EXPECT_THAT(Backend().Sent(kClaim), SizeIs(1));
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

TEST_F(GoldenCasesScreenTest, TakesNoSecondPaymentForAStage) {
  StartWithChase();
  auto& board = OpenBoard();
  Hold(kKey);
  // The item reaches the model while the board still offers the stage for money, as it might after
  // a purchase made elsewhere.
  Model().RefreshGoldenCasesAllocatedItem().Ignore();
  WaitUntil([&] { return Model().CaseSelectionPending(); });
  Tap(board.Payment->PurchaseButton);
  // Still null, so the tap never asked the store for a processor. The case can then be picked with
  // the item that is already there.
  EXPECT_EQ(Store->Purchase, nullptr);
  Pick(board);
}

TEST_F(GoldenCasesScreenTest, SaysOnceThatTheTimeIsUp) {
  StartWithChase();
  // The 20 seconds count from here, before the board opens, so the wait of 20 below surely passes
  // the end.
  OfferFor(20);
  auto& board = OpenBoard();
  Tap(board.InfoButton);
  auto& info = Board<GoldenCasesInfoView>(*ViewDefinitions::GoldenCasesInfoPopup);
  Wait(20);
  EXPECT_TRUE(Model().IsExpired());
  EXPECT_FALSE(IsOpen(*ViewDefinitions::GoldenCasesExpiredPopupView)) << "another popup is open";
  Tap(info.CloseButton);
  WaitForView(*ViewDefinitions::GoldenCasesExpiredPopupView);
  Tap("GoldenCasesExpiredPopupView/_closeButton");
  WaitUntil([&] { return !IsOpen(*ViewDefinitions::GoldenCasesMainView); });
  // Time for a second popup to show up, if the end were announced again.
  Wait(2);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::GoldenCasesExpiredPopupView));
}

// The same whether the stage was bought here or earlier.
TEST_F(GoldenCasesScreenTest, LetsABoughtStageEndAfterTheTimeIsUp) {
  // The second round goes on in the client that the first one started, so each round has to close
  // its views before it ends.
  for (const bool isBoughtEarlier : {false, true}) {
    SCOPED_TRACE(isBoughtEarlier);
    // This is the moment at which the fixture's clock starts, so the next stage is already over
    // when it arrives with the prize.
    OfferNextStageUntil("2026-03-02T15:00:00Z");
    if (isBoughtEarlier) {
      Hold(kKey);
      OfferFor(2);
      Open();
    } else {
      StartWithChase();
      // Longer than the 2 seconds of the other branch, because the purchase still has to fit in
      // before the end.
      OfferFor(5);
      Buy(OpenBoard());
    }
    auto& board = Board();
    Pick(board);
    Wait(5);
    EXPECT_TRUE(Model().IsExpired());
    EXPECT_FALSE(IsOpen(*ViewDefinitions::GoldenCasesExpiredPopupView)) << "the prize is not claimed yet";
    Tap(board.Reveal->ClaimButton);
    WaitUntil([&] { return !IsOpen(*ViewDefinitions::GoldenCasesMainView); });
    Wait(1);
    // The popup may be open or not at this point; the test accepts both and only clears it away
    // for the next round.
    if (IsOpen(*ViewDefinitions::GoldenCasesExpiredPopupView)) Tap("GoldenCasesExpiredPopupView/_closeButton");
    Wait(1);
  }
  // One claim for each round, since the backend keeps its requests across both.
  EXPECT_THAT(Backend().Sent(kClaim), SizeIs(2));
}

TEST_F(GoldenCasesScreenTest, SaysThatTheTimeForTheNextStageIsUp) {
  StartWithChase();
  auto& board = OpenBoard();
  // Counted from before the purchase, so part of the 60 seconds is gone when the next stage
  // appears and the full wait below goes past its end.
  OfferNextStageUntil(EndIn(60));
  Buy(board);
  Pick(board);
  Tap(board.Reveal->ClaimButton);
  WaitUntil([&] { return CanTap(board.Payment->PurchaseButton); });
  Wait(60);
  EXPECT_TRUE(IsOpen(*ViewDefinitions::GoldenCasesExpiredPopupView));
}

TEST_F(GoldenCasesScreenTest, HandsOutAPrizeWhoseChaseIsGone) {
  Backend().Answer(kGet, {.Body = "{}"});
  HoldPrizes("[" + std::string(kPrize) + "]");
  // StartWithChase would wait in vain here, as it needs the chase that the backend no longer has.
  StartToLobby();
  WaitForView(*ViewDefinitions::GoldenCasesResumptionPopupView);
  Tap("GoldenCasesResumptionPopupView/_proceedButton");
  auto& board = Board();
  WaitUntil([&] { return CanTap(board.Reveal->SkipButton); });
  // Ends the reveal early, and the prize can be claimed straight after it.
  Tap(board.Reveal->SkipButton);
  Tap(board.Reveal->ClaimButton);
  WaitUntil([&] { return !IsOpen(*ViewDefinitions::GoldenCasesMainView); });
  Wait(2);
  EXPECT_THAT(Backend().Sent(kClaim), SizeIs(1));
  EXPECT_FALSE(IsOpen(*ViewDefinitions::GoldenCasesResumptionPopupView));
}

TEST_F(GoldenCasesScreenTest, RestartsAfterAPickThatFails) {
  // Only collecting fails; the purchase before it goes through, so the player still holds the
  // item.
  Backend().Answer(kCollect, {.Status = 400});
  StartWithChase();
  auto& board = OpenBoard();
  Buy(board);
  WaitUntil([&] { return CanTap(board.Cases[0]->OpenCaseButton); });
  Tap(board.Cases[0]->OpenCaseButton);
  WaitUntil([&] { return !Errors->Reports.empty(); });
  Wait(1);
  EXPECT_FALSE(IsLoading());
  // After the failure the board takes no other pick and shows no reveal.
  EXPECT_FALSE(CanTap(board.Cases[1]->OpenCaseButton));
  EXPECT_FALSE(board.Reveal->Overlay->IsActive());
  // Runs what the error carries for its dismissal. The item that Buy left on the backend then
  // brings up the resumption popup.
  Errors->Reports[0].Callback();
  WaitForView(*ViewDefinitions::GoldenCasesResumptionPopupView);
  EXPECT_THAT(TakeErrors(), ElementsAre("COLLECT_REWARD_CHASE_ERROR"));
}

TEST_F(GoldenCasesScreenTest, ListsTheOdds) {
  UseEnglishTexts();
  StartWithChase();
  Tap(OpenBoard().InfoButton);
  auto& info = Board<GoldenCasesInfoView>(*ViewDefinitions::GoldenCasesInfoPopup);
  std::vector<std::string> odds;
  // The column of amounts is read before that of the chances, so the expected list has three
  // amounts and then three odds. 2500 appears as 2.5K, while 100 stays as it is.
  for (GameObject* column : {info.Odds->Amounts.Get(), info.Odds->Chances.Get()}) {
    for (const auto* each : column->GetAllInChildren<OddsInfoItem>()) odds.push_back(each->Label->GetText());
  }
  EXPECT_THAT(odds, ElementsAre("100", "2.5K", "9K", "62.5%", "25%", "12.5%"));
}

}  // namespace
}  // namespace qs::golden_cases
