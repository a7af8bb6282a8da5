/*
 * Runs each screen that sells something through the same list of endings of a purchase. A row of
 * kSellers tells how to open the screen and which buttons buy and claim, and the fixture's helpers
 * work with this row alone. For each ending, the test opens the screen, lets the purchase end in
 * that way, and taps its way back to the lobby. There it compares payments, balances and stamps
 * with the backend. The endings share one client and one backend, so each begins with what the
 * earlier ones left behind.
 */
#include <algorithm>
#include <functional>
#include <ostream>
#include <string>
#include <utility>

#include "base/text.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/liveops/open_live_ops_command.h"
#include "client/features/liveops/runtime/testing/tiny_game.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/payments.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using Outcome = PlayStore::Outcome;

// A screen that sells something.
struct Seller {
  // Becomes part of the test's name, so it has to be unique and made of letters and digits.
  const char* Name;
  // A plain function pointer, so the lambdas in the table cannot capture anything and get the
  // client as an argument.
  void (*Open)(Container& client);
  const char* BuyButton;
  const char* NextButton;   // appears once the player has paid
  const char* ClaimsRoute;  // to which the claim sends a request
};

constexpr const char* kPaidSpin = "ZW_SpinView/Content/Wheel/Spin";  // comes before the next purchase

const Seller kSellers[] = {
    {"PiggyBanks", [](Container& client) { client.Resolve<piggybank::IOpenPiggyBankCommand>()->Execute(); },
     "CoinsPiggyBankItem/Buy", "SmashButton", "GET /piggybanks"},
    {"DialADeal", [](Container& client) { Spawn(client.Resolve<offers::IOpenDialADealCommand>()->Execute("Lobby")); },
     "DealBoosterMainView/_purchaseButton", "DealBoosterMainView/_claimButton", "POST /rewards/uncollected"},
    {"GoldenCases",
     [](Container& client) { Spawn(client.Resolve<golden_cases::IOpenGoldenCasesCommand>()->Execute("Lobby")); },
     "Stage/Buy/Pay", "Board/Case3/Lid", "POST /reward_chase/collect"},
    {"ZarnelWheel",
     [](Container& client) { client.Resolve<zarnel::IOpenZarnelWheelCommand>()->Execute("general", "Lobby", false); },
     "ZW_ShopPopup/Content/Offer/Buy", "ZW_ShopPopup/Bought/Panel/Ok", "POST /bonuses/collect"},
    {"LiveOpsEvent",
     [](Container& client) {
       client.Resolve<liveops::IOpenLiveOpsCommand>()->Execute("lantern_parade_runtime", nullptr);
     },
     "BuyButton", "LiveOpsCollectiblePaymentResumptionComplete/_claimButton", "GET {host}/live_ops/events/instance"},
};

class PurchaseEndings : public Journey, public testing::WithParamInterface<Seller> {
 protected:
  // Runs before the client starts, so the event's files can be downloaded and the payments are
  // intercepted from the first request on.
  PurchaseEndings() {
    GetFeature<Downloads>().Offer("live_ops/lantern_parade/Android/main",
                                  PackFiles({{"assets.json", liveops::TinyGameRegistration::kBundle}}));
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      ScriptedAnswer answer = serve();
      // The backend has already served the payment when its answer is replaced, so the purchase is
      // credited although the client reads an error. The path is tested first, because exchange
      // clears the flag: another request must not use it up.
      const bool isLost = request.Path.ends_with("/payments") && std::exchange(_losesAnswer, false);
      return isLost ? ScriptedAnswer{.Status = 400} : answer;
    });
  }

  // A spin that is already paid for may stand in the place of the offer. It is used up on the way
  // to the lobby, and the screen is opened again to reach the buy button.
  void TapToBuy() {
    const auto isOpen = [this] { return CanTap(GetParam().BuyButton) || CanTap(kPaidSpin); };
    _stage.WaitUntil(isOpen);
    if (CanTap(kPaidSpin)) {
      FindBackToTheLobby();
      GetParam().Open(_stage.Container());
      _stage.WaitUntil(isOpen);
    }
    Tap(GetParam().BuyButton);
  }
  void Buy(Outcome outcome) {
    GetStore().Preset = outcome;
    TapToBuy();
  }
  // Stops when the claim can be tapped, but does not tap it. The endings decide what happens to
  // the claim.
  void BuyAndPay() {
    Buy(Outcome::Buy);
    _stage.WaitUntil([this] { return CanTap(GetParam().NextButton); });
  }

  // Taps whatever leads on, until the player has been in the lobby for some seconds.
  void FindBackToTheLobby() {
    // The order matters, since each look taps only the first exit that can be tapped. For the
    // piggy banks and the deal, for example, the claim stands before the close button, so that a
    // reward is taken and not left behind.
    static constexpr const char* kExits[] = {"SmashButton",
                                             "GoldenCases_ResumptionView/Panel/Ok",
                                             "Board/Case3/Lid",
                                             "Cover/Claim",
                                             "GoldenCaseView/Close",
                                             "ZW_PaymentResumptionPopup/Panel/Ok",
                                             "ZW_ShopPopup/Bought/Panel/Ok",
                                             kPaidSpin,
                                             "ZW_SpinView/Panel/Claim",
                                             "ZW_ShopPopup/Content/Close",
                                             "ClaimButton",
                                             "DealBoosterMainView/_claimButton",
                                             "LiveOpsCollectiblePaymentResumptionComplete/_claimButton",
                                             "TinyGameView/LeaveButton",
                                             "Choice/Open",
                                             "Collecting/Collect",
                                             "Popup_Error/_button",
                                             "PaymentResumptionRequired/Panel/Continue",
                                             "CloseButton",
                                             "PiggyBankShopPopup/Panel/Close",
                                             "DealBoosterMainView/_closeButton"};
    // Looks in a row that found the lobby. Ten of them, half a second apart, make about five
    // seconds, and a popup that comes late sets the count back to 0.
    int quiet = 0;
    for (int look = 0; quiet < 10; ++look) {
      // 200 looks are about 100 seconds. The texts on the screen tell where the player got stuck.
      // The assertion ends this function only, not the test that called it.
      ASSERT_LT(look, 200) << "The player does not find back, but reads:\n" << Join(_stage.Texts(), "\n");
      quiet = IsInLobby() ? quiet + 1 : 0;
      const auto* exit = std::ranges::find_if(kExits, [this](const char* each) { return CanTap(each); });
      // Nothing is tapped while the player is in the lobby, even if one of the exits is there.
      if (quiet == 0 && exit != std::end(kExits)) _stage.Tap(*exit);
      _stage.Wait(0.5f);
    }
  }

  // Reads the first stash in the answer, which is the stamp card.
  int StampsInBackend() {
    const Json cards = Json::Parse(GetBackend().Ask("POST", "/stashes/status").Body);
    return cards["stashes"][0]["current_source_amount"].As<int>();
  }

  const liveops::TinyGameRegistration _event;
  bool _losesAnswer = false;  // to the next payment
};

