/*
 * Tests the card purchasing client from its public calls down to the Java calls it makes, with a
 * scripted backend and a fake Java bridge in place of the real ones. The fixture fills a store
 * with three products, creates the client and writes down how purchases end. A test starts a
 * purchase, plays the form's part by reporting callbacks from a Java thread, then compares the
 * recorded purchases, backend requests and Java calls. Take functions also empty what they return,
 * so a later check sees what happened since.
 */
#include "client/features/payments/cards/card_purchasing_client.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "base/format.h"
#include "base/main_thread.h"
#include "client/features/payments/cards/adyen_rest_client.h"
#include "client/features/payments/kit/purchasing_client.h"
#include "client/features/payments/store/bindings.h"
#include "client/features/payments/store/store.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/log_lines.h"

namespace qs::payments {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

constexpr const char* kForm = "com.orvane.android.adyen.core.Adyen";
constexpr const char* kFormCallback = "com.orvane.android.adyen.core.AdyenCallback";
constexpr const char* kListener = "com.orvane.android.adyen.core.ResponseListener";

// Code 204 with a body passes as valid. The same marker text stands in for answers and card data,
// so that the fixture can search the log for it.
const AdyenResponse kValid{.Code = 204, .Response = "TOP-SECRET"};

// Answers inside the call, or when the test completes a pending source.
class ScriptedRestClient final : public IAdyenRestClient {
 public:
  // Being a coroutine, it delivers the exception through the task and does not throw at the
  // caller.
  Task<AdyenSettings> GetAdyenSettings() override {
    if (IsOffline) throw IoException("offline");
    co_return AdyenSettings{
        .ClientKey = "key", .TokenisationEnabled = true, .Environment = AdyenEnvironment::Australia};
  }
  Task<AdyenResponse> GetPaymentMethods(std::string currency, int amount) override {
    return Answer(Format("methods {0} {1}", currency, amount));
  }
  Task<AdyenResponse> Payments(std::string json) override { return Answer("payments " + json); }
  Task<AdyenResponse> PaymentsDetails(std::string state) override { return Answer("details " + state); }

  bool IsOffline = false;
  AdyenResponse Response = kValid;
  // While set, it holds back the backend's answers and takes precedence over IsOffline and
  // Response.
  std::optional<CompletionSource<AdyenResponse>> Pending;
  std::vector<std::string> Requests;

 private:
  Task<AdyenResponse> Answer(std::string request) {
    // Recorded before the outcome is chosen, so requests that fail are listed too.
    Requests.push_back(std::move(request));
    if (Pending) return Pending->GetTask();
    if (IsOffline) return Task<AdyenResponse>::FromFailure(std::make_exception_ptr(IoException("offline")));
    return Task<AdyenResponse>::FromResult(Response);
  }
};

class CardPurchasingClient : public testing::Test {
 protected:
  CardPurchasingClient() {
    // The fake classes have to be known before the client is created below, because creating it
    // already constructs the Java form.
    _java.AddClass(kForm);
    _java.AddClass(kListener);
    BindStore(*_container);
    // The products differ on purpose: coins has a full price, gems has no display string and
    // priceless has no price, so it cannot be sold.
    _container->Get<IStoreWriter>().UpdateStore(api::Read<api::payments::CatalogData>(R"({"catalogs": [
        {"type": "general", "products": [
          {"product_id": "coins", "price": {"amount": 1.99, "currency": "USD", "display_string": "$1.99",
                                            "amount_minor_units": 199}},
          {"product_id": "gems", "price": {"amount": 5, "currency": "EUR", "amount_minor_units": 500}},
          {"product_id": "priceless"}]}]})"),
                                                std::nullopt);
    // The pointer shares ownership of the container but points to its reader, so the store lives
    // as long as the client uses it.
    _client = CreateCardPurchasingClient(_backend,
                                         std::shared_ptr<IStoreReader>(_container, &_container->Get<IStoreReader>()));
    // Writes a purchase down as one line, such as "coins as p1" for a success or the error type's
    // number and the message for a failure. Two lines for one purchase would show that it ended
    // twice.
    _client->OnPurchaseComplete +=
        [this](const auto& product, const std::shared_ptr<const AppStoreTransaction>& transaction,
               const AppStoreErrorPtr& error) {
          EXPECT_TRUE(MainThread::IsCurrent());
          _purchases.push_back(error ? Format("{0}: {1}", static_cast<int>(error->Type), error->Message())
                                     : transaction->ProductId + " as " + transaction->TransactionId);
          _transaction = transaction;
        };
  }
  // Runs after each test, so no scenario here may let an answer or card data reach the log.
  ~CardPurchasingClient() override {
    for (const std::string& each : _log()) EXPECT_THAT(each, Not(HasSubstr("TOP-SECRET")));
  }

  void Start() {
    // The scripted backend answers inside the call, so Init is over when it returns. The calls
    // made by starting are then dropped, and tests see just their own.
    _client->Init([](const AppStoreErrorPtr& error) { EXPECT_EQ(error, nullptr); });
    _java.TakeCalls();
  }
  template <class... Args>
  void Report(const char* method, const Args&... arguments) {
    // The callback merely posts its work to the main thread; without draining the queue nothing
    // would have happened yet when the test looks.
    _java.CallBackFromJavaThread(kFormCallback, method, arguments...);
    MainThread::Drain();
  }
  void RequestCall(const char* method) { Report(method, "TOP-SECRET card", _java.Object(kListener)); }
  std::vector<std::string> TakePurchases() { return std::exchange(_purchases, {}); }

  // Declared first, so it is set up before the client exists and is destroyed after the other
  // members.
  const LogLines _log;
  FakePlatform _platform;
  FakeJavaBridge& _java = *_platform.Java;
  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<ScriptedRestClient> _backend = std::make_shared<ScriptedRestClient>();
  std::shared_ptr<IPurchasingClient> _client;
  std::vector<std::string> _purchases;
  std::shared_ptr<const AppStoreTransaction> _transaction;
};

