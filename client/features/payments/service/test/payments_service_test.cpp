/*
 * Drives the payments service through loading catalogs, buying, failing, restarting and resuming,
 * with a scripted store and backend on either side. The tests start a task, report from the store
 * what happens to the payment, and then compare the task's result with the requests, events and
 * ledger entries that it left. Several of them hold a request or report late, to check what
 * happens between two steps. The later tests also change the signed-in account or reset the
 * composition in the middle of a purchase. The order of the reports is therefore part of each
 * case.
 */
#include "base/format.h"
#include "base/json.h"
#include "client/core/wiring/composition.h"
#include "client/features/payments/paid_purchase_message.h"
#include "client/features/payments/service/test/payments_fixture.h"
#include "client/features/payments/store/store_product.h"
#include "engine/testing/log_lines.h"

namespace qs::payments {
namespace {

using testing::_;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

class PaymentsServiceTest : public PaymentsFixture {
 protected:
  // Pays as soon as the client asks, with the transactions t1, t2...
  void PayAtOnce() {
    _client->Purchased = [this](const std::string& id) { _client->ReportPurchase(id, "t" + std::to_string(++_paid)); };
  }

  int _paid = 0;
};

// A call during a load joins it, whatever types it names: "diamonds" is never requested, and both
// tasks fail alike. After the failure, the next call loads again. After that success, a call for
// "orbs" requests nothing, which leaves two requests in all.
TEST_F(PaymentsServiceTest, LoadsTheCatalogsOnceUnlessThatFails) {
  _api->Held = "catalogs";
  EXPECT_FALSE(Service().IsInitializing());
  const auto first = Service().InitializeAsync({"general", "orbs"}, {"sale"});
  const auto second = Service().InitializeAsync({"diamonds"}, {});
  EXPECT_TRUE(Service().IsInitializing());
  _api->Waiting[0].TrySetException(std::make_exception_ptr(Exception("offline")));
  EXPECT_EQ(FailureOf(first), "PaymentException: Catalog Load Failed < Exception: offline");
  EXPECT_EQ(FailureOf(second), FailureOf(first));
  EXPECT_FALSE(Service().IsInitializing());
  EXPECT_THAT(TakeAnalytics(), ElementsAre("catalogue_open_failed_ov error_message offline"));

  _api->Held.clear();
  Service().InitializeAsync({"general"}, {}).Result();
  Service().InitializeAsync({"orbs"}, {}).Result();
  EXPECT_THAT(_api->TakeRequests(), ElementsAre("catalogs general,orbs sale", "catalogs general "));
  EXPECT_THAT(_analytics->Payloads, IsEmpty()) << "the currency has not changed";
  EXPECT_THAT(_logger->Events,
              ElementsAre("LoadCatalogStarted catalogTypes=general, orbs",
                          "LoadCatalogFailed reason=offline intentId= productId= catalogTypes=general, orbs",
                          "LoadCatalogStarted catalogTypes=general", "LoadCatalogSuccess catalogTypes=general"));
}

TEST_F(PaymentsServiceTest, LoadsTheCatalogsAgainAfterARestart) {
  LoadCatalogs();
  Composition::Reset(_stage.Container());
  EXPECT_FALSE(Service().StoreReader().GetProduct("coins")) << "the next account may have others";
  Service().InitializeAsync({"general"}, {}).Result();
  EXPECT_TRUE(Service().StoreReader().GetProduct("coins"));
}

// A reload that is asked for during a purchase waits for its end, so the product being bought
// stays the same object. In the first round the reload then replaces the catalogs. In the second,
// a restart cancels the reload and drops the catalogs, yet the purchase still succeeds.
TEST_F(PaymentsServiceTest, KeepsTheCatalogsWhileThePlayerBuys) {
  LoadCatalogs();
  for (const bool isRestarting : {false, true}) {
    const auto product = Service().StoreReader().GetProduct("coins");
    const auto purchase = Buy("coins");
    const auto reload = Service().ReloadCatalogsAsync({"general"}, {});
    // Gives the reload a chance to run, so that the next check shows that it really waits.
    _stage.Step();
    EXPECT_EQ(Service().StoreReader().GetProduct("coins"), product);
    if (isRestarting) Composition::Reset(_stage.Container());
    _client->ReportPurchase("store.coins", isRestarting ? "t2" : "t1");
    EXPECT_EQ(purchase.Result()->ProductId, "coins");
    _stage.Step();
    EXPECT_EQ(reload.IsCancelled(), isRestarting);
    // After the first round there is a product, but a new object. After the second there is none,
    // so the last check holds in both rounds.
    EXPECT_EQ(Service().StoreReader().GetProduct("coins") == nullptr, isRestarting);
    EXPECT_NE(Service().StoreReader().GetProduct("coins"), product);
  }
}

TEST_F(PaymentsServiceTest, NamesTheProductsThatTheStoreLacks) {
  // These products have no store id of their own, and their product id is used for the store too.
  // The store sells two of the three.
  _api->Answers["catalogs"] = R"({"catalogs": [{"type": "general", "products": [
      {"product_id": "store.coins"}, {"product_id": "store.gems"}, {"product_id": "store.orbs"}]}]})";
  const std::string message =
      "Missing product > StoreProductsIdsCount: 3 StoreProductsIds: store.coins, store.gems, store.orbs "
      "appStoreProductsCount: 2 appStoreProducts: store.coins, store.gemsmissing products ids: store.orbs";
  EXPECT_EQ(FailureOf(Service().ReloadCatalogsAsync({"general"}, {})),
            "PaymentException: Catalog Load Failed < PaymentException: Catalog Load Failed");
  EXPECT_THAT(TakeAnalytics(), ElementsAre("catalogue_open_failed_store error_message " + message,
                                           "catalogue_open_failed_ov error_message Catalog Load Failed"));
  // The load has failed as a whole, but its catalogs are there, and each product tells whether the
  // store has it.
  EXPECT_TRUE(Service().StoreReader().GetProduct("store.gems")->IsProductAvailable());
  EXPECT_FALSE(Service().StoreReader().GetProduct("store.orbs")->IsProductAvailable());

  const auto catalogs = api::Read<api::payments::CatalogData>(_api->Answers["catalogs"]);
  // If the caller names a product, only that one has to be in the store. The same catalogs load
  // for "store.gems" and fail for "store.orbs".
  Service().LoadCatalogAsync(catalogs, "store.gems", {}).Result();
  EXPECT_THAT(FailureOf(Service().LoadCatalogAsync(catalogs, "store.orbs", {})), HasSubstr("Missing product"));
}

