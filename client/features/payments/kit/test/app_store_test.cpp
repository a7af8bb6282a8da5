/*
 * Plays short scripts against the app store and checks the exact order of what comes out of it.
 * The player, the platform's store and the backend are all driven by steps such as buy, report and
 * accept, so a script decides which answer comes when, or that none comes. Calls to the two fakes,
 * events of the app store and the ends of its operations go into one list of notes, which the
 * scenarios compare as a whole. A table holds the plain scenarios. The tests after it need a
 * caller of their own, failing listeners, the reported product list or the analytics lines.
 */
#include "client/features/payments/kit/app_store.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <deque>
#include <sstream>

#include "base/completion_source.h"
#include "base/container.h"
#include "base/format.h"
#include "base/promise.h"
#include "client/core/device/kit/engine.h"
#include "client/features/payments/kit/app_store_logger.h"
#include "client/features/payments/testing/scripted_purchasing_client.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using Words = std::vector<std::string>;

// The backend, which answers when the test says so.
class HeldVerifier final : public IAppStoreReceiptVerifier {
 public:
  Task<std::shared_ptr<const AppStoreBaseTransaction>> VerifyTransaction(
      std::shared_ptr<const AppStoreProduct> product, std::shared_ptr<const AppStoreTransaction> transaction) override {
    // An answer with an empty list makes at(0) throw, so the verification fails instead of giving
    // a null transaction.
    co_return (co_await Hold("verify", product, transaction)).at(0);
  }
  Task<BaseTransactions> VerifyResumedTransaction(std::shared_ptr<const AppStoreProduct> product,
                                                  std::shared_ptr<const AppStoreTransaction> transaction) override {
    return Hold("recover", product, transaction);
  }
  bool Claim(const AppStoreTransaction& transaction, bool isExpected) override {
    return isExpected && !transaction.TransactionId.starts_with("old");
  }
  bool IsOfAnotherAccount(const AppStoreTransaction& transaction) override {
    return transaction.TransactionId.starts_with(OthersPrefix);
  }
  void NoteListed(const Words& productIds) override { Listed = productIds; }

  // Takes the oldest open request. The deque must not be empty, so a script may answer only as
  // often as a verify or recover note has appeared.
  CompletionSource<BaseTransactions> TakeRequest() {
    const auto request = Requests.front();
    Requests.pop_front();
    return request;
  }

  std::string OthersPrefix = "b";  // of the transactions of another account
  std::deque<CompletionSource<BaseTransactions>> Requests;
  Event<const std::string&> Called;
  Words Listed;

 private:
  Task<BaseTransactions> Hold(const std::string& call, const std::shared_ptr<const AppStoreProduct>& product,
                              const std::shared_ptr<const AppStoreTransaction>& transaction) {
    // The request is queued and its task taken before Called runs, so a listener finds the request
    // in place, and a change to the queue there cannot alter which task is returned.
    Requests.emplace_back();
    const auto task = Requests.back().GetTask();
    Called(call + " " + transaction->TransactionId + (product ? "" : " without product"));
    return task;
  }
};

// Turns analytics events into lines that a test can compare: AppStore-ResumeSucceed becomes
// ResumeSucceed, followed by the payload as key=value. Exceptions join the same list by their
// message, so their place among the events can be checked.
class RecordingLogger final : public Object, public IAppStoreLogger {
 public:
  void RecordEvent(const std::string& channel, const std::string& name, const Payload& payload) override {
    EXPECT_EQ(channel, "MobilePaymentsChannel");
    EXPECT_TRUE(name.starts_with("AppStore-"));
    std::string line = name.substr(name.find('-') + 1);
    for (const auto& [key, value] : payload) line += " " + key + "=" + value;
    Lines.push_back(line);
  }
  void RecordPaymentException(const std::string& channel, const std::exception_ptr& exception) override {
    EXPECT_EQ(channel, "MobilePaymentsChannel");
    Lines.push_back(MessageOf(exception));
  }
  Words Lines;
};