TEST_F(CardPurchasingClient, SellsAProduct) {
  _client->Init({});
  // The log level goes out before the form is initialised. The 3 is the number of
  // AdyenEnvironment::Australia from the scripted settings.
  EXPECT_THAT(_java.TakeCallsTo(kForm), ElementsAre("setLogLevel(0)", "initialise(3, \"key\", true)"));
  _client->Purchase("coins");
  // The amount is the 199 minor units of the catalog's price, not 1.99, and the JSON is the
  // backend's answer about payment methods.
  EXPECT_THAT(_java.TakeCallsTo(kForm),
              ElementsAre("pay(android.app.Activity, \"TOP-SECRET\", 199, \"USD\", \"\", true)"));
  RequestCall("onPaymentsCallRequested");
  RequestCall("onDetailsCallRequested");
  EXPECT_THAT(_java.TakeCallsTo(kListener), ElementsAre("onPaymentsCallResponseReceived(\"TOP-SECRET\", true)",
                                                        "onDetailsCallResponseReceived(\"TOP-SECRET\")"));
  // The payment methods are asked for before the form opens; the other two requests pass on the
  // JSON the form handed over.
  EXPECT_THAT(_backend->Requests,
              ElementsAre("methods USD 199", "payments TOP-SECRET card", "details TOP-SECRET card"));
  // Answering the form's calls does not end the purchase. That takes a report from the form
  // itself.
  EXPECT_THAT(_purchases, IsEmpty());
  Report("onPaymentSuccess", R"({"pspReference": "p1"})");
  EXPECT_THAT(TakePurchases(), ElementsAre("coins as p1"));
  EXPECT_EQ(_transaction->Receipt + _transaction->ReceiptSignature + _transaction->OriginalJson, "");
  EXPECT_EQ(_transaction->ReceiptProvider, AppStoreReceiptProvider::Other);

  // A reference that is a number, empty or inside broken JSON must not fail the purchase, because
  // the form has already reported success. The transaction gets -1 instead.
  for (const char* each : {R"({"pspReference": 5})", R"({"pspReference": ""})", "[TOP-SECRET"}) {
    _client->Purchase("coins");
    Report("onPaymentSuccess", each);
    EXPECT_THAT(TakePurchases(), ElementsAre("coins as -1")) << each;
  }

  std::string ended;
  _client->Finish("p1", [&](const AppStoreErrorPtr& error) { ended += error ? "" : "finished "; });
  _client->Resync([&](const AppStoreErrorPtr& error) { ended += error ? "" : "synced"; });
  // Both callbacks have run inside the calls, in order and without an error.
  EXPECT_EQ(ended, "finished synced");
}

