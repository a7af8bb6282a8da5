/*
 * Checks what the receipt verifier sends to the backend and what it makes of the answers, by
 * comparing whole requests, failure texts, ledger entries and log events. The verifier tests share
 * one fixed transaction and read back what the backend recorded. Answers, account and platform are
 * fields of the fixture, so a test sets them before the call that should see them. The last two
 * tests leave the verifier aside and check the masking of secrets in a log and the analytics of
 * resumptions.
 */
#include "api/shared/records.h"
#include "client/features/payments/service/impl/app_store_logger_fake.h"
#include "client/features/payments/service/test/payments_fixture.h"
#include "client/features/payments/store/store_product.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/test_clock.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class ReceiptVerifierTest : public PaymentsFixture {
 protected:
  // Requests carry this time as purchased_at, so it is fixed to match 2026-05-01T13:45:07 in the
  // expected texts.
  ReceiptVerifierTest() { _stage.Clock().Set(DateTime(2026, 5, 1, 13, 45, 7)); }

  IAppStoreReceiptVerifier& Verifier() { return Get<IAppStoreReceiptVerifier>(); }

  // ProductId is the store's id, store.coins, whereas BeginPurchase uses the catalog's id, coins.
  // The difference shows in a request where its product id came from.
  static std::shared_ptr<AppStoreTransaction> Transaction(AppStoreReceiptProvider provider, std::string signature) {
    const auto transaction = std::make_shared<AppStoreTransaction>();
    transaction->TransactionId = "t1";
    transaction->ProductId = "store.coins";
    transaction->Receipt = "receipt";
    transaction->ReceiptSignature = std::move(signature);
    transaction->ReceiptProvider = provider;
    return transaction;
  }

  // The product and the intent id are set before Entry() is called, since the ledger entry is made
  // from what the provider holds at that moment.
  void BeginPurchase() {
    api::payments::Product product;
    product.ProductId = "coins";
    product.StoreProductId = "store.coins";
    const auto coins = Make<StoreProduct>(std::make_shared<api::payments::Product>(product), "c1");
    coins->SetOfferId("o1");
    Get<IIntentIdProvider>().SetIntentProduct(coins);
    Get<IIntentIdProvider>().SetIntentId("i1");
    Get<ILedger>().Create(Get<IIntentIdProvider>().Entry());
  }

  const std::shared_ptr<const AppStoreProduct> _price = std::make_shared<const AppStoreProduct>(AppStoreProduct{
      .ProductId = "store.coins", .LocalizedPrice = Decimal::Parse("4.99"), .LocalizedCurrencyCode = "EUR"});
};

TEST_F(ReceiptVerifierTest, SendsTheReceiptOfANewPurchase) {
  BeginPurchase();
  Verifier().VerifyTransaction(_price, Transaction(AppStoreReceiptProvider::GooglePlay, "signature")).Result();
  _phone->Kind = device::Platform::Amazon;
  Verifier().VerifyTransaction(_price, Transaction(AppStoreReceiptProvider::Amazon, "")).Result();
  // The signature is inserted as raw JSON, so callers add the quotes themselves and can pass null,
  // which is what Amazon's empty signature is expected to become.
  const auto request = [](const char* provider, const char* signature) {
    return R"(pay {"amount":4.99,"provider_id":)" + std::string(provider) +
           R"(,"product_id":"coins","catalog_id":"c1","currency":"EUR","transaction_id":"t1",)"
           R"("purchased_at":"2026-05-01T13:45:07","receipt_signature":)" +
           signature + R"(,"receipt_data":"receipt","offer_id":"o1","intent_id":"i1"})";
  };
  EXPECT_THAT(_api->TakeRequests(), ElementsAre(request("2.0", R"("signature")"), request("5.0", "null")));
}

