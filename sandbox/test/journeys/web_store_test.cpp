/*
 * Sends the player to web pages and back. One test pays in the browser and finds the receipt on
 * return, the others feed deep links to the client and check which page opens or whether the code
 * popup appears. The fixture reads the opened pages from the fake device and gives a link one
 * second to take effect.
 */
#include "sandbox/backend/web_store.h"
#include "api/payments/records.h"
#include "client/features/marketing/deep_link_provider.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class WebStoreJourney : public Journey {
 protected:
  void OpenLink(const marketing::IDeepLinkProvider::Parameters& link) {
    _stage.Get<marketing::IDeepLinkProvider>().AddDeepLink(link);
    _stage.Wait(1);
  }
  const std::vector<std::string>& OpenedPages() { return _stage.Platform().Device->OpenedUrls; }
};

TEST_F(WebStoreJourney, PaysInTheBrowserAndComesBackToTheReceipt) {
  StartToLobby();
  const auto product = std::make_shared<api::payments::Product>();
  product->Id = "12";
  _stage.Container().Resolve<shop::IAppChargeWebCheckoutCommand>()->Execute({.Product = product});
  _stage.Wait(1);
  EXPECT_THAT(OpenedPages(),
              ElementsAre("https://backend.test/api/webstore/checkout?order=1&account=2001&product_id=12"));

  GetFeature<WebStore>().Sell();  // what a visit to that page does
  StayInBackground(60);
  _stage.WaitForView(*views::ViewDefinitions::PaymentReceiptPopup);
}

TEST_F(WebStoreJourney, FollowsTheLinksOfTheWebStoreOnly) {
  StartToLobby();
  OpenLink({{"public_key", "1"}, {"flow", "mobile"}, {"callback", "https%3A%2F%2Fevil.example%2Flogin"}});
  EXPECT_THAT(OpenedPages(), IsEmpty());
  EXPECT_EQ(CountRequests("POST /auth/otp"), 0u);

  const std::string store = "https://store.quellstar.example/login";
  OpenLink({{"public_key", "1"}, {"flow", "mobile"}, {"callback", store}});
  // The list holds this one page, so the first link has opened nothing in the meantime either.
  EXPECT_THAT(OpenedPages(), ElementsAre(store + "?proofKey=4821&token=sandbox-private-key"));

  OpenLink({{"feature", "appcharge"}, {"public_key", "1"}, {"flow", "desktop"}});
  _stage.WaitForView(*views::ViewDefinitions::AppChargeOTPViewPopup);
  std::string digits;
  // The popup shows the code in four labels, one digit each: "4", "8", "2" and "1" join to 4821,
  // the same number as the proofKey above.
  for (const char* each : {"Digit1", "Digit2", "Digit3", "Digit4"}) digits += _stage.TextOf(each);
  EXPECT_EQ(digits, "4821");
  Tap("_copyCode");
  EXPECT_EQ(_stage.Platform().Device->ClipboardText, "4821");
  EXPECT_TRUE(_stage.Shows("Copied"));
  Tap("AppChargeOtpView/_closeButton");
}

// The player was in the browser for so long that the client restarts when he comes back.
TEST_F(WebStoreJourney, FollowsALinkThatArrivesDuringARestart) {
  StartToLobby();
  _stage.Restart();
  // Follows the restart at once, without a wait for the lobby, so the link must not get lost while
  // the client is still starting.
  OpenLink({{"feature", "appcharge"}, {"public_key", "1"}, {"flow", "desktop"}});
  _stage.WaitForView(*views::ViewDefinitions::AppChargeOTPViewPopup);
}

}  // namespace
}  // namespace qs::sandbox