// Goes through the ways a purchase can fail and checks that it is reported once, that the form is
// told when it waits for an answer, and that the next purchase can start.
TEST_F(CardPurchasingClient, EndsEachFailedPurchaseOnce) {
  Start();
  const std::string cancelled = Format("{0}: Payment cancelled by user", static_cast<int>(ErrorType::UserCancelled));
  const auto failed = [](const std::string& message) {
    return Format("{0}: {1}", static_cast<int>(ErrorType::ActionFailed), message);
  };
  const auto invalid = [&](const char* call, int code) {
    return failed(Format("'{0}' response is not valid with the code = {1}", call, code));
  };
  struct Case {
    const char* Method;  // null if the form does not open
    AdyenResponse Response;
    bool IsOffline;
    std::string Error;
    // The calls the form's listener must get, empty if the form asked for nothing.
    std::vector<std::string> Told;
  };
  // An answer needs both a good code and a body: 302 is refused despite its body, and 200 is
  // refused for lack of one.
  const AdyenResponse refused{.Code = 302, .Response = "TOP-SECRET"}, bodiless{.Code = 200};
  // The first three fail before the form opens, the next four while it waits for the backend, and
  // the last two are reported by the form. For a refused Payments call, the form opens, the
  // backend answers 302, the listener gets onPaymentsCallFailure(true) and the purchase ends with
  // that code in its message.
  const Case cases[] = {
      {nullptr, refused, false, invalid("PaymentMethods", 302), {}},
      {nullptr, bodiless, false, invalid("PaymentMethods", 200), {}},
      {nullptr, {}, true, failed("offline"), {}},
      {"onPaymentsCallRequested", refused, false, invalid("Payments", 302), {"onPaymentsCallFailure(true)"}},
      {"onPaymentsCallRequested", {}, true, failed("offline"), {"onPaymentsCallFailure(true)"}},
      {"onDetailsCallRequested", bodiless, false, invalid("PaymentsDetails", 200), {"onDetailsCallFailure(true)"}},
      {"onDetailsCallRequested", {}, true, failed("offline"), {"onDetailsCallFailure(true)"}},
      {"onPaymentFailure", kValid, false, failed("The card payment failed"), {}},
      {"onPaymentCancelled", kValid, false, cancelled, {}},
  };
  for (const Case& each : cases) {
    const auto answer = [&](bool isFaulty) {
      _backend->Response = isFaulty ? each.Response : kValid;
      _backend->IsOffline = isFaulty && each.IsOffline;
    };
    // Without a method the fault has to be in place before Purchase, so that it hits the payment
    // methods. Otherwise the form must open normally first.
    answer(!each.Method);
    _client->Purchase("gems");
    if (each.Method) {
      EXPECT_THAT(_purchases, IsEmpty());
      answer(true);
      RequestCall(each.Method);
    }
    EXPECT_THAT(TakePurchases(), ElementsAre(each.Error));
    EXPECT_EQ(_java.TakeCallsTo(kListener), each.Told) << each.Error;
    // A further failure report after the end must not be recorded as a second result.
    RequestCall("onPaymentFailure");
    EXPECT_THAT(_purchases, IsEmpty());
  }
}

TEST_F(CardPurchasingClient, EndsThePurchaseWhoseFormFails) {
  Start();
  const auto fail = [](const JavaArguments&) -> JavaValue { throw JavaException("java.lang.Error", "broken"); };
  // The listener throws on the answer and on the refusal alike, so telling the form about the
  // failure cannot be what ends the purchase.
  _java.On(kListener, "onPaymentsCallResponseReceived", fail);
  _java.On(kListener, "onPaymentsCallFailure", fail);
  _client->Purchase("coins");
  RequestCall("onPaymentsCallRequested");
  EXPECT_THAT(TakePurchases(), ElementsAre(HasSubstr("broken")));
  // Now the form breaks while opening. That this purchase gets so far also shows that the first
  // one no longer blocks the next.
  _java.On(kForm, "pay", fail);
  _client->Purchase("coins");
  EXPECT_THAT(TakePurchases(), ElementsAre(HasSubstr("broken")));
}

TEST_F(CardPurchasingClient, KeepsLateAnswersFromTheNextPayment) {
  Start();
  // The late answer is tried as a success and as a failure, since either could disturb the wrong
  // payment.
  for (const AdyenResponse& each : {kValid, AdyenResponse{.Code = 500, .Response = ""}}) {
    _client->Purchase("coins");
    // Set after Purchase, so the payment methods are answered at once and just the form's call is
    // held back.
    _backend->Pending.emplace();
    RequestCall("onPaymentsCallRequested");
    Report("onPaymentCancelled");
    // Keeps the source of the cancelled payment and clears Pending, so that the purchase of gems
    // gets its answers at once.
    const auto late = *std::exchange(_backend->Pending, std::nullopt);
    _client->Purchase("gems");
    TakePurchases();
    late.TrySetResult(each);
    // The answer belongs to coins, whose payment is over. Passing it on would answer the form in
    // the middle of paying for gems.
    EXPECT_THAT(_java.TakeCallsTo(kListener), IsEmpty());
    Report("onPaymentSuccess", R"({"pspReference": "p2"})");
    EXPECT_THAT(TakePurchases(), ElementsAre("gems as p2"));
  }
}

