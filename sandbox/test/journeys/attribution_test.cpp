/*
 * Checks what the client tells the backend and the attribution SDK about the phone, links and
 * purchases, and how often it does so. The tests act through the sandbox's phone, store and links
 * and then count the payloads sent or the SDK's reports. The fixture adds a search of the log to
 * each of them.
 */
#include <set>

#include "base/text.h"
#include "client/features/marketing/deep_link_provider.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "engine/net/url.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/phone/attribution_sdk.h"
#include "sandbox/phone/google_services.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

// The debug console is switched on in the constructor, before a test starts the client. The log is
// searched in the destructor, which runs after the test's last step and before the base class is
// taken down.
class AttributionJourney : public Journey {
 protected:
  AttributionJourney() { _stage.Config["debugConsoleEnabled"] = "true"; }  // logs also what the backend sends
  ~AttributionJourney() override {
    for (const LogMessage& each : _stage.Platform().Log->Messages()) {
      for (const char* secret : {"sandbox-attribution-key", "advertising-", "app-instance-", "attribution-"}) {
        EXPECT_EQ(each.Text.find(secret), std::string::npos) << each.Text;
      }
    }
  }

  // Uses the payment service directly instead of the shop's views. A purchase that fails leaves
  // Await as an exception.
  void Buy(const char* productId) {
    auto& payments = _stage.Get<payments::IPaymentsService>();
    GetStore().Preset = PlayStore::Outcome::Buy;
    Await(payments.PurchaseProductAsync(payments.StoreReader().GetProduct(productId), {}));
  }
};

TEST_F(AttributionJourney, TellsTheBackendOnceWhichPhoneThePlayerHas) {
  StartToLobby();
  _stage.Wait(10);
  // The counts below cover both runs of the client, so telling it again after the restart would
  // give 2.
  SoftRestart();
  _stage.Wait(10);
  EXPECT_EQ(CountPayloads("payload[app_instance_id]=app-instance-"), 1u);
  EXPECT_EQ(CountPayloads("payload[advertising_id]=advertising-"), 1u);
  EXPECT_EQ(CountPayloads("payload[advertising_tracking_enabled]=True"), 1u);
  EXPECT_EQ(CountPayloads("appsflyer[af_status]=Organic"), 1u);
}

TEST_F(AttributionJourney, PassesOnLinksToTheClosedAndTheOpenClient) {
  const auto codeOf = [&](const char* feature) {
    const auto link = _stage.Get<marketing::IDeepLinkProvider>().GetDeepLink(feature);
    return link.contains("code") ? link.at("code") : "";
  };
  // This link arrives before the client has started and has to be kept until then. Its %20 must
  // come out as a space.
  _stage.Engine().OpenLink("quellstar://open?feature=gift&code=first%20one");
  StartToLobby();
  EXPECT_EQ(codeOf("gift"), "first one");
  _stage.Engine().OpenLink("quellstar://open?feature=present&code=2");
  _stage.Wait(1);
  EXPECT_EQ(codeOf("present"), "2");
}

TEST_F(AttributionJourney, PassesOnNothingThatALinkTellsOfThePhone) {
  StartToLobby();
  _stage.Wait(10);
  std::set<std::string> names;  // by which the client has told the backend about the phone
  for (const SentRequest& each : _stage.Backend().Sent("POST */mobile_payload")) {
    for (const std::string& field : Split(UnescapeUrl(each.Body), '&')) {
      // "payload[" has 8 characters. In "payload[push_token]=x" the bracket closes at index 18, so
      // the 10 characters from index 8 on are taken, which are "push_token".
      if (field.starts_with("payload[")) names.insert(field.substr(8, field.find(']') - 8));
    }
  }
  // Without collected names, the link below would contain nothing to test.
  EXPECT_THAT(names, testing::IsSupersetOf({"push_token", "advertising_id"}));
  std::string link = "quellstar://open?campaign=winter";
  // Each name is tried as it is, with an encoded closing bracket and with an encoded zero byte
  // behind it.
  for (const std::string& each : names) link += '&' + each + "=forged&" + each + "%5D=forged&" + each + "%00=forged";
  _stage.Engine().OpenLink(link);
  _stage.Wait(3);
  // The campaign has to arrive, which shows that the client has handled the link at all.
  EXPECT_EQ(CountPayloads("[campaign]=winter"), 1u);
  EXPECT_EQ(CountPayloads("=forged"), 0u);
}

TEST_F(AttributionJourney, ReportsEachPurchaseOnceForThePlayerWhoPaid) {
  StartToLobby();
  auto& attribution = *GetPhone().Attribution;
  EXPECT_EQ(attribution.UserId, "1001");
  Buy("coins_100k");
  SoftRestart();
  ASSERT_EQ(attribution.Reports.size(), 1u);
  EXPECT_EQ(attribution.Reports[0].Values.at("af_revenue"), "1.99");
  EXPECT_EQ(attribution.Reports[0].Values.at("af_currency"), "USD");

  FailOnce("POST /payments");
  EXPECT_THROW(Buy("coins_100k"), payments::PaymentException);
  EXPECT_EQ(attribution.Reports.size(), 1u);
  Tap("PaymentResumptionRequired/Panel/Continue");
  // The purchase that failed at the backend is reported only after the player has resumed it.
  _stage.WaitUntil([&] { return attribution.Reports.size() == 2; });
  EXPECT_EQ(attribution.Reports[1].Values, attribution.Reports[0].Values);
  FindBackToTheLobby();

  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  Tap("ProfileButton");
  Tap("_googleConnectButton");
  WaitForWords("Which game do you keep?");
  Tap({"_otherAccountDetails", "_confirmButton"});
  // The first restart was SoftRestart above, the second comes from the change of account.
  _stage.WaitUntil([&] { return _stage.Restarts() == 2; }, 60);
  ReachLobby();
  EXPECT_EQ(attribution.UserId, "1002");
}

TEST_F(AttributionJourney, LetsThePlayerBuyOnAPhoneWithoutTheseServices) {
  // Set before the start, so the client never meets working services. Buy would throw if their
  // failure stopped the purchase.
  GetPhone().Google->IsAvailable = false;
  GetPhone().Google->IsTrackingLimited = true;
  GetPhone().Attribution->FailsCalls = true;
  StartToLobby();
  Buy("coins_100k");
  _stage.Wait(10);
  EXPECT_EQ(CountPayloads("payload[advertising_tracking_enabled]=False"), 1u);
  EXPECT_TRUE(GetPhone().Attribution->Reports.empty());
}

}  // namespace
}  // namespace qs::sandbox