// However a purchase or a claim ends, the player finds back to the lobby, has once what he has paid for, and can buy
// again.
TEST_P(PurchaseEndings, LeadBackToTheLobby) {
  // The outcome of each End is left as it is; the loop below finds the way back and checks the
  // result.
  const struct {
    const char* How;
    std::function<void()> End;
    bool IsPaid = true;
  } cases[] = {
      {"paid after a long pause",
       [&] {
         // Without a preset outcome the store waits for Decide, so the client can spend an hour in
         // the background while the question is open.
         GetStore().Preset.reset();
         TapToBuy();
         _stage.WaitUntil([this] { return !GetStore().Asking().empty(); });
         StayInBackground(3600);
         GetStore().Decide(Outcome::Buy);
         _stage.Wait(2);
       }},
      {"restarted before the claim",
       [&] {
         BuyAndPay();
         SoftRestart();
       }},
      {"paid after a restart",
       [&] {
         Buy(Outcome::Pending);
         _stage.Wait(2);
         SoftRestart();
         GetStore().ReceivePendingPayments();
         WaitForWords("You have an unfinished purchase. Let's complete it.");
       }},
      {"paid when the screen is open again",
       [&] {
         Buy(Outcome::Pending);
         _stage.Wait(2);
         // The player leaves and opens the screen again before the money arrives, so the payment
         // meets a new screen and not the one that began it.
         FindBackToTheLobby();
         GetParam().Open(_stage.Container());
         _stage.WaitUntil([this] { return CanTap(GetParam().BuyButton); });
         GetStore().ReceivePendingPayments();
         _stage.Wait(2);
       }},
      {"cancelled", [&] { Buy(Outcome::Cancel); }, false},
      {"failed", [&] { Buy(Outcome::Fail); }, false},
      {"claimed", [&] { BuyAndPay(); }},
      {"answer lost",
       [&] {
         // The backend credits this payment, and only the answer is lost. The client must not make
         // the player pay or gain twice.
         _losesAnswer = true;
         Buy(Outcome::Buy);
         _stage.Wait(1);
       }},
      {"refused at first",
       [&] {
         FailOnce("POST /payments");
         Buy(Outcome::Buy);
         _stage.Wait(1);
       }},
      {"closed before the claim",
       [&] {
         BuyAndPay();
         // Closes the popup over the unclaimed reward without a tap on any of its buttons.
         _stage.Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
       }},
      {"claim failed",
       [&] {
         BuyAndPay();
         // Set up after the payment, so that no earlier request to the same route takes the
         // failure.
         FailOnce(GetParam().ClaimsRoute);
       }},
  };
  StartToLobby();
  // Payments expected so far, over all endings.
  std::size_t paid = 0;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.How);
    GetParam().Open(_stage.Container());
    each.End();
    FindBackToTheLobby();
    // Adds 1 for a paid ending and 0 for the others: 4 after the first four, still 4 after the
    // cancelled and the failed one, and 9 at the end. Credited payments are never removed in
    // between, so a double credit shows up here.
    EXPECT_EQ(GetFeature<Payments>().Credited().size(), paid += each.IsPaid);
    EXPECT_TRUE(GetStore().Unconsumed().empty());
    EXPECT_EQ(WrongBalances(), "");
    ExpectBackendsBalance();
    // A purchase blocks the reload of the catalogs while it runs. A block that stays would keep
    // the client on old prices.
    EXPECT_FALSE(_stage.Get<app::ICatalogReloadManager>().IsCatalogReloadBlocked());
    const auto& card = _stage.Get<piggybank::IPiggyBankStampsModel>().PiggyBankStampsData();
    EXPECT_EQ(card.CurrentCollectedStamps(), StampsInBackend());
  }
  // Counted before the pause, because restarts by the endings above have added to the number.
  const std::size_t starts = CountRequests("POST /init");
  StayInBackground(3600);
  ReachLobby();
  EXPECT_EQ(CountRequests("POST /init"), starts + 1) << "a purchase still blocks the restart after a long pause";
}

// Makes one test for each row of kSellers, named after the seller.
INSTANTIATE_TEST_SUITE_P(All, PurchaseEndings, testing::ValuesIn(kSellers),
                         [](const auto& each) { return each.param.Name; });

}  // namespace
}  // namespace qs::sandbox