// The missing product of the failed offer must not count against the next load. If it did,
// Result() would throw in the last line, which is the actual check of this test.
TEST_F(PaymentsServiceTest, OpensTheShopAfterAnOfferThatTheStoreLacks) {
  const auto offer = api::Read<api::payments::CatalogData>(R"({"catalogs": [{"type": "crm", "catalog_id": "offer",
      "products": [{"product_id": "store.coins"}, {"product_id": "store.orbs"}]}]})");
  EXPECT_THAT(FailureOf(Service().LoadCatalogAsync(offer, {}, {})), HasSubstr("Missing product"));
  _api->Answers["catalogs"] = R"({"catalogs": [{"type": "general", "catalog_id": "shop", "products": [
      {"product_id": "store.gems"}]}]})";
  Service().ReloadCatalogsAsync({"general"}, {}).Result();
}

TEST_F(PaymentsServiceTest, BuysAProductStepByStep) {
  LoadCatalogs();
  TakeAnalytics();
  Words heard;
  Service().OnPurchasedProduct += [&](const PaymentResult& result) { heard.push_back("event " + result.ProductId); };
  Get<network::IDataRouterService>().Subscribe<const PurchasedProductMessage>(
      [&](const auto& message) { heard.push_back("message " + message->Result.ProductId); });
  Get<network::IDataRouterService>().Subscribe<api::shared::IPlayer>([&](const auto&) { heard.push_back("player"); });
  _api->Answers["pay"] =
      R"({"user": {}, "payment": {"path_id": 7, "awards": [{"type": "coins", "award_data": {"amount": 5}}]}})";
  // Holds the receipt on its way to the backend, so that the ledger can be checked before the
  // answer.
  _api->Held = "pay";

  const auto purchase = Buy("coins", {{"source", "popup"}});
  _client->ReportPurchase("store.coins", "t1");
  const auto entry = Get<ILedger>().Read("t1");
  ASSERT_TRUE(entry);
  // The entry is complete before the backend has answered: product, transaction, intent and
  // catalog are all there. The offer is empty because the purchase was made without one.
  EXPECT_EQ(entry->ToString(),
            "ProductId:coinsStoreProductId:store.coinsTransactionId:t1IntentId:i1OfferId:CatalogId:c1");
  EXPECT_THAT(heard, IsEmpty());

  _api->Waiting[0].TrySetResult();
  // The receipt verifier publishes the player before the service announces the purchase, so a
  // listener to the purchase already finds the new balance.
  EXPECT_THAT(heard, ElementsAre("player", "event coins", "message coins"));
  EXPECT_EQ(purchase.Result()->PathId, 7);
  EXPECT_EQ(purchase.Result()->Awards.size(), 1u);
  // Once the backend has accepted the purchase, it is gone from the ledger and finished in the
  // store. Nothing is left to resume.
  EXPECT_FALSE(Get<ILedger>().Read("t1"));
  EXPECT_THAT(_client->Unfinished(), IsEmpty());
  EXPECT_THAT(_api->TakeRequests(), ElementsAre(R"(intent {"store_product_id":"store.coins","product_id":"coins",)"
                                                R"("catalog_id":"c1","offer_id":null,"currency":null,"amount":null,)"
                                                R"("additional_info":{"source":"popup"}})",
                                                StartsWith("pay ")));
  EXPECT_THAT(TakeAnalytics(),
              ElementsAre("payment_started product store.coins", "payment_completed product store.coins"));
  EXPECT_THAT(_logger->Events,
              ElementsAre("RegisterIntentStarted", StartsWith("RegisterIntentSuccess intent="),
                          "VerifyTransactionStarted transactionId=t1", "VerifyTransactionSuccess transactionId=t1"));
}

