/*
 * Runs short scripts against a fake store and a fake backend, and compares the receipts that the
 * backend accepted with those expected. Run turns each step into a call on the store, the clock,
 * the app's lifecycle or the backend's answers, and NoteCredits turns the recorded requests into
 * short texts. A credit is judged by the account and the answer in force when it is noted, so
 * requests are collected before either changes. The table of scripts feeds one parameterized test,
 * and the tests after it look at single cases more closely.
 */
#include <sstream>

#include "base/json.h"
#include "client/core/wiring/composition.h"
#include "client/features/payments/paid_purchase_message.h"
#include "client/features/payments/service/test/payments_fixture.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/test_clock.h"

namespace qs::payments {
namespace {

// Runs a script of what the player does, what the store reports, and how the backend is. The coins and the pack have
// the same price, and so the same id in the store. The intents are i1, i2... in the order of the purchases.
class StoreReportsTest : public PaymentsFixture {
 protected:
  StoreReportsTest() {
    _api->Answers["catalogs"] = R"({"catalogs": [{"catalog_id": "c1", "type": "general", "products": [
        {"product_id": "coins", "store_product_id": "store.coins"},
        {"product_id": "pack", "store_product_id": "store.coins"},
        {"product_id": "gems", "store_product_id": "store.gems"}]}]})";
    SignIn("ada");
    LoadCatalogs();
  }

  // Requests so far belong to the former account and are noted before the id changes. The id is
  // set before UserChanged, so that listeners find the new one.
  void SignIn(const std::string& id) {
    NoteCredits();
    _user->GameId = id;
    _user->UserChanged();
  }

  // The steps are separated by semicolons. Each is a word, then its arguments.
  void Run(const std::string& script) {
    // Missing arguments stay empty: "paid coins" reports a payment without a transaction id, and
    // "forgets" passes an empty id. A word that matches no step is skipped.
    std::istringstream lines(script);
    for (std::string line; std::getline(lines, line, ';');) {
      std::istringstream words(line);
      std::string step, first, second;
      words >> step >> first >> second;
      if (step == "sign-in") SignIn(first);
      if (step == "buy") {
        // The answer with the next intent id has to be in place before Buy asks for it. The
        // purchase is left running, as later steps of the script decide how it ends, and it
        // replaces the one before.
        _api->Answers["intent"] = R"({"intent_id": "i)" + std::to_string(++_purchases) + "\"}";
        _purchase.emplace(Buy(first));
        _purchase->Ignore();
      }
      if (step == "resume") Service().ResumeAsync().Ignore();
      // Calls the pause handlers with false, as when the app comes back to the foreground.
      if (step == "return") {
        for (const auto& each : *Get<kit::IEngineLifecycle>().OnPause.Snapshot()) each(false);
      }
      if (step == "wait") _stage.Wait(15);
      if (step == "later") _stage.Clock().Advance(TimeSpan::FromHours(1));
      // The store.
      if (step == "paid") _client->ReportPurchase("store." + first, second);
      if (step == "pending") _client->ReportPurchase("store." + first, second, AppStoreTransactionStatus::Pending);
      if (step == "failed") _client->ReportFailure(ErrorType::ActionFailed);
      if (step == "cancelled") _client->ReportFailure(ErrorType::UserCancelled);
      if (step == "owned") _client->ReportFailure(ErrorType::ItemAlreadyOwned);
      // Unlike "failed", which gives just an error type, this names the product, so a refusal of
      // coins can be told from one of the gems being bought.
      if (step == "declined") Decline("store." + first);
      if (step == "forgets") _client->Forget(first);
      // The next attempt to finish a payment fails, so the store may report the same transaction
      // again during a later purchase.
      if (step == "unfinished") _client->FailNext("finish", ErrorType::ActionFailed);
      // The backend.
      if (step == "backend") {
        // Noted first, because NoteCredits goes by the current answer to "pay" and would judge
        // older requests by the new one.
        NoteCredits();
        _api->Answers["pay"] = first == "answers" ? R"({"payment": {}})" : first;
        // Any word but "answers", such as "offline", becomes the answer itself and is not JSON.
        // The casts to void give both branches one type, since erase and the assignment return
        // different ones.
        first == "answers" ? void(_api->Answers.erase("resume")) : void(_api->Answers["resume"] = first);
      }
    }
    NoteCredits();
  }

  void Decline(const std::string& storeProductId) {
    const auto transaction = std::make_shared<AppStoreTransaction>();
    transaction->ProductId = storeProductId;
    _client->OnPurchaseComplete(nullptr, transaction,
                                std::make_shared<AppStoreError>("Declined", ErrorType::ActionFailed, "{}"));
  }

  // Each receipt that the backend has accepted: "ada coins i1 t1".
  void NoteCredits() {
    // Taking the requests also discards the refused ones, so they do not turn into credits once
    // the backend answers again.
    for (const std::string& each : _api->TakeRequests()) {
      const bool hasReceipt = each.starts_with("pay ") || each.starts_with("resume ");
      // An answer that is no JSON object means a refusal. The answer to "pay" stands for both
      // kinds of request, as the backend step changes the two together.
      if (!hasReceipt || !_api->Answers["pay"].starts_with('{')) continue;
      const Json request = Json::Parse(each.substr(each.find('{')));
      // An absent intent is written as a dash, and an absent transaction id leaves a trailing
      // space, as in "ada coins i1 ".
      _credits.push_back(_user->GameId + ' ' + request["product_id"].Or("none") + ' ' + request["intent_id"].Or("-") +
                         ' ' + request["transaction_id"].Or(""));
    }
  }

  // Tells an open purchase apart instead of asking for its outcome. The script must have had a
  // "buy" step, or there is no purchase to read.
  std::string FailureOfPurchase() { return _purchase->IsDone() ? FailureOf(*_purchase) : "not done"; }

  std::optional<Purchase> _purchase;
  // Counts on across calls of Run, so it is also the number of the latest intent.
  int _purchases = 0;
  Words _credits;
};