// Runs a script of words on the real app store, and notes everything that it does, in order.
class AppStoreTest : public testing::Test {
 protected:
  AppStoreTest() {
    for (const char* each : {"coins", "gems"}) _client->Sell(each);
    _container->Instance(_client).As<IPurchasingClient>();
    _container->Instance(_verifier).As<IAppStoreReceiptVerifier>();
    _container->Instance(_logger).As<IAppStoreLogger>();
    _container->Instance(_lifecycle);
    _container->BindFactory<IAppStore>(CreateAppStore);
    _store = _container->Resolve<IAppStore>();

    _client->Called += [this](const std::string& call) { _notes.push_back(call); };
    _verifier->Called += [this](const std::string& call) { _notes.push_back(call); };
    const auto note = [this](Event<const std::string&>& event, const std::string& name) {
      event += [this, name](const std::string& id) { _notes.push_back(name + ": " + id); };
    };
    note(_store->PaymentStarted, "Started");
    note(_store->PaymentComplete, "Complete");
    note(_store->PaymentCancelled, "Cancelled");
    note(_store->PaymentFailed, "Failed");
    note(_store->PaymentPending, "Pending");
    note(_store->PaymentDeferred, "Deferred");
    _store->PaymentRecovered += [this](const Words& ids) { _notes.push_back("Recovered: " + Join(ids, ", ")); };
    // The numbers are the purchases that a resumption began with, those it closed and those left.
    // In KeepsWhatIsNotDelivered t1 is missed, t2 is accepted, and the answer for t3 holds just
    // t4, which is another purchase. The counts are therefore 3 1 2, and both events are raised.
    const auto noteCounts = [this](Event<int, int, int>& event, const std::string& name) {
      event += [this, name](int open, int closed, int left) {
        _notes.push_back(Format("{0}: {1} {2} {3}", name, open, closed, left));
      };
    };
    noteCounts(_store->ResumptionCompleted, "ResumptionCompleted");
    noteCounts(_store->ResumptionFailed, "ResumptionFailed");
    _store->DeferredPurchasesChanged += [this](bool hasSome) {
      // The flag is compared inside the event, so the store must have updated its own state before
      // it raises the event.
      EXPECT_EQ(_store->HasPendingPurchases(), hasSome);
      _notes.push_back(hasSome ? "has purchases to resume" : "has none to resume");
    };
  }

  // Runs after each test of this fixture: no log line may contain the marker text that the fake
  // client puts into its receipts and JSON texts. The analytics lines do contain it, as
  // RecordsEachStep shows.
  ~AppStoreTest() override {
    for (const std::string& each : _log()) EXPECT_THAT(each, Not(HasSubstr(ScriptedPurchasingClient::kSecret)));
  }

  // Notes how an operation ends.
  template <class T>
  Task<> Watch(std::string name, Task<T> operation) {
    // The name and the operation are taken by value, because they have to live in the coroutine
    // while it is suspended, when the caller's temporaries are gone. A failure becomes a note with
    // an exclamation mark, so it can be compared like a result.
    try {
      if constexpr (std::is_void_v<T>) {
        co_await operation;
        _notes.push_back(name + " = done");
      } else {
        _notes.push_back(name + " = " + TextOf(co_await operation));
      }
    } catch (const Exception& failure) {
      _notes.push_back(name + " ! " + failure.Message());
    }
  }
  static std::string TextOf(const std::shared_ptr<const AppStoreBaseTransaction>& bought) {
    return bought->TransactionId;
  }
  static std::string TextOf(const AppStoreProducts& products) {
    Words ids;
    for (const auto& each : products) ids.push_back(each->ProductId);
    return Join(ids, ", ");
  }
  static std::string TextOf(const AppStoreResumeResult& result) {
    Words ids;
    for (const auto& each : result.DeliveredReceipts) ids.push_back(each->TransactionId);
    return Format("[{0}] undelivered {1}{2}", Join(ids, ", "), result.NumberOfClosedUndeliveredReceipts,
                  result.ArePurchasesPending ? " pending" : "");
  }