TEST_F(PaymentsServiceTest, FailsAPurchaseWithTheErrorThatItsCallerExpects) {
  LoadCatalogs();
  // Joins the failure and the analytics of a purchase into one line. The "payment_started" events
  // are dropped, as they say nothing of how it ended.
  const auto reported = [this](const Purchase& purchase) {
    const std::string failure = FailureOf(purchase);
    Words actions = TakeAnalytics();
    std::erase_if(actions, [](const std::string& each) { return each.starts_with("payment_started"); });
    return failure + " | " + Join(actions, ", ");
  };
  TakeAnalytics();

  _api->Answers["intent"] = "offline";
  EXPECT_EQ(reported(Buy("coins")), "Exception: offline | ");
  // The backend answers, but without an intent id, so SetIntentId throws. As with "offline" above,
  // the failure reaches the caller unwrapped and without a "payment_failed" event.
  _api->Answers["intent"] = "{}";
  EXPECT_EQ(reported(Buy("coins")),
            "InvalidOperationException: 'SetIntentId' was called but no valid id was provided | ");
  _api->Answers["intent"] = R"({"intent_id": "i1"})";
  EXPECT_THAT(_client->TakeCalls(), Not(testing::Contains(StartsWith("purchase")))) << "nothing is paid before";

  // A second purchase is refused while the first waits for the store. The first is not disturbed
  // by that, and ends with its own failure afterwards.
  const auto first = Buy("coins");
  EXPECT_EQ(reported(Buy("gems")),
            "PaymentException: Another purchase is in progress, ProductId: gems | payment_failed product gems");
  _client->ReportFailure(ErrorType::ActionFailed);
  EXPECT_EQ(reported(first), "AppStoreError: The store failed | payment_failed product store.coins");

  PayAtOnce();
  // The word is no object, so the request fails with a plain Exception and not with one of the
  // final codes. The payment may still be accepted later, so it stays in the ledger and can be
  // resumed.
  _api->Answers["pay"] = "refused";
  EXPECT_EQ(reported(Buy("coins")),
            "PaymentException: BuyProduct failed exception message refused < Exception: refused | "
            "payment_deferred product store.coins, payment_failed product coins");
  EXPECT_TRUE(Get<ILedger>().Read("t1"));
  EXPECT_TRUE(Service().IsResumptionRequired());
}