// Name becomes part of the test's name, so it has to be unique and made of letters, digits or
// underscores. Credits are listed in the order of acceptance.
struct Reports {
  const char* Name;
  const char* Script;
  Words Credits;
};

class StoreReports : public StoreReportsTest, public testing::WithParamInterface<Reports> {};

// The backend is told once of each payment, with the right product, by the account that has paid. Then the player can
// buy again.
TEST_P(StoreReports, AreCreditedAsWhatWasPaid) {
  Run(GetParam().Script);
  EXPECT_EQ(_credits, GetParam().Credits);
  _credits.clear();
  // A script may end with the backend offline, as OfARefund does, so it is switched on first. The
  // id "last" occurs in no script and cannot pass for an earlier payment.
  Run("backend answers;buy gems;paid gems last");
  EXPECT_EQ(FailureOfPurchase(), "none");
  // After ThatComeTwice, which buys twice, this is "ada gems i3 last".
  EXPECT_EQ(_credits, Words({_user->GameId + " gems i" + std::to_string(_purchases) + " last"}));
  _credits.clear();
  // Coming back once more must not send anything a second time.
  Run("return;wait");
  EXPECT_EQ(_credits, Words());
  EXPECT_FALSE(Service().IsResumptionRequired());
}

// A credit such as "ada store.coins - t1" is a payment that could not be matched to a purchase: it
// has the store's id and no intent. Time matters after a cancellation: paid at once, t1 is still
// the pack of i1, but an hour later it counts as another device's. After a failure, the same
// account's purchase is still matched an hour later.
const Reports kReports[] = {
    // While another product is being paid for.
    {"OfAnUnknownProduct",
     "buy gems;paid redeemed t1;paid gems t2;resume",
     {"ada gems i1 t2", "ada store.redeemed - t1"}},
    {"OfAKnownProduct", "buy gems;paid coins t1;paid gems t2;resume", {"ada gems i1 t2", "ada store.coins - t1"}},
    {"OfAPendingUnknownProduct", "buy gems;pending redeemed;paid gems t2;forgets;return", {"ada gems i1 t2"}},
    {"OfAFailureOfAnotherProduct", "buy gems;declined coins;paid gems t1", {"ada gems i1 t1"}},
    {"OfAnUnknownProductThatIsRefused",
     "buy gems;paid redeemed t1;backend offline;paid gems t2;backend answers;resume",
     {"ada store.redeemed - t1", "ada gems i1 t2"}},
    // Of an earlier purchase of the same product.
    {"ThatComeTwice",
     "buy coins;paid coins t1;paid coins t1;return;buy coins;paid coins t1;paid coins t2",
     {"ada coins i1 t1", "ada coins i2 t2"}},
    {"OfWhatTheStoreCouldNotFinish",
     "unfinished;buy coins;paid coins t1;buy pack;paid coins t1;return;paid coins t2",
     {"ada coins i1 t1", "ada pack i2 t2"}},
    {"OfWhatIsOwnedAlready", "buy pack;failed;buy coins;owned;paid coins t1;resume", {"ada pack i1 t1"}},
    // In cash.
    {"OfAPaymentInCash", "buy pack;pending coins;paid coins t1;resume", {"ada pack i1 t1"}},
    {"OfAPaymentInCashWithAnId", "buy pack;pending coins t1;return;paid coins t1;resume", {"ada pack i1 t1"}},
    {"OfAPaymentInCashAfterOneThatLapsed",
     "buy coins;pending coins;forgets;return;buy pack;pending coins;paid coins t1;resume",
     {"ada pack i2 t1"}},
    {"OfAPaymentThatLapsed", "buy coins;pending coins;forgets;return", {}},
    {"OfAPaymentThatWasDeclined", "buy coins;pending coins;forgets;declined coins", {}},
    {"OfAnotherAccountsPaymentInCash",
     "buy coins;pending coins;sign-in ben;buy gems;paid gems t1;paid coins t2;sign-in ada;resume",
     {"ben gems i2 t1", "ada coins i1 t2"}},
    {"OfAPaymentInCashThatAnotherAccountNeverMade",
     "buy coins;pending coins;forgets;sign-in ben;return;buy pack;pending coins;paid coins t1;resume",
     {"ben pack i2 t1"}},
    // Corrected.
    {"OfAFailureThatWasNone", "buy pack;failed;paid coins t1;resume", {"ada pack i1 t1"}},
    {"OfAFailureThatWasNoneLater", "buy pack;failed;return;wait;paid coins t1;resume", {"ada pack i1 t1"}},
    {"OfAFailureThatWasNoneForAnotherAccount",
     "buy pack;failed;sign-in ben;paid coins t1;sign-in ada;resume",
     {"ada pack i1 t1"}},
    {"OfAFailureThatWasNoneForTheAccountThatTriedLast",
     "buy pack;failed;sign-in ben;buy coins;return;wait;sign-in ada;paid coins t1;sign-in ben;resume",
     {"ben coins i2 t1"}},
    {"OfAFailureThatWasNoneTheNextDay", "buy pack;failed;later;paid coins t1;resume", {"ada pack i1 t1"}},
    {"OfACancellationThatWasNone", "buy pack;cancelled;paid coins t1;resume", {"ada pack i1 t1"}},
    {"ThatComeAfterThePlayerHasGivenUp", "buy pack;return;wait;later;paid coins t1;resume", {"ada pack i1 t1"}},
    // Of another device.
    {"OfAnotherDeviceAfterACancellation", "buy pack;cancelled;later;paid coins t1;resume", {"ada store.coins - t1"}},
    {"OfAnotherDeviceAfterAnotherAccountsFailure",
     "buy pack;failed;sign-in ben;later;paid coins t1;resume",
     {"ben store.coins - t1"}},
    {"OfARefund", "backend offline;buy coins;paid coins t1;forgets t1;return", {}},
    // Without an id.
    {"WithoutAnId",
     "backend offline;buy coins;paid coins;paid gems;backend answers;resume",
     {"ada coins i1 ", "ada store.gems - "}},
    {"WithoutAnIdOfTwoAccounts",
     "backend offline;paid gems;resume;sign-in ben;backend answers;paid coins;resume;return;sign-in ada;resume",
     {"ben store.coins - ", "ada store.gems - "}},
    {"WithoutAnIdAfterAnotherAccountsWasWithdrawn",
     "backend offline;paid gems;resume;forgets;return;sign-in ben;backend answers;paid gems;resume",
     {"ben store.gems - "}},
    // Of what was paid while the backend could not be reached, or refused it.
    {"ThatTheBackendMissed",
     "backend offline;buy pack;paid coins t1;sign-in ben;sign-in ada;backend answers;resume",
     {"ada pack i1 t1"}},
};