  // The steps are separated by semicolons. Each is a word, then its arguments.
  Words Run(const std::string& script) {
    // Clearing the notes first makes the result cover this script alone, while the state of the
    // store and the fakes carries over from earlier scripts of the same test.
    _notes.clear();
    std::istringstream lines(script);
    for (std::string line; std::getline(lines, line, ';');) {
      std::istringstream words(line);
      // Arguments that are left out stay empty, so "report gems" reports a purchase without a
      // transaction id. A word that matches no step below does nothing.
      std::string step, first, second;
      words >> step >> first >> second;
      // Spawn does not wait for the operation to end, so the next steps run while a purchase,
      // fetch or resumption is still open.
      if (step == "init") Spawn(Watch("init", _store->Initialise()));
      if (step == "buy") Spawn(Watch("buy " + first, _store->BuyProduct(first)));
      if (step == "request") Spawn(Watch("request " + first, _store->RequestProducts({first})));
      if (step == "resume") Spawn(Watch("resume", _store->Resume()));
      if (step == "resync") Spawn(Watch("resync", _store->Resync()));
      if (step == "return") {
        // A pause event with false marks the return to the app. The store then asks for unfinished
        // purchases, which shows as the check note.
        for (const auto& each : *_lifecycle->OnPause.Snapshot()) each(false);
      }
      // Long enough to end a purchase that is still unanswered after a return, with the error that
      // the store has not answered. In AsksForALostAnswer the purchase was delivered before the
      // wait, so nothing more is noted.
      if (step == "wait") _stage.Wait(15);
      // Brings back purchases that the backend refused during a resumption. In
      // SetsAsideWhatTheBackendWillNeverAccept the refused t1 does not block the purchase of gems,
      // and after this step it can be resumed again.
      if (step == "start") _store->Reconsider();
      if (step == "account") {
        // Ids with t belong to account a and ids with b to account b. After "account b" the
        // foreign prefix is t, so b1, which was left alone until then, is announced and a resume
        // recovers it.
        _verifier->OthersPrefix = first == "a" ? "b" : "t";
        _store->Reconsider();
      }
      // The store.
      if (step == "slow") _client->IsSlow = true;
      // After slow the fake store holds its replies, and each answer step lets one through. In
      // BuysOnceARunningFetchHasEnded the first answer fails the fetch for gems, and the second
      // ends the one for coins, which the buy had to wait to send.
      if (step == "answer") EXPECT_TRUE(_client->Answer());
      if (step == "break") _client->FailNext(first, ErrorType::ActionFailed);
      if (step == "report") _client->ReportPurchase(first, second);
      // Keeps the purchase back until the store is asked for unfinished ones: in
      // AsksForALostAnswer verify t1 follows the check note of the return step.
      if (step == "late") _client->ReportPurchaseLater(first, second);
      // The app store learns of this with the next list, so a forgotten purchase still counts
      // until a step such as resync or return.
      if (step == "forget") _client->Forget(first);
      if (step == "pending") _client->ReportPurchase(first, second, AppStoreTransactionStatus::Pending);
      if (step == "cancel") _client->ReportFailure(ErrorType::UserCancelled);
      if (step == "fail") _client->ReportFailure(ErrorType::ActionFailed);
      // The backend.
      if (step == "accept") {
        BaseTransactions accepted;
        // One request is answered with up to two transactions. Their product ids differ from those
        // on sale, so "Complete: product of t1" shows that the event carries the id from the
        // backend's answer and not the one that was asked for.
        for (const std::string& each : {first, second}) {
          if (each.empty()) continue;
          const auto transaction = std::make_shared<AppStoreBaseTransaction>();
          transaction->TransactionId = each;
          transaction->ProductId = "product of " + each;
          accepted.push_back(transaction);
        }
        _verifier->TakeRequest().TrySetResult(accepted);
      }
      if (step == "reject") {
        // A rejection during a purchase leaves it deferred and open to a resume. A rejection
        // during a resumption sets the purchase aside until Reconsider is called.
        _verifier->TakeRequest().TrySetException(
            std::make_exception_ptr(AppStoreReceiptVerificationException("rejected", 2002)));
      }
      // A failure of another type does not decide the purchase: after miss, the next resume asks
      // for t1 again without a start step.
      if (step == "miss") _verifier->TakeRequest().TrySetException(std::make_exception_ptr(Exception("offline")));
      // Drops the request without an answer. The buyer then stays without a result, but a resume
      // can still ask for the purchase afresh, as RecoversWhenTheBackendNeverAnswers shows.
      if (step == "lose") _verifier->TakeRequest();
    }
    return _notes;
  }

