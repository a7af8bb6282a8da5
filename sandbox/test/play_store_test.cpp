/*
 * Buys from the sandbox's store through the client's own purchasing client and sends the receipts
 * on to the sandbox's backend. A handler set in the constructor keeps each reported transaction in
 * _paid, by product, and puts its product or error into _reports in the order of arrival.
 * TakeReports lets pending work finish and empties that list, so an expectation covers just what
 * happened since the last one. Credit reads the receipt from _paid, so a purchase has to be
 * reported before it can be credited.
 */
#include "sandbox/phone/play_store.h"

#include <gmock/gmock.h>

#include "base/main_thread.h"
#include "base/thread_pool.h"
#include "client/features/payments/bridges/purchasing_client_factory.h"
#include "client/features/payments/kit/purchasing_client.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/temporary_folder.h"
#include "sandbox/backend/payments.h"
#include "sandbox/test/asked.h"

namespace qs::sandbox {
namespace {

using Outcome = PlayStore::Outcome;
using payments::AppStoreTransaction;
using testing::HasSubstr;
using Words = std::vector<std::string>;

constexpr const char* kCoins = "com.quellstar.coins.100k";
constexpr const char* kGems = "com.quellstar.gems.50";

// The store as the client's own purchasing client finds it, and a backend that is sent the receipts.
class SandboxStore : public testing::Test {
 protected:
  SandboxStore() {
    _client->OnPurchaseComplete += [this](const auto&, const auto& transaction, const auto& error) {
      // A later transaction for the same product replaces the earlier one, and an error leaves
      // _paid as it was.
      if (transaction) _paid[transaction->ProductId] = transaction;
      _reports.push_back(transaction ? transaction->ProductId : error->Message());
    };
    _store->Refunded += [this](const std::string& key) { _backend->Get<Payments>().NoteRefund(key); };
    // Init comes after the handlers are attached, so nothing it reports is missed. TakeReports
    // then drops those reports and each test starts with an empty list.
    _client->Init({});
    TakeReports();
  }

  // What the store has said of purchases since the last time.
  Words TakeReports() {
    // Workers go first, since what they finish may still queue work for the main thread, which
    // Drain then runs.
    ThreadPool::WaitUntilIdle();
    MainThread::Drain();
    return std::exchange(_reports, {});
  }
  Words Resync() {
    _client->Resync({});
    return TakeReports();
  }
  Words Buy(Outcome outcome) {
    _store->Preset = outcome;
    _client->Purchase(kCoins);
    return TakeReports();
  }

  // Sends the receipt for this product of the store. Returns whether the backend has credited it now.
  bool Credit(const std::string& product, const Json& named, const Json& intent = {}) {
    // Throws if the product was never reported.
    const AppStoreTransaction& paid = *_paid.at(product);
    // The product is named apart from the receipt, so that a test can send a name or an intent
    // that does not fit it.
    const Json body = JsonObject{{"product_id", named},
                                 {"intent_id", intent},
                                 {"transaction_id", paid.TransactionId},
                                 {"receipt_data", paid.Receipt},
                                 {"receipt_signature", paid.ReceiptSignature}};
    const ScriptedAnswer answer = _backend.Send("POST", "/api/payments?api_token=t", body.ToString());
    // False both for a refused receipt and for one that was credited before. The header is checked
    // first, so the body of an error is not parsed.
    return !answer.Headers.Find("OV_ERROR_CODE") && Json::Parse(answer.Body)["payment"]["transaction_was"] == false;
  }
  Json RegisterIntent(const std::string& product) {
    const Json body = JsonObject{{"store_product_id", product}};
    return Json::Parse(_backend.Send("POST", "/api/purchase_intent?api_token=t", body.ToString()).Body)["intent_id"];
  }