// The ids are i1, i2... in the order of the purchases.
TEST_F(PaymentsServiceTest, RemovesOnlyTheIntentOfAPurchaseThatTheStoreFailed) {
  LoadCatalogs();
  _client->TakeCalls();
  // Gives each purchase an intent of its own, so that the requests show whose intent was removed.
  const auto buy = [this](const char* intentId) {
    _api->Answers["intent"] = R"({"intent_id": ")" + std::string(intentId) + "\"}";
    return Buy("coins");
  };
  const auto removed = [this] {
    Words requests = _api->TakeRequests();
    std::erase_if(requests, [](const std::string& each) { return !each.starts_with("remove"); });
    return requests;
  };

  _api->Held = "remove";  // the first removal is still running during the next purchase
  const auto cancelled = buy("i1");
  _client->ReportFailure(ErrorType::UserCancelled);
  EXPECT_EQ(FailureOf(cancelled), "AppStoreError: The store failed");
  const auto failed = buy("i2");
  // The removal of i1 fails while the purchase with i2 is in progress. The failure has to be
  // logged under i1, and must not keep i2 from being removed.
  _api->Waiting[0].TrySetException(std::make_exception_ptr(Exception("offline")));
  _api->Held.clear();
  _client->ReportFailure(ErrorType::ActionFailed);
  EXPECT_EQ(FailureOf(failed), "AppStoreError: The store failed");
  // The number is the reason: 1 after the player has cancelled, 2 after another failure of the
  // store.
  EXPECT_THAT(removed(), ElementsAre("remove i1 1", "remove i2 2"));
  EXPECT_THAT(_logger->Events,
              testing::Contains("UnRegisterIntentFailed reason=offline intentId=i1 productId=coins intent=i1"));

  const auto paid = buy("i3");
  _client->ReportPurchase("store.coins", "t1");
  paid.Result();
  // A failure that the store reports after a completed purchase has no purchase to belong to, so
  // it must not remove the paid intent.
  _client->ReportFailure(ErrorType::ActionFailed);
  EXPECT_THAT(removed(), IsEmpty()) << "a paid intent";

  // A pending payment ends the caller's task with an exception, but the intent has to remain,
  // since the payment may still arrive. It is removed only when the store reports a failure
  // afterwards.
  const auto pending = buy("i4");
  _client->ReportPurchase("store.coins", "t2", AppStoreTransactionStatus::Pending);
  EXPECT_THAT(FailureOf(pending), StartsWith("PaymentPendingException: "));
  EXPECT_THAT(removed(), IsEmpty());
  _client->ReportFailure(ErrorType::ActionFailed);
  EXPECT_THAT(removed(), ElementsAre("remove i4 2")) << "the pending payment was refused";

  const auto refused = buy("i5");
  _client->ReportPurchase("store.coins", "t3", AppStoreTransactionStatus::Pending);
  // From here on the store answers only when the test calls Answer(). The purchase with i6 has
  // then begun, but has not reached the store, so the failure must be put down to the pending i5.
  _client->IsSlow = true;
  EXPECT_THAT(FailureOf(refused), StartsWith("PaymentPendingException: "));
  const auto next = buy("i6");
  _client->ReportFailure(ErrorType::ActionFailed);
  EXPECT_THAT(removed(), ElementsAre("remove i5 2")) << "the store was not asked for the next purchase yet";
  while (_client->Answer()) continue;
  _client->IsSlow = false;
  // The pending payment t4 arrives as paid. The failure after it therefore finds nothing pending,
  // and i6 stays.
  _client->ReportPurchase("store.coins", "t4", AppStoreTransactionStatus::Pending);
  EXPECT_THAT(FailureOf(next), StartsWith("PaymentPendingException: "));
  _client->ReportPurchase("store.coins", "t4");
  _client->ReportFailure(ErrorType::ActionFailed);
  EXPECT_THAT(removed(), IsEmpty()) << "the pending payment has arrived";
}