  const LogLines _log;
  Stage _stage;
  const std::shared_ptr<ScriptedPurchasingClient> _client = Make<ScriptedPurchasingClient>();
  const std::shared_ptr<HeldVerifier> _verifier = std::make_shared<HeldVerifier>();
  const std::shared_ptr<RecordingLogger> _logger = Make<RecordingLogger>();
  const std::shared_ptr<kit::IEngineLifecycle> _lifecycle = std::make_shared<kit::IEngineLifecycle>();
  const std::shared_ptr<Container> _container = Make<Container>();
  std::shared_ptr<IAppStore> _store;
  Words _notes;
};

struct Case {
  const char* Name;
  const char* Before;
  const char* Script;
  Words Notes;
};

class AppStoreCases : public AppStoreTest, public testing::WithParamInterface<Case> {};

TEST_P(AppStoreCases, Does) {
  // These notes are dropped by the second Run; the script just brings the store into the state
  // that the case begins with. An empty one leaves the store uninitialised, as in
  // StartsWithTheFirstPurchase, where buying coins causes the init itself.
  Run(GetParam().Before);
  EXPECT_EQ(Run(GetParam().Script), GetParam().Notes);
}

// The order within a row matters. In BuysAProduct the product is fetched before the purchase, t1
// is finished once the backend has accepted it, and the buyer has the result before Complete is
// raised. In FinishesAgainWhatTheStoreStillLists the first finish fails although t1 is credited,
// so each further report of t1 leads to another finish and not to a second verify.
const Case kCases[] = {
    {"BuysAProduct",
     "init",
     "buy coins;report coins t1;accept t1",
     {"fetch coins", "Started: coins", "purchase coins", "verify t1", "finish t1", "buy coins = t1",
      "Complete: product of t1"}},
    {"StartsWithTheFirstPurchase",
     "",
     "buy coins;request gems;report coins t1",
     {"init", "fetch coins", "Started: coins", "purchase coins",
      "request gems ! Trying to request products while in state Purchasing. This is not supposed to happen.",
      "verify t1"}},
    {"TellsTheCallerFirstOfACancellation",
     "init;buy coins",
     "cancel;buy gems",
     {"buy coins ! The store failed", "resync", "Cancelled: coins", "fetch gems", "Started: gems", "purchase gems"}},
    {"FailsAPendingPayment",
     "init;buy coins",
     "pending coins t1;buy gems;report coins t1",
     {"buy coins ! The payment for coins is still to come.", "resync", "Pending: coins", "fetch gems", "resync",
      "buy gems ! Cannot transition to Purchasing state from: Pending", "has purchases to resume", "Deferred: coins"}},
    {"DefersWhatTheBackendRejects",
     "init;buy coins;report coins t1",
     "reject;buy gems;resume;accept t1;buy gems",
     {"has purchases to resume", "Deferred: coins", "buy coins ! rejected", "resync", "fetch gems", "resync",
      "buy gems ! Cannot transition to Purchasing state from: Deferred", "has none to resume", "recover t1",
      "finish t1", "ResumptionCompleted: 1 1 0", "resume = [t1] undelivered 0", "Recovered: product of t1",
      "fetch gems", "Started: gems", "purchase gems"}},
    {"KeepsWaitingWhenAnotherPurchaseIsReported",
     "init;request gems;buy coins",
     "report gems t1;pending gems t2;report coins t3;accept t3",
     {"Deferred: gems", "Pending: gems", "verify t3", "finish t3", "has purchases to resume", "buy coins = t3",
      "Complete: product of t3"}},
    {"IgnoresFurtherReportsWhileItDelivers",
     "init;buy coins;report coins t1",
     "report coins t1;cancel;accept t1",
     {"finish t1", "buy coins = t1", "Complete: product of t1"}},
    {"DefersAnotherPurchaseOfWhatItDelivers",
     "init;buy coins;report coins t1",
     "report coins t2;accept t1",
     {"Deferred: coins", "finish t1", "has purchases to resume", "buy coins = t1", "Complete: product of t1"}},
    {"TellsPurchasesWithoutIdApart",
     "init;request gems;buy coins",
     "report gems;report coins;report coins",
     {"Deferred: gems", "verify "}},
    {"IgnoresReportsUntilTheStoreHasFinished",
     "init;buy coins;slow;report coins t1;accept t1",
     "report coins t1;answer;report coins t2",
     {"has purchases to resume", "Deferred: coins"}},
    {"DefersAPurchaseThatNobodyWaitsFor",
     "init",
     "report coins t1;report coins t1;resume;accept t1",
     {"has purchases to resume", "Deferred: coins", "fetch coins", "has none to resume", "recover t1", "finish t1",
      "ResumptionCompleted: 1 1 0", "resume = [t1] undelivered 0", "Recovered: product of t1"}},
    {"StaysDeferredWhenAFetchFails",
     "init;report coins t1",
     "break fetch;request gems;resume",
     {"fetch gems", "request gems ! The store failed", "has none to resume", "recover t1"}},
    {"BuysOnceARunningFetchHasEnded",
     "init;slow;break fetch",
     "request gems;buy coins;answer;answer",
     {"fetch gems", "request gems ! The store failed", "fetch coins", "Started: coins", "purchase coins"}},
    {"ResumesOnceARunningFetchHasEnded",
     "init;report coins t1;slow",
     "request gems;resume;answer",
     {"fetch gems", "request gems = gems", "has none to resume", "recover t1"}},
    {"LeavesAPurchaseToTheAccountThatPaid",
     "init;request coins;report coins b1",
     "report coins b1;buy gems;cancel;account b;resume;accept b1",
     {"fetch gems", "Started: gems", "purchase gems", "buy gems ! The store failed", "resync", "Cancelled: gems",
      "has purchases to resume", "has none to resume", "recover b1", "finish b1", "ResumptionCompleted: 1 1 0",
      "resume = [b1] undelivered 0", "Recovered: product of b1"}},
    {"DefersWhenTheFetchHasEnded",
     "init;request coins;slow",
     "request gems;report coins t1;answer",
     {"fetch gems", "Deferred: coins", "has purchases to resume", "request gems = gems"}},
    {"DefersWhenTheStartHasEnded",
     "slow;init",
     "report coins t1;answer",
     {"Deferred: coins", "fetch coins", "has purchases to resume", "init = done"}},
    {"ResumesSeveralWithOneAnswer",
     "init;report coins t1;report gems t2",
     "break finish;resume;accept t2 t1",
     {"has none to resume", "recover t1", "finish t1", "finish t2", "ResumptionCompleted: 2 2 0",
      "resume = [t1, t2] undelivered 0", "Recovered: product of t1, product of t2"}},
    {"KeepsWhatIsNotDelivered",
     "init;report coins t1;report gems t2;report coins t3",
     "resume;miss;accept t2;accept t4;resume;accept t1",
     {"has none to resume", "recover t1", "recover t2", "recover t3", "finish t2", "ResumptionCompleted: 3 1 2",
      "ResumptionFailed: 3 1 2", "has purchases to resume", "resume = [t2] undelivered 2 pending",
      "Recovered: product of t2", "has none to resume", "recover t1", "recover t3"}},
    {"SetsAsideWhatTheBackendWillNeverAccept",
     "init;report coins t1;resume;reject",
     "buy gems;report gems t2;accept t2;start;resume",
     {"fetch gems", "Started: gems", "purchase gems", "verify t2", "finish t2", "buy gems = t2",
      "Complete: product of t2", "has purchases to resume", "has none to resume", "recover t1"}},
    {"FinishesAgainWhatTheStoreStillLists",
     "init;buy coins;break finish;report coins t1;accept t1",
     "resync;resync;buy coins;report coins t1",
     {"resync", "finish t1", "resync = done", "resync", "resync = done", "fetch coins", "Started: coins",
      "purchase coins", "finish t1"}},
    {"ForgetsWhatTheStoreNoLongerLists",
     "init;report coins t1;pending gems t2",
     "forget t1;resync;buy gems;forget t2;return;buy gems",
     {"resync", "has none to resume", "resync = done", "fetch gems", "resync",
      "buy gems ! Cannot transition to Purchasing state from: Pending", "check", "fetch gems", "Started: gems",
      "purchase gems"}},
    {"KeepsWhatItHasIfTheListFails",
     "init;report coins t1",
     "forget t1;break resync;resync",
     {"resync", "resync ! The store failed"}},
    {"KnowsWhatItIsResuming",
     "init;report coins t1",
     "resume;resync;accept t1",
     {"has none to resume", "recover t1", "resync", "resync = done", "finish t1", "ResumptionCompleted: 1 1 0",
      "resume = [t1] undelivered 0", "Recovered: product of t1"}},
    {"FetchesProductsAfterAResume",
     "init;report coins t1;resume",
     "request gems;accept t1",
     {"finish t1", "ResumptionCompleted: 1 1 0", "resume = [t1] undelivered 0", "Recovered: product of t1",
      "fetch gems", "request gems = gems"}},
    {"RefusesOtherWorkDuringAPurchase",
     "init;buy coins",
     "request gems;buy gems;resume;return",
     {"request gems ! Trying to request products while in state Purchasing. This is not supposed to happen.", "resync",
      "buy gems ! Cannot transition to Purchasing state from: Purchasing",
      "resume ! Cannot transition to Resume state from: Purchasing", "check"}},
    {"EndsAPurchaseThatTheStoreDoesNotAnswer",
     "init;buy coins",
     "return;wait;report coins t1",
     {"check", "buy coins ! The store has not answered.", "resync", "Cancelled: coins", "has purchases to resume",
      "Deferred: coins"}},
    {"AsksForALostAnswer",
     "init;buy coins;late coins t1",
     "return;accept t1;wait",
     {"check", "verify t1", "finish t1", "buy coins = t1", "Complete: product of t1"}},
    {"AsksForUnfinishedPurchasesOnReturn", "init", "return", {"check"}},
    {"StartsAgainAfterAFailedStart",
     "slow;break init",
     "request coins;request gems;answer;request coins;answer;answer",
     {"init", "request coins ! The store failed", "request gems ! The store failed", "init", "fetch coins",
      "request coins = coins"}},
    {"FailsWhatWaitedForAFailedFetch",
     "init;slow;break fetch",
     "request coins;request gems;answer;request gems;answer",
     {"fetch coins", "request coins ! The store failed", "request gems ! The store failed", "fetch gems",
      "request gems = gems"}},
    {"ReportsAFailedResync",
     "init;break resync",
     "resync;resync",
     {"resync", "resync ! The store failed", "resync", "resync = done"}},
    {"RecoversWhenTheBackendNeverAnswers",
     "init;buy coins;report coins t1",
     "lose;resume;lose;resume;accept t1;buy gems",
     {"has none to resume", "recover t1", "has none to resume", "recover t1", "finish t1", "ResumptionCompleted: 1 1 0",
      "resume = [t1] undelivered 0", "Recovered: product of t1", "fetch gems", "Started: gems", "purchase gems"}},
};