TEST_F(ReceiptVerifierTest, SendsWhatTheLedgerKnowsOfAnUnfinishedPurchase) {
  // TakeRequests has to empty the record, or at(0) would return the first request again in the
  // second call.
  const auto resume = [&](const std::shared_ptr<const AppStoreProduct>& product) {
    Verifier().VerifyResumedTransaction(product, Transaction(AppStoreReceiptProvider::Other, "s")).Result();
    return _api->TakeRequests().at(0);
  };
  const auto request = [](const char* offer, const char* product, const char* catalog, const char* currency,
                          const char* intent) {
    return R"(resume {"offer_id":)" + std::string(offer) + R"(,"provider_id":0.0,"product_id":)" + product +
           R"(,"catalog_id":)" + catalog + R"(,"currency":)" + currency +
           R"(,"transaction_id":"t1","purchased_at":"2026-05-01T13:45:07","receipt_signature":"s",)"
           R"("receipt_data":"receipt","intent_id":)" +
           intent + "}";
  };
  // With neither a price nor a ledger entry, the product id falls back to the store's id and the
  // currency to an empty string.
  EXPECT_EQ(resume(nullptr), request("null", R"("store.coins")", "null", R"("")", "null"));
  // An entry wins even if its product id is empty: the request then carries the empty id and not
  // store.coins. Catalog and intent come from the entry, EUR from the price.
  Get<ILedger>().Create({.ProductId = "", .TransactionId = "t1", .IntentId = "i1", .CatalogId = "c1"});
  EXPECT_EQ(resume(_price), request("null", R"("")", R"("c1")", R"("EUR")", R"("i1")"));
}

TEST_F(ReceiptVerifierTest, AcceptsNoAnswerThatSaysNothingOfThePayment) {
  BeginPurchase();
  Verifier().Claim(*Transaction(AppStoreReceiptProvider::GooglePlay, "s"), true);
  for (const char* answer : {"null", "{}"}) {
    _api->Answers["pay"] = answer;
    EXPECT_EQ(FailureOf(Verifier().VerifyTransaction(_price, Transaction(AppStoreReceiptProvider::GooglePlay, "s"))),
              "PaymentException: The answer says nothing of the payment t1");
    EXPECT_TRUE(Get<ILedger>().Read("t1")) << "so that it can be resumed";
  }
  // A resumption wraps the same failure in an exception of its own, and FailureOf names the outer
  // one first, then its cause.
  _api->Answers["resume"] = "null";
  EXPECT_EQ(
      FailureOf(Verifier().VerifyResumedTransaction(_price, Transaction(AppStoreReceiptProvider::GooglePlay, "s"))),
      "AppStorePaymentVerificationException: The answer says nothing of the payment t1 < "
      "PaymentException: The answer says nothing of the payment t1");
}

TEST_F(ReceiptVerifierTest, DoesNotPublishTheBalanceOfAFormerAccount) {
  _api->Answers = {{"pay", R"({"payment": {}, "user": {}})"}, {"resume", R"({"user": {}})"}};
  int players = 0;
  Get<network::IDataRouterService>().Subscribe<api::shared::IPlayer>([&](const auto&) { ++players; });
  const auto transaction = Transaction(AppStoreReceiptProvider::GooglePlay, "signature");
  // Starts a purchase and a resumption, of which the backend holds back the one named, and returns
  // a function that releases it. The caller can change the account in between. The returned
  // function copies the tasks, since it outlives the locals of this call.
  const auto verify = [&](const char* request) {
    _api->Held = request;
    const auto purchase = Verifier().VerifyTransaction(_price, transaction);
    const auto resumption = Verifier().VerifyResumedTransaction(_price, transaction);
    return [this, purchase, resumption] {
      _api->Waiting.back().TrySetResult();
      return FailureOf(purchase) + ", " + FailureOf(resumption);
    };
  };
  for (const char* request : {"pay", "resume"}) {
    players = 0;
    Get<ILedger>().Delete({.TransactionId = "t1"});
    BeginPurchase();
    const auto sameAccount = verify(request);
    EXPECT_EQ(sameAccount(), "none, none");
    EXPECT_EQ(players, 2) << request;
    // Both answers were published before, which makes 2. Of this pair, the answer that is not held
    // arrives under the old account and counts, while the held one arrives after the change and
    // does not: 2 + 1 = 3.
    const auto otherAccount = verify(request);
    _user->GameId = request;
    EXPECT_EQ(otherAccount(), "none, none");
    EXPECT_EQ(players, 3) << request;
  }
}

