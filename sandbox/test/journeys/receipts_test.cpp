/*
 * Follows a web store purchase from the receipt popup to the balance, and checks that it is paid
 * and shown once. The sale is made in the backend while the client is in the lobby; claiming the
 * receipt first reports it as seen and then collects the reward. The tests interrupt this path by
 * a restart, by a failure of either request and by a damaged download, and compare the screen, the
 * client's wallet and the backend.
 */
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/web_store.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

constexpr const char* kPrice = "Paid 4.90 EUR";
constexpr const char* kClaim = "PaymentReceiptPopup/Panel/Summary/Claim";

class ReceiptsJourney : public Journey {
 protected:
  // Leaves the purchase as the one reward to collect, so that the list can be expected to be empty
  // after the payment.
  ReceiptsJourney() { GetFeature<Rewards>().RemoveAll(); }

  // The purchase brought 600,000 coins.
  void ExpectToBePaidOnce() {
    // 2,500,000 at the start and 600,000 from the purchase.
    WaitForWords("3,100,000");
    // Gives a second payment time to arrive before the balances are compared.
    _stage.Wait(5);
    EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "3,100,000");
    EXPECT_EQ(ClientCoins(), 3'100'000);
    EXPECT_EQ(GetPlayer().Balance("coins"), 3'100'000);
    EXPECT_THAT(GetFeature<Rewards>().Uncollected(), testing::IsEmpty());
  }
  void ExpectNoReceipt() {
    // A receipt could still be on its way, so its absence means something only after a while.
    _stage.Wait(5);
    EXPECT_FALSE(_stage.Shows(kPrice));
    EXPECT_FALSE(_stage.IsOpen(*views::ViewDefinitions::PaymentReceiptPopup));
  }
};

TEST_F(ReceiptsJourney, ShowsWhatWasBoughtInTheWebStoreOnce) {
  StartToLobby();
  GetFeature<WebStore>().Sell();
  WaitForWords(kPrice);
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,500,000");
  Tap(kClaim);
  ExpectToBePaidOnce();
  ExpectNoReceipt();

  SoftRestart();
  ExpectNoReceipt();
  StayInBackground(60);
  ExpectNoReceipt();
  // Neither the restart nor the return from the background has reported the receipt again.
  EXPECT_EQ(CountRequests("POST /payments/update_unseen_payments"), 1u);
}

TEST_F(ReceiptsJourney, PaysOnceAfterFailures) {
  StartToLobby();
  GetFeature<WebStore>().Sell();
  const auto failAndRestart = [this](const char* route, const char* words) {
    FailOnce(route);
    Tap(kClaim);
    WaitForWords(words);
    Tap("ErrorView/_button");
  };
  // The receipt is not yet marked as seen when this fails, so it returns after the restart and can
  // be claimed again below.
  failAndRestart("POST /payments/update_unseen_payments", "Your web store purchase could not be confirmed");
  ReachLobby();
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,500,000");

  // This time the receipt has been reported and only the collecting fails. It doesn't return, but
  // the reward is still waiting.
  failAndRestart("POST /rewards/collect", "Your web store purchase could not be confirmed");
  ReachLobby();
  ExpectNoReceipt();
  Tap("UncollectedPersistenceRewards/Panel/Claim");  // the lobby offers what is left
  ExpectToBePaidOnce();
}

// The page of a network's portal, which is no bundle.
TEST_F(ReceiptsJourney, DownloadsTheirDamagedBundleAgain) {
  // Answers a single download this way; the next one gets the real bundle, and the receipt appears
  // after all.
  _stage.Backend().AnswerOnce("GET /files/*/paymentreceipt", {.Body = "<html>Please sign in"});
  StartToLobby();
  _stage.ExpectError("Failed to read data for the AssetBundle");
  GetFeature<WebStore>().Sell();
  ExpectNoReceipt();
  WaitForWords(kPrice);
}

}  // namespace
}  // namespace qs::sandbox