// The prefix is empty and the last argument gives the case's name, so a case runs as
// AppStoreCases.Does/BuysAProduct. GoogleTest needs these names to be unique and made of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(, AppStoreCases, testing::ValuesIn(kCases), [](const auto& info) { return info.param.Name; });

TEST_F(AppStoreTest, LetsAFailedCallerTryAgainAtOnce) {
  // A coroutine cannot co_await inside a catch handler, so the failure is kept in a flag and the
  // second purchase starts after the handler.
  const auto insist = [](IAppStore& store) -> Task<std::shared_ptr<const AppStoreBaseTransaction>> {
    bool isRejected = false;
    try {
      co_return co_await store.BuyProduct("coins");
    } catch (const AppStoreError&) {
      isRejected = true;
    }
    co_return isRejected ? co_await store.BuyProduct("gems") : nullptr;
  };
  Run("init");
  Spawn(Watch("insist", insist(*_store)));
  // The cancellation resumes the caller before PaymentCancelled is raised, so the purchase of gems
  // gets ahead of resync and "Cancelled: coins". The event must still name coins although gems is
  // now being bought, and the answer for gems must reach the second BuyProduct call.
  EXPECT_THAT(Run("cancel;report gems t1;accept t1"),
              ElementsAre("fetch gems", "Started: gems", "purchase gems", "resync", "Cancelled: coins", "verify t1",
                          "finish t1", "insist = t1", "Complete: product of t1"));
}