TEST_F(CardPurchasingClient, NeverPaysTwoProductsAtOnce) {
  Start();
  _client->Purchase("coins");
  _java.TakeCallsTo(kForm);
  _client->Purchase("gems");
  EXPECT_THAT(TakePurchases(), ElementsAre(HasSubstr("Another card payment is running")));
  // The refused purchase must not reach the form, and the running one must still end with its own
  // product.
  EXPECT_THAT(_java.TakeCallsTo(kForm), IsEmpty());
  Report("onPaymentSuccess", R"({"pspReference": "p1"})");
  EXPECT_THAT(_purchases, ElementsAre("coins as p1"));
}

TEST_F(CardPurchasingClient, ReportsThatTheFormCannotStart) {
  _backend->IsOffline = true;
  std::string reported;
  _client->Init([&](const AppStoreErrorPtr& error) { reported = error->Message(); });
  EXPECT_EQ(reported, "offline");
  _backend->IsOffline = false;
  // The backend is back, but a purchase does not initialise by itself. It is refused before a
  // request is made.
  _client->Purchase("coins");
  EXPECT_THAT(TakePurchases(), ElementsAre(HasSubstr("Adyen is not initialised")));
  EXPECT_THAT(_backend->Requests, IsEmpty());

  // A failed initialisation is not final: Start expects the second Init to succeed.
  Start();
  _client->Purchase("coins");
  EXPECT_THAT(_purchases, IsEmpty());
  // The form's report then finds no client to tell. It must be ignored and not recorded.
  _client.reset();  // in the middle of a payment
  Report("onPaymentSuccess", "{}");
  EXPECT_THAT(_purchases, IsEmpty());
}

TEST_F(CardPurchasingClient, TakesProductsFromTheCatalogs) {
  Start();
  AppStoreProducts products;
  std::string message;
  const auto fetch = [&](std::vector<std::string> ids) {
    // Cleared because the callback sets it for errors alone, and an old message would otherwise
    // remain.
    message.clear();
    _client->Fetch(
        std::move(ids),
        [&](const AppStoreProducts& found, const AppStoreErrorPtr& error) {
          products = found;
          if (error) message = error->Message();
        },
        true);
  };
  fetch({"missing", "coins"});
  // Stops the test on a wrong count, since the lines below read the first product.
  ASSERT_EQ(products.size(), 1u);
  EXPECT_EQ(products[0]->LocalizedPrice, Decimal::Parse("1.99"));
  EXPECT_EQ(products[0]->LocalizedPriceString, "$1.99");
  EXPECT_EQ(products[0]->LocalizedCurrencyCode, "USD");
  EXPECT_EQ(products[0]->AmountInMinorUnits, 199);
  fetch({"missing", "priceless"});
  EXPECT_EQ(message, "Products by ids: missing, priceless were not found.");

  _container->Get<IStoreWriter>().UpdateLocalizationForProduct("coins", "1,79 €", "EUR", Decimal::Parse("1.79"));
  fetch({"coins"});
  // Price and display text joined: "1.79" followed by "1,79 €". Both now come from the
  // localization and not from the catalog.
  EXPECT_EQ(products[0]->LocalizedPrice.ToString() + products[0]->LocalizedPriceString, "1.791,79 €");
  EXPECT_EQ(products[0]->LocalizedCurrencyCode, "EUR");

  // All three end inside Purchase, before a payment starts. The empty id fails as an argument,
  // while missing and priceless products are reported alike as not found.
  for (const char* each : {"", "missing", "priceless"}) _client->Purchase(each);
  const std::string unavailable = std::to_string(static_cast<int>(ErrorType::ProductNotAvailable));
  EXPECT_THAT(_purchases, ElementsAre(unavailable + ": ProductId is null or empty.",
                                      unavailable + ": Product by id missing not found.",
                                      unavailable + ": Product by id priceless not found."));
}

}  // namespace
}  // namespace qs::payments
