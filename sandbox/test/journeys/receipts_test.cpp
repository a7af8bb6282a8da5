#include "sandbox/backend/rewards.h"
#include "sandbox/backend/web_store.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

constexpr const char* kPrice = "Paid 4.90 EUR";
constexpr const char* kClaim = "PaymentReceiptPopup/Panel/Summary/Claim";

class ReceiptsJourney : public Journey {
 protected:
  ReceiptsJourney() { GetFeature<Rewards>().RemoveAll(); }

  // The purchase brought 600,000 coins.
  void ExpectToBePaidOnce() {
    WaitForWords("3,100,000");
    _stage.Wait(5);
    EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "3,100,000");
    EXPECT_EQ(ClientCoins(), 3'100'000);
    EXPECT_EQ(GetPlayer().Balance("coins"), 3'100'000);
    EXPECT_THAT(GetFeature<Rewards>().Uncollected(), testing::IsEmpty());
  }
  void ExpectNoReceipt() {
    _stage.Wait(5);
    EXPECT_FALSE(_stage.Shows(kPrice));
    EXPECT_TRUE(_stage.CanTap("MoneyBalanceText"));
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
  EXPECT_EQ(CountRequests("POST /payments/update_unseen_payments"), 1u);
}

}  // namespace
}  // namespace qs::sandbox
