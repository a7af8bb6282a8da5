/*
 * Runs the attribution service and its tracker against a recording SDK. Both are bound from their
 * composition steps together with the real data router, and the tests feed them by publishing
 * records or by raising the SDK's events. What reaches the SDK is collected as short texts in
 * Calls, what reaches the backend in Payloads, and the announced links in _links. Most tests call
 * Start first, because the service connects its handlers after a successful start.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/format.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/device/testing/fake_application_context.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/marketing/testing/recording_notifications_service.h"
#include "client/features/marketing/tracking/attribution_service.h"
#include "client/features/marketing/tracking/testing/recording_attribution_sdk.h"
#include "client/features/payments/paid_purchase_message.h"
#include "client/features/store/testing/scripted_payments.h"
#include "engine/testing/stage.h"

namespace qs::marketing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class AttributionTest : public testing::Test {
 protected:
  AttributionTest() {
    auto& container = _stage.Container();
    container.Instance(_sdk).As<IAttributionSdk>();
    container.Instance(_phone).As<device::IApplicationContext>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService>();
    container.Instance(_errors).As<errors::IErrorReporter>();
    container.Instance(_notifications).As<INotificationsService>();
    container.Instance(_payments).As<payments::IPaymentsService>();
    // The three steps under test come from the real composition, picked by name. The router is
    // among them because the service gets its init data, players and purchases through it.
    for (const char* slot : {"DataRouterService", "AppsFlyerTrackerFactory", "QuellstarAppsFlyerService"}) {
      app::BindSlot(container, slot);
    }
    // Nothing else in these tests makes the service subscribe to the init data, so this must
    // precede the first LoadAccount.
    Composition::Initialize(container);
    auto& service = container.Get<IAttributionService>();
    // Notes which of the two events announced a link, so that a test can tell an immediate link
    // from a deferred one.
    const auto note = [this](const char* kind) {
      return [this, kind](const DeepLinkInfo& link) { _links.push_back(kind + TextOf(link)); };
    };
    service.DeepLinkReceived += note("now: ");
    service.DeferredDeepLinkReceived += note("deferred: ");
  }

  static std::string TextOf(const DeepLinkInfo& link) {
    std::string text;
    for (const auto& [key, value] : link.DeepLinks) text += Format("{0}={1};", key, value);
    return text;
  }
  template <class T>
  void Publish(std::shared_ptr<const T> data) {
    _stage.Container().Get<network::IDataRouterService>().Publish<const T>(data);
  }
  // Publishes the player's record and then the init data with the same player, as for a loaded
  // account.
  void LoadAccount(const api::init::AppsflyerConfiguration& settings, const char* userId = "7") {
    const auto player = std::make_shared<api::shared::Player>(api::shared::Player{.PlatformAccountId = userId});
    // Before the start the service does not listen to this record and takes the user from the init
    // data. After the start it is the other way round, so a new id arrives through this record.
    Publish<api::shared::Player>(player);
    api::init::Settings all;
    all.Appsflyer = std::make_shared<api::init::AppsflyerConfiguration>(settings);
    api::init::InitData data;
    data.User = player;
    data.Settings = std::make_shared<api::init::Settings>(std::move(all));
    Publish<api::init::InitData>(std::make_shared<api::init::InitData>(std::move(data)));
  }
  void Start() {
    LoadAccount({.DeveloperKey = "key", .AppId = "app", .EventReportingEnabled = true});
    // Drops the calls of the start itself, so that a test sees just what it causes.
    TakeCalls();
  }
  std::vector<std::string> TakeCalls() { return std::exchange(_sdk->Calls, {}); }
  void Buy(const payments::PaidPurchaseMessage& purchase) {
    Publish<payments::PaidPurchaseMessage>(std::make_shared<payments::PaidPurchaseMessage>(purchase));
  }

  Stage _stage;
  const std::shared_ptr<RecordingAttributionSdk> _sdk = Make<RecordingAttributionSdk>();
  const std::shared_ptr<device::FakeApplicationContext> _phone = std::make_shared<device::FakeApplicationContext>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<errors::RecordingErrorReporter> _errors = Make<errors::RecordingErrorReporter>();
  const std::shared_ptr<RecordingNotificationsService> _notifications = Make<RecordingNotificationsService>();
  const std::shared_ptr<store::ScriptedPayments> _payments = Make<store::ScriptedPayments>();
  std::vector<std::string> _links;
};

TEST_F(AttributionTest, StartsOnceTheBackendHasSentItsSettings) {
  // Neither the app id nor the key is enough alone, and an incomplete start must leave the service
  // waiting for the next init data.
  LoadAccount({.AppId = "app"});
  LoadAccount({.DeveloperKey = "key"});
  EXPECT_THAT(TakeCalls(), IsEmpty());
  LoadAccount({.DeveloperKey = "key", .AppId = "app"});
  // No token call follows, because the notifications have no token yet and the tracker skips an
  // empty one.
  EXPECT_THAT(TakeCalls(), ElementsAre("start app", "user 7"));
  // The other app id is ignored, since the service has unsubscribed from the init data. The user
  // id still changes.
  LoadAccount({.DeveloperKey = "key", .AppId = "other"}, "8");
  EXPECT_THAT(TakeCalls(), ElementsAre("user 8")) << "a soft restart with another game account";
  // The same user again makes no call.
  LoadAccount({}, "8");
  EXPECT_THAT(TakeCalls(), IsEmpty());

  // The service ignores the event's arguments and reads the token from the notifications, so it
  // must be set before the event is raised.
  _notifications->Token = "push";
  _notifications->Registered("FCM", "push");
  EXPECT_THAT(TakeCalls(), ElementsAre("token push"));
}

TEST_F(AttributionTest, StaysSilentOnADeviceWithoutIt) {
  // Start then returns false and Listen does not run, so neither the purchase nor the new player
  // reaches the SDK.
  _sdk->IsSupported = false;
  Start();
  Buy({"coins", "USD", "4.99"});
  Publish<api::shared::Player>(std::make_shared<api::shared::Player>(api::shared::Player{.PlatformAccountId = "8"}));
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST_F(AttributionTest, PassesOnTheLinkThatThePlayerFollowed) {
  Start();
  // Returns the announced link and forgets it, or an empty text if the result caused no
  // announcement.
  const auto linkOf = [&](const char* result) {
    _sdk->DeepLinkResolved(result);
    return _links.empty() ? "" : std::exchange(_links, {}).back();
  };
  const auto last = [&] { return TextOf(*_stage.Container().Get<IAttributionService>().LastReceivedDeepLink()); };

  // Without click_event the link's own fields are the parameters. The number 3 becomes "3" and
  // null becomes an empty value.
  EXPECT_EQ(linkOf(R"({"status": "FOUND", "deepLink": {"deep_link_value": "shop", "level": 3, "campaign": null}})"),
            "now: deep_link_value=shop;level=3;campaign=;");
  // With click_event its members alone count, so b and is_deferred are missing.
  EXPECT_EQ(linkOf(R"({"status": "FOUND", "deepLink": {"is_deferred": false, "click_event": {"a": "1"}, "b": "2"}})"),
            "now: a=1;");
  for (const char* nothing : {R"({"status": "NOT_FOUND"})", R"({"status": "ERROR", "deepLink": {"a": "2"}})", "{}"}) {
    EXPECT_EQ(linkOf(nothing), "") << nothing;
  }
  // The three results without a found link have not replaced the earlier one.
  EXPECT_EQ(last(), "a=1;");
  // A found link without parameters is still announced, with an empty list.
  EXPECT_EQ(linkOf(R"({"status": "FOUND"})"), "now: ");
  EXPECT_THAT(_analytics->Payloads, IsEmpty());

  // From here on the phone is an Apple device, where the service also sends the link's parameters
  // to the backend.
  _phone->Kind = device::Platform::IPad;
  // The text "True" counts as deferred. The link is not announced, yet it is stored and sent.
  EXPECT_EQ(linkOf(R"({"status": "FOUND", "deepLink": {"is_deferred": "True"}})"), "");
  EXPECT_EQ(last(), "is_deferred=True;");
  EXPECT_THAT(_analytics->Payloads, ElementsAre(ElementsAre(Pair("is_deferred", "True"))));
}

TEST_F(AttributionTest, TellsTheBackendOnceWhereTheInstallationCameFrom) {
  Start();
  // Three kinds of unreadable data: no JSON, no object, and an object that is not flat. Each
  // throws before the service unsubscribes, so the readable report below is still heard.
  for (const char* unreadable : {"", "[]", R"({"af_status": {}})"}) {
    EXPECT_THROW(_sdk->ConversionDataReceived(unreadable), JsonException) << unreadable;
  }
  // Marks the last link as deferred, without which the conversion data would raise no link event.
  _sdk->DeepLinkResolved(R"({"status": "FOUND", "deepLink": {"is_deferred": true}})");
  _analytics->FailingPayloads = 2;
  // The second report must have no effect, as the service unsubscribes at the first. Otherwise
  // there would be more payloads and a second link.
  for (int i = 0; i < 2; ++i) _sdk->ConversionDataReceived(R"({"af_status": "Organic"})");
  // The first sending fails at once and the next is due after 5 seconds, so at 4.9 there is still
  // one payload.
  _stage.Wait(4.9f);
  EXPECT_EQ(_analytics->Payloads.size(), 1u);
  // The retries at about 5 and 10 seconds bring the count to 3. The third succeeds, so the rest of
  // the wait adds none.
  _stage.Wait(20);
  EXPECT_EQ(_analytics->Payloads.size(), 3u);
  EXPECT_THAT(_analytics->Payloads.back(), ElementsAre(Pair("af_status", "Organic"), Pair("is_conversion_data", "true"),
                                                       Pair("appsflyer_device_id", "installation")));
  // A deferred announcement carries the conversion data, not the parameters of the link.
  EXPECT_THAT(_links,
              ElementsAre("deferred: af_status=Organic;is_conversion_data=true;appsflyer_device_id=installation;"));
}

TEST_F(AttributionTest, ReportsPurchasesWithTheirPrice) {
  Start();
  Buy({"coins", "USD", "4.99"});
  // Without an amount the service only logs a warning, so one purchase event remains.
  Buy({.ProductId = "unknown"});
  EXPECT_THAT(TakeCalls(), ElementsAre("af_purchase af_currency=USD af_revenue=4.99 af_quantity=1"));
  // A new localisation changes the store's currency, and the service passes the code on to the
  // SDK.
  _payments->Store().UpdateLocalizationForProduct("coins", "4,99 €", "EUR", Decimal::Parse("4.99"));
  EXPECT_THAT(TakeCalls(), ElementsAre("currency EUR"));
}

// The SDK starts as usual, but the tracker returns from TrackPayment before it calls the SDK.
TEST_F(AttributionTest, ReportsNoPurchasesIfTheBackendWantsNone) {
  LoadAccount({.DeveloperKey = "key", .AppId = "app", .EventReportingEnabled = false});
  TakeCalls();
  Buy({"coins", "USD", "4.99"});
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

// A broken SDK must not stop the client: the conversion data still goes to the backend, just
// without the installation id.
TEST_F(AttributionTest, ReportsFailedCallsToTheMonitoring) {
  _sdk->IsBroken = true;
  Start();
  _sdk->ConversionDataReceived("{}");
  EXPECT_THAT(_analytics->Payloads, ElementsAre(ElementsAre(Pair("is_conversion_data", "true"))));
  // The two failures are setting the user id during the start and reading the installation id for
  // the conversion data.
  ASSERT_EQ(_errors->Reports.size(), 2u);
  EXPECT_EQ(_errors->Reports[0].Severity, errors::ErrorSeverity::Silent);
  EXPECT_EQ(MessageOf(_errors->Reports[0].Reported.Exception()), "AppsFlyer Internal ErrorAppsFlyer.setCustomerUserId");
}

}  // namespace
}  // namespace qs::marketing