TEST_F(PaymentsServiceTest, OffersWhatFollowsAPurchase) {
  LoadCatalogs();
  PayAtOnce();
  _client->Sell("store.more");
  // This answer has offers but no payment, and is accepted all the same.
  _api->Answers["pay"] = R"({"upsale_offers": [{"type": "upsale_offer", "product_id": "more",
      "store_product_id": "store.more", "upsale_set_pack_id": 5}]})";
  const auto result = Buy("coins").Result();
  ASSERT_EQ(result->UpsaleOffers.size(), 1u);
  EXPECT_TRUE(result->UpsaleOffers[0]->IsProductAvailable());

  _api->TakeRequests();
  _api->Answers["upsale"] = R"({"intent_id": "u1"})";
  _api->Answers["pay"] = R"({"payment": {}})";
  // An upsale offer is registered with the "upsale" request, which carries the pack id 5, in place
  // of the "intent" request. The payment itself then goes the usual way.
  EXPECT_EQ(Service().PurchaseProductAsync(result->UpsaleOffers[0], {}).Result()->ProductId, "more");
  EXPECT_THAT(_api->TakeRequests(),
              ElementsAre(R"(upsale {"store_product_id":"store.more","upsale_set_pack_id":5})", StartsWith("pay ")));

  _api->Answers["pay"] = R"({"payment": {}, "upsale_offers": [{"type": "upsale_offer", "product_id": "late",
      "store_product_id": "store.late", "upsale_set_pack_id": 6}]})";
  // Replaces the hook of PayAtOnce. The next price request of the client fails, so the new offer
  // cannot be priced. The purchase is already paid and must succeed without the offer, and be
  // announced once.
  _client->Purchased = [this](const std::string& id) {
    _client->FailNext("fetch", ErrorType::ActionFailed);
    _client->ReportPurchase(id, "t9");
  };
  int purchased = 0;
  Service().OnPurchasedProduct += [&](const PaymentResult&) { ++purchased; };
  EXPECT_THAT(Buy("coins").Result()->UpsaleOffers, IsEmpty()) << "its price cannot be loaded";
  EXPECT_EQ(purchased, 1);
}

TEST_F(PaymentsServiceTest, BuysFromACatalogThatTheCallerSupplies) {
  const auto catalog = api::Read<api::payments::Catalog>(R"({"catalog_id": "crm", "type": "crm", "products": [
      {"id": "1", "product_id": "coins", "store_product_id": "store.coins"}]})");
  PayAtOnce();
  const auto buy = [&](const std::shared_ptr<api::payments::ICatalog>& from) {
    // The product always comes from the catalog above. What varies is the catalog passed beside
    // it, which may be null.
    return Service().PurchaseProductAsync(catalog->Products->at(0), from, nullptr, "offer 9");
  };
  EXPECT_EQ(buy(catalog).Result()->OfferId, "offer 9");
  EXPECT_EQ(buy(nullptr).Result()->ProductId, "coins") << "from the catalogs that are loaded";
  // Two purchases make four requests, an intent and a payment for each. The two wildcards stand
  // for those of the second.
  EXPECT_THAT(_api->TakeRequests(), ElementsAre(AllOf(HasSubstr(R"("catalog_id":"crm","offer_id":"offer 9")"),
                                                      HasSubstr(R"("additional_info":null)")),
                                                HasSubstr(R"("offer_id":"offer 9")"), _, _));

  TakeAnalytics();
  // The supplied catalog is empty, so the product is not found in it. The failure comes through
  // the task and is also recorded in the analytics.
  EXPECT_EQ(FailureOf(buy(api::Read<api::payments::Catalog>(R"({"type": "crm", "products": []})"))),
            "ArgumentException: Product does not exist");
  EXPECT_THAT(TakeAnalytics(),
              ElementsAre("catalogue_open_failed_ov product not available coins", "payment_failed product coins"));
}