  // The order matters: the store is built from the platform's Java side and a path in the folder,
  // so both must exist before it.
  FakePlatform _platform;
  const TemporaryFolder _folder;
  const std::shared_ptr<PlayStore> _store = Make<PlayStore>(_platform.Java, _folder / "store.json");
  const std::shared_ptr<payments::IPurchasingClient> _client =
      payments::CreatePurchasingClientFor(device::Platform::Android);
  Asked _backend;
  std::map<std::string, std::shared_ptr<const AppStoreTransaction>> _paid;
  Words _reports;
};

TEST_F(SandboxStore, ReportsAPurchaseInManyWaysUntilItIsConsumed) {
  // What each outcome reports right after the purchase. Late says nothing until the store reports
  // again, and Corrected gives an error before the purchase itself.
  const std::pair<Outcome, Words> cases[] = {{Outcome::Buy, {kCoins}},
                                             {Outcome::Late, {}},
                                             {Outcome::Twice, {kCoins, kCoins}},
                                             {Outcome::Corrected, {"The payment could not be confirmed", kCoins}}};
  for (const auto& [outcome, reports] : cases) {
    EXPECT_EQ(Buy(outcome), reports);
    EXPECT_EQ(Buy(Outcome::Buy), Words{"The earlier purchase is not consumed"});
    _store->ReportAgain();
    EXPECT_EQ(TakeReports(), Words{kCoins});
    EXPECT_EQ(Resync(), Words{kCoins});
    // Consuming the purchase ends its reports and lets the next case buy the same product. Without
    // it, that case would only hear of the earlier purchase.
    _client->Finish(_paid.at(kCoins)->TransactionId, {});
    EXPECT_EQ(Resync(), Words{});
  }
}

TEST_F(SandboxStore, TellsPurchasesWithoutAnIdApart) {
  _store->Redeem(kGems);
  _store->Redeem(Payments::kFormerProduct);
  _store->Redeem(kGems);  // which the player still has
  // Three redemptions give two reports, because the second one for the gems adds nothing.
  EXPECT_EQ(Resync(), (Words{kGems, Payments::kFormerProduct}));
  for (const char* each : {kGems, Payments::kFormerProduct}) {
    EXPECT_EQ(_paid.at(each)->TransactionId, "");
    EXPECT_TRUE(Credit(each, each));
    // Both transactions have an empty id. The second product must still be credited after the
    // first, while a repeat of either is not.
    EXPECT_FALSE(Credit(each, each));
  }
  // 155 in all, with each receipt counted once. A repeat that was credited would raise it.
  EXPECT_EQ(_backend->GetPlayer().Balance("gems"), 75 + 50 + 30);
  EXPECT_EQ(_backend->Unanswered(), "");
  // The empty id fits both purchases, yet one call consumes only one of them, here the gems.
  _client->Finish("", {});
  EXPECT_EQ(Resync(), Words{Payments::kFormerProduct});
}

TEST_F(SandboxStore, ForgetsWhatIsPaidBackOrNeverPaid) {
  Buy(Outcome::Pending);
  _store->BuyElsewhere(kGems);
  // This also puts the receipt for the gems into _paid, where Credit needs it below.
  EXPECT_EQ(Resync(), (Words{kCoins, kGems}));
  while (!_store->Unconsumed().empty()) _store->Withdraw(_store->Unconsumed().begin()->first);
  EXPECT_EQ(Resync(), Words{});
  // The receipt can still be sent, as _paid keeps it after the withdrawal, but the backend must
  // turn it down.
  EXPECT_FALSE(Credit(kGems, "gems_50"));
  EXPECT_EQ(Buy(Outcome::Buy), Words{kCoins});
}

TEST_F(SandboxStore, HasABackendThatNoticesWhatTheClientMixesUp) {
  Buy(Outcome::Buy);
  const Json intent = RegisterIntent(kCoins);
  EXPECT_TRUE(Credit(kCoins, "coins_100k", intent));
  // Length of the backend's complaints read so far. If the text grows from 40 to 65 characters,
  // mistakeOf returns the last 25, so each check sees only its own complaint.
  std::size_t known = 0;
  const auto mistakeOf = [&](const char* product, const Json& intentId) {
    EXPECT_FALSE(Credit(kCoins, product, intentId));
    const std::string mistakes = _backend->Unanswered();
    return mistakes.substr(std::exchange(known, mistakes.size()));
  };
  // The same receipt with the same name and intent is a mere repeat: no second credit, but no
  // complaint either.
  EXPECT_EQ(mistakeOf("coins_100k", intent), "");
  EXPECT_THAT(mistakeOf("gems_50", intent), HasSubstr("as \"gems_50\""));
  EXPECT_THAT(mistakeOf("coins_100k", RegisterIntent(kGems)), HasSubstr(kGems));
  // The product is right this time, but the intent is a new one and not the one that the receipt
  // was credited with.
  EXPECT_THAT(mistakeOf("coins_100k", RegisterIntent(kCoins)), HasSubstr("the intent of another purchase"));

  _backend->PlayAs("2002");
  _backend.Post("/init");
  EXPECT_THAT(mistakeOf("coins_100k", intent), HasSubstr("2001"));
}

}  // namespace
}  // namespace qs::sandbox