// The empty prefix keeps the names short, as in StoreReports.AreCreditedAsWhatWasPaid/OfARefund.
INSTANTIATE_TEST_SUITE_P(, StoreReports, testing::ValuesIn(kReports), [](const auto& info) { return info.param.Name; });

TEST_F(StoreReportsTest, DoNotEndThePurchaseOfAnotherProduct) {
  Run("buy gems;paid redeemed t1;pending redeemed;declined coins;return");
  EXPECT_EQ(FailureOfPurchase(), "not done");
}

TEST_F(StoreReportsTest, TellThePriceOfEachPurchaseOnce) {
  int told = 0;
  Get<network::IDataRouterService>().Subscribe<const PaidPurchaseMessage>([&](const auto&) { ++told; });
  // The first t1 could not be finished, so it comes again during the second purchase. It must
  // neither complete that purchase nor announce its price again.
  Run("unfinished;buy coins;paid coins t1;buy coins;paid coins t1");
  EXPECT_EQ(FailureOfPurchase(), "not done");
  EXPECT_EQ(told, 1);
}

TEST_F(StoreReportsTest, KeepTheProductIfTheDiskIsFull) {
  // The store's id fits both the coins and the pack, so the right credit shows that the product is
  // still known although the ledger cannot be written.
  _stage.Platform().Files->Fail(ScriptedFiles::Action::Write, "PaymentsLedger", 100);
  Run("backend offline;buy pack;paid coins t1;backend answers;resume");
  EXPECT_EQ(_credits, Words({"ada pack i1 t1"}));
}