TEST_F(PaymentsServiceTest, ResumesWhatWasLeftUnfinished) {
  LoadCatalogs();
  // With nothing left unfinished, resuming is a failure and not an empty success.
  EXPECT_THAT(FailureOf(Service().ResumeAsync()), StartsWith("PaymentException: Cannot transition to Resume state"));
  // The ledger knows t1 with its old intent from before. The store reports t2 as well, which has
  // no such entry.
  Get<ILedger>().Create({.ProductId = "coins", .TransactionId = "t1", .IntentId = "old intent"});
  _client->ReportPurchase("store.coins", "t1");
  _client->ReportPurchase("store.gems", "t2");
  Words heard;
  Get<network::IDataRouterService>().Subscribe<const PurchaseRecoveredMessage>(
      [&](const auto& message) { heard.push_back("message " + message->ProductId); });
  Service().PurchaseRecovered += [&](const std::string& productId) { heard.push_back("event " + productId); };

  // One answer delivers both purchases. The log below therefore shows a verification of t1 only,
  // although both are finished in the store.
  _api->Answers["resume"] = R"({"payments": [{"transaction_id": "t1", "product_id": "coins", "transaction_was": true}],
      "upsale_payment": {"type": "sale", "transaction_id": "t2", "product_id": "gems"}})";
  _logger->Events.clear();
  const auto result = Service().ResumeAsync().Result();
  EXPECT_EQ(result->DeliveredReceipts.size(), 2u);
  EXPECT_FALSE(result->ArePurchasesPending);
  EXPECT_FALSE(Get<ILedger>().Read("t1"));
  EXPECT_THAT(_client->Unfinished(), IsEmpty());
  // For each purchase the event comes before the message, and the purchases follow the order in
  // which the receipt verifier collects them from the answer.
  EXPECT_THAT(heard, ElementsAre("event coins", "message coins", "event gems", "message gems"));
  // The "completed" flag repeats "transaction_was" from the answer. It is true for t1, and false
  // for t2, where the answer leaves it out.
  EXPECT_THAT(_logger->Events,
              ElementsAre("ResumeStarted", "VerifyTransactionStarted transactionId=t1",
                          "VerifyTransactionSuccess transactionId=t1",
                          R"(ResumeSuccess deliveredReceipts=[{"transactionId":"t1","completed":true},)"
                          R"({"transactionId":"t2","completed":false}])"));
}

TEST_F(PaymentsServiceTest, TellsThePriceOfEachPurchaseOnce) {
  _api->Answers["catalogs"] = R"({"catalogs": [{"type": "general", "products": [{"product_id": "coins",
      "store_product_id": "store.coins", "price": {"amount": 4.99, "currency": "USD"}}]}]})";
  Service().InitializeAsync({"general"}, {}).Result();
  Words heard;
  Get<network::IDataRouterService>().Subscribe<const PaidPurchaseMessage>([&](const auto& message) {
    heard.push_back(message->ProductId + ' ' + message->Currency + ' ' + message->Amount);
  });
  const auto purchase = Buy("coins");
  Composition::Reset(_stage.Container());  // the catalogs are gone
  _client->ReportPurchase("store.coins", "t1");
  purchase.Result();
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("coins USD 4.99"));

  Service().InitializeAsync({"general"}, {}).Result();
  // The price is told unless the backend had completed the purchase before and the ledger holds no
  // intent for it. The second case is told despite the completion, because its intent shows that
  // it was never announced here. The fourth lacks both signs and stays silent. For "coins" the
  // price is the 4.99 USD of the catalog. "offer" is in no loaded catalog, so the 5.49 EUR of the
  // answer are used.
  const struct {
    const char* What;
    bool HasIntent;
    const char* WasCompleted;
    const char* Product;
    const char* Heard;
  } cases[] = {
      {"never sent to the backend", false, "false", "coins", "coins USD 4.99"},
      {"the answer was lost", true, "true", "coins", "coins USD 4.99"},
      {"an offer of yesterday", true, "true", "offer", "offer EUR 5.49"},
      {"completed, but the store does not know", false, "true", "coins", ""},
  };
  for (const auto& each : cases) {
    // The description of the case serves as the transaction id too, so the cases do not share a
    // ledger entry.
    if (each.HasIntent) Get<ILedger>().Create({.TransactionId = each.What, .IntentId = "intent"});
    _client->ReportPurchase("store.coins", each.What);
    // The doubled braces are literal ones for Format. The flag is inserted without quotes, so it
    // is read as a boolean.
    _api->Answers["resume"] = Format(
        R"({{"payment": {{"transaction_id": "{0}", "product_id": "{1}", "transaction_was": {2},
            "localised_price": {{"amount": 5.49, "currency": "EUR"}}}}}})",
        each.What, each.Product, each.WasCompleted);
    EXPECT_EQ(Service().ResumeAsync().Result()->DeliveredReceipts.size(), 1u);
    EXPECT_EQ(Join(std::exchange(heard, {}), ", "), each.Heard) << each.What;
  }
}