TEST_F(ReceiptVerifierTest, SendsNothingWithoutAPurchaseOrASignature) {
  const auto verified = [&](const std::string& signature) {
    const auto task = Verifier().VerifyTransaction(_price, Transaction(AppStoreReceiptProvider::GooglePlay, signature));
    _stage.Wait(0.1f);
    return FailureOf(task);
  };
  // Without a product the verifier fails before it records a start, so the log stays empty.
  EXPECT_EQ(verified("signature"),
            "PaymentException: Attempt to verify a purchase without a product, transaction id t1, product id "
            "store.coins");
  EXPECT_THAT(_logger->Events, IsEmpty());

  BeginPurchase();
  // With a product the start is recorded, then the failure. The empty signature that passes for
  // Amazon is refused for GooglePlay.
  EXPECT_EQ(verified(""), "PaymentException: Missing Signature");
  EXPECT_THAT(_logger->Events,
              ElementsAre("VerifyTransactionStarted transactionId=t1",
                          "VerifyTransactionFailed reason=Missing Signature intentId= productId= transactionId=t1"));
  EXPECT_THAT(_api->TakeRequests(), IsEmpty());
  EXPECT_FALSE(Get<ILedger>().Read("t1"));
}

TEST(AppStoreLoggerFakeTest, MasksSecrets) {
  // Created before the logger, because the logger's opening line is expected too.
  const LogLines log;
  const auto logger = Make<AppStoreLoggerFake>();
  // The values of receipt and transactionJson are masked whole. A reason in JSON loses just its
  // purchaseToken and keeps its orderId.
  logger->RecordEvent("", "ProcessPurchase",
                      {{"transactionId", "t1"},
                       {"receipt", "TOP-SECRET"},
                       {"transactionJson", R"({"receipt": {"receiptId": "TOP-SECRET"}})"},
                       {"reason", R"({"orderId": "t1", "purchaseToken": "TOP-SECRET"})"}});
  // This reason is not JSON, so the whole text is masked instead of one field.
  logger->RecordEvent("", "AppStore-OnPurchaseFailed", {{"reason", "PurchaseResponse(receiptId: TOP-SECRET)"}});
  logger->RecordPaymentException("", std::make_exception_ptr(Exception(R"({"signature": "TOP-SECRET"})")));
  EXPECT_THAT(
      log(),
      ElementsAre(
          HasSubstr("Using AppStoreLoggerFake"),
          HasSubstr("AppStoreLoggerFake > RecordEvent > channel:channel eventName:ProcessPurchase "
                    "eventPayload:key:transactionId value:t1;key:receipt value:***;"
                    R"(key:transactionJson value:***;key:reason value:{"orderId": "t1", "purchaseToken": "***"})"),
          HasSubstr("eventName:AppStore-OnPurchaseFailed eventPayload:key:reason value:***"),
          HasSubstr(R"(RecordPaymentException > {"signature": "***"})")));
}

TEST_F(PaymentsFixture, ReportsResumptionsToTheEventLog) {
  // Called for its effect alone, before the store reports. Two recovered ids make one event, and
  // an empty list is still reported.
  Service();
  Get<IAppStore>().ResumptionCompleted(3, 1, 0);
  Get<IAppStore>().PaymentRecovered({"a", "b"});
  Get<IAppStore>().PaymentRecovered({});
  EXPECT_THAT(
      TakeAnalytics(),
      ElementsAre(R"(resumption_completed payment_resumption { "numOpen" : 3, "numClose" : 1, "invalidCount" : 0 })",
                  "payment_recovered product [a, b]", "payment_recovered product []"));
}

}  // namespace
}  // namespace qs::payments