// The store may list its purchases while the player decides.
TEST_F(AppStoreTest, CountsWhatThePlayerIsBuyingAsListed) {
  // The purchase is unanswered when the return step asks for the list, so coins must count as
  // listed although the fake has not reported it. The cancellation below ends the purchase, and
  // the next list is empty.
  Run("init;buy coins;return");
  EXPECT_THAT(_verifier->Listed, ElementsAre("coins"));
  Run("cancel");
  EXPECT_THAT(_verifier->Listed, testing::IsEmpty());
}

TEST_F(AppStoreTest, FinishesAPurchaseWhoseListenersFail) {
  Words failures;
  const Callback<std::exception_ptr> note([&](const std::exception_ptr& each) { failures.push_back(MessageOf(each)); });
  // The event belongs to the class and outlives the test, while the callback refers to the local
  // failures. It is kept in a variable so that the last line can remove the same callback.
  BasePromise::OnCallbackException += note;
  const auto fail = [](const auto&...) { throw Exception("listener"); };
  _store->PaymentStarted += fail;
  _store->DeferredPurchasesChanged += fail;
  _store->PaymentRecovered += fail;
  Run("init;buy coins;report coins t1;reject;resume;accept t1");
  EXPECT_THAT(Run("buy coins"), ElementsAre("fetch coins", "Started: coins", "purchase coins"));
  // Five throws: PaymentStarted for each of the two buys, DeferredPurchasesChanged after reject
  // and again at resume, and PaymentRecovered after accept. None of them keeps the store from
  // carrying on.
  EXPECT_EQ(failures, Words(5, "listener"));
  BasePromise::OnCallbackException -= note;
}