TEST_F(PaymentsServiceTest, LeavesAnUnfinishedPurchaseToTheAccountThatPaid) {
  const auto signIn = [this](const char* id) {
    _user->GameId = id;
    _user->UserChanged();
  };
  std::string paidAs;  // differs for each case
  const auto isPaidAs = [this](const std::string& id, AppStoreTransactionStatus status) {
    _client->ReportPurchase("store.coins", id, status);
  };
  constexpr auto kPaid = AppStoreTransactionStatus::Purchased;
  constexpr auto kPending = AppStoreTransactionStatus::Pending;
  // In each case "ada" pays and "ben" is signed in afterwards, but the account changes at a
  // different moment. The last field is the intent that the backend must get when "ada" resumes.
  // It is null where no purchase was begun through the service.
  const struct {
    const char* What;
    std::function<void()> Leave;
    const char* Intent;
  } cases[] = {
      {"refused by the backend",
       [&] {
         Buy("coins").Ignore();
         isPaidAs(paidAs, kPaid);
         signIn("ben");
       },
       R"("i1")"},
      {"paid while the account changes",
       [&] {
         Buy("coins").Ignore();
         // The account changes before the store reports the payment. The ledger has to name "ada"
         // from the start of the purchase, and not whoever is signed in when the report comes.
         signIn("ben");
         isPaidAs(paidAs, kPaid);
       },
       R"("i1")"},
      {"pending until the account has changed",
       [&] {
         Buy("coins").Ignore();
         // The pending payment has no id yet, and gets one only after the change of account. The
         // entry has to be found again without an id to keep both the payer and the intent.
         isPaidAs("", kPending);
         signIn("ben");
         isPaidAs(paidAs, kPaid);
       },
       R"("i1")"},
      {"unknown because the client was killed",
       [&] {
         // There is no call to Buy here, so the ledger learns of the payment from the store's
         // report alone. The payer is the account that is signed in at that moment.
         isPaidAs(paidAs, kPaid);
         signIn("ben");
       },
       "null"},
  };
  signIn("ada");
  LoadCatalogs();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // The id grows with each case: "t", "tt", "ttt", "tttt". No case can meet an entry of the one
    // before.
    paidAs += 't';
    _api->Answers["intent"] = R"({"intent_id": "i1"})";
    _api->Answers["pay"] = "refused";
    each.Leave();
    // "ben" is signed in now, and is not asked to resume a payment that belongs to "ada".
    EXPECT_FALSE(Service().IsResumptionRequired());
    _api->Answers["intent"] = R"({"intent_id": "i2"})";
    _api->Answers["pay"] = R"({"payment": {}})";
    // The unfinished payment of "ada" must not block a purchase by "ben". It also sets i2 as the
    // current intent, so the check further down would notice if the resumed payment took that one.
    const auto other = Buy("gems");
    _client->ReportPurchase("store.gems", paidAs + " of ben");
    EXPECT_EQ(other.Result()->ProductId, "gems");

    _api->TakeRequests();
    signIn("ada");
    EXPECT_TRUE(Service().IsResumptionRequired());
    _api->Answers["resume"] = R"({"payment": {"transaction_id": ")" + paidAs + "\"}}";
    EXPECT_EQ(Service().ResumeAsync().Result()->DeliveredReceipts.size(), 1u);
    // Exactly one request is expected, with the intent of the original purchase. The purchase by
    // "ben" is finished and must not be sent again.
    EXPECT_THAT(_api->TakeRequests(), ElementsAre(HasSubstr(R"("intent_id":)" + std::string(each.Intent))));
    EXPECT_FALSE(Get<ILedger>().Read(paidAs));
    // No entry may remain under the store product id either. A leftover there could be taken for
    // the next purchase of the same product.
    EXPECT_FALSE(Get<ILedger>().Read("store.coins"));
  }
}

}  // namespace
}  // namespace qs::payments