// The shop opens meanwhile, and the receipt is sent again after each start.
TEST_F(StoreReportsTest, DoNotCloseTheShopIfTheBackendRefusesThemForGood) {
  _api->RefusedForGood = "t1";
  Run("buy coins;paid coins t1");
  for (int starts = 0; starts < 2; ++starts) {
    EXPECT_TRUE(Service().IsResumptionRequired());
    Run("resume");
    EXPECT_FALSE(Service().IsResumptionRequired());
    // NoteCredits does not look at RefusedForGood, so the resumed t1 could count as a credit.
    // Clearing leaves the gems alone to be counted below.
    _credits.clear();
    // The round's number is the transaction id, "0" and then "1", so the second payment is not
    // taken for a repetition of the first.
    Run("return;buy gems;paid gems " + std::to_string(starts));
    EXPECT_EQ(FailureOfPurchase(), "none");
    EXPECT_EQ(_credits.size(), 1u);
    // Stands for a restart of the app: the catalogs have to be loaded again before the next
    // purchase, and the next round expects t1 to require resumption once more.
    Composition::Reset(_stage.Container());
    LoadCatalogs();
  }
  // The refused payment is still in the ledger after both restarts.
  EXPECT_TRUE(Get<ILedger>().Read("t1"));
}

}  // namespace
}  // namespace qs::payments