TEST_F(AppStoreTest, RecordsEachStep) {
  Run("init;buy coins;report coins t1;accept t1;report gems t2;resume;accept t2;request gems;break fetch;request gems;"
      "buy coins;fail");
  const std::string secret = ScriptedPurchasingClient::kSecret;
  EXPECT_EQ(_logger->Lines.at(0), "TryUpdateState fromState=Unknown toState=Initializing");
  // The state changes are checked by the first line alone and then removed, so the list below
  // holds just the other events and the exceptions.
  std::erase_if(_logger->Lines, [](const std::string& each) { return each.starts_with("TryUpdateState"); });
  // The line of t1 has the fields of its product, because the buy fetched coins. Gems had not been
  // fetched when t2 was reported, so that line has no productId. A failure gives two lines: the
  // event with the store's JSON as reason, then the message of the exception.
  EXPECT_THAT(
      _logger->Lines,
      ElementsAre("OnInitialized", "BuyProductFetchAdditionalProductsSucceed", "BuyProductInitiatePurchase",
                  "ProcessPurchase productId=coins productJson= transactionId=t1 receipt=receipt " + secret +
                      " of t1 transactionJson=json " + secret + " of t1",
                  "BuyProductSucceed productId=product of t1",
                  "ProcessPurchase transactionId=t2 receipt=receipt " + secret + " of t2 transactionJson=json " +
                      secret + " of t2",
                  "DeferredPaymentVerified pendingItemsExist=False", "ResumeSucceed", "FetchAdditionalProductsSucceed",
                  "RequestProductsSucceed", "FetchAdditionalProductsFailed reason=json " + secret, "The store failed",
                  "BuyProductFetchAdditionalProductsSucceed", "BuyProductInitiatePurchase",
                  "OnPurchaseFailed reason=json " + secret, "The store failed"));
}

}  // namespace
}  // namespace qs::payments
