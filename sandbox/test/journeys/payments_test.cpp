/*
 * Buys coins through the payments service while a simulated store and backend decide how each
 * purchase ends. A purchase registers an intent, is noted in a ledger file, waits for the store's
 * outcome, sends the receipt to "POST /payments", and is consumed in the store once it is
 * credited. The first tests break single steps and check the caller's error, the coins and what is
 * left to resume. The later ones kill the client at a chosen step and start a second run in the
 * same World, which must credit a paid purchase exactly once.
 */
#include "sandbox/backend/payments.h"

#include <filesystem>

#include "api/payments/records.h"
#include "base/text.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using payments::IPaymentsService;
using payments::PaymentResult;
using Outcome = PlayStore::Outcome;

constexpr const char* kProduct = "coins_100k";
constexpr std::int64_t kCoins = 100'000;
// Bought counts from this balance: 2,600,000 coins in the client mean that one product was
// credited.
constexpr std::int64_t kCoinsBefore = 2'500'000;

// Does what the store's model does at the start, and what the shop does at a tap.
class PaymentsJourney : public Journey {
 protected:
  using Journey::Journey;
  using Purchase = Task<std::shared_ptr<const PaymentResult>>;

  IPaymentsService& Service() { return _stage.Get<IPaymentsService>(); }

  // Both calls are awaited in this order before a test buys. A run that follows a killed one also
  // goes through here before it asks whether something must be resumed.
  void OpenStore() {
    StartToLobby();
    Await(Service().InitializeAsync({"general"}, {}));
    Await(Service().ResyncAsync());
  }

  Purchase Buy(const char* productId = kProduct) {
    return Service().PurchaseProductAsync(Service().StoreReader().GetProduct(productId), {});
  }
  // Returns with the purchase still open, so a test can act between the store's question and its
  // answer. The caller then has to Decide; tests that set Preset get their outcome without this
  // step and call Buy directly.
  Purchase BuyUntilTheStoreAsks() {
    auto purchase = Buy();
    _stage.WaitUntil([&] { return !GetStore().Asking().empty(); });
    return purchase;
  }
  // Catches the named type alone, so another exception leaves the helper and fails the test. The
  // text for a success equals none of the expected messages, so a purchase that wrongly succeeds
  // shows up in the comparison.
  template <class Failure>
  std::string FailureOf(const Purchase& purchase) {
    try {
      Await(purchase);
    } catch (const Failure& failure) {
      return failure.Message();
    }
    return "It succeeded";
  }

  std::int64_t Bought() { return ClientCoins() - kCoinsBefore; }

  bool HasLedger() { return std::filesystem::exists(_stage.Platform().Folders->TemporaryCache + "/PaymentsLedger"); }

  // The ledger remembers an attempt to buy until the next purchase of the product.
  void ExpectNothingUnfinished() {
    // The caller has its result before the last steps are over. This gives the client time to drop
    // the ledger and the store time to consume the purchase.
    _stage.Wait(1);
    EXPECT_FALSE(Service().IsResumptionRequired());
    EXPECT_TRUE(GetStore().Unconsumed().empty());
    EXPECT_FALSE(HasLedger());
  }
};

TEST_F(PaymentsJourney, BuysCoins) {
  OpenStore();
  const auto purchase = BuyUntilTheStoreAsks();
  // The store knows the product by an id of its own, not by kProduct.
  EXPECT_EQ(GetStore().Asking(), "com.quellstar.coins.100k");
  GetStore().Decide(Outcome::Buy);
  EXPECT_EQ(Await(purchase)->ProductId, kProduct);
  EXPECT_EQ(Await(purchase)->Awards.size(), 1u);
  EXPECT_EQ(Bought(), kCoins);
  ExpectNothingUnfinished();
}

// However a purchase ends without success, its caller learns why, its intent is handled, and the next one works.
TEST_F(PaymentsJourney, BuysAfterAPurchaseThatFailed) {
  OpenStore();
  const struct {
    Outcome End;
    const char* Message;
    // Counted since the start of the test, not per case: the cancelled purchase makes it 1 and the
    // declined one 2. The successful purchase between them adds none.
    std::size_t RemovedIntents;
  } kCases[] = {{Outcome::Cancel, "The player cancelled", 1}, {Outcome::Fail, "The card was declined", 2}};
  std::int64_t expected = 0;
  for (const auto& each : kCases) {
    const auto failed = BuyUntilTheStoreAsks();
    GetStore().Decide(each.End);
    EXPECT_EQ(FailureOf<payments::AppStoreError>(failed), each.Message);
    EXPECT_EQ(Bought(), expected);
    // The intent is deleted apart from the answer to the caller, so the count is read a little
    // later.
    _stage.Wait(1);
    EXPECT_EQ(CountRequests("DELETE /purchase_intent"), each.RemovedIntents);

    const auto next = BuyUntilTheStoreAsks();
    GetStore().Decide(Outcome::Buy);
    Await(next);
    // EXPECT_EQ evaluates its arguments once, so the sum grows by one product a pass: 100,000,
    // then 200,000.
    EXPECT_EQ(Bought(), expected += kCoins);
    ExpectNothingUnfinished();
  }
}

TEST_F(PaymentsJourney, CreditsAPendingPaymentWhenItArrives) {
  OpenStore();
  const auto purchase = BuyUntilTheStoreAsks();
  GetStore().Decide(Outcome::Pending);
  EXPECT_EQ(FailureOf<payments::PaymentPendingException>(purchase),
            "The payment for com.quellstar.coins.100k is still to come.");
  _stage.Wait(1);
  // A payment that is still to come leaves nothing to resume. That changes when the store reports
  // its arrival, and the coins come with ResumeAsync.
  EXPECT_FALSE(Service().IsResumptionRequired());
  EXPECT_EQ(Bought(), 0);

  GetStore().ReceivePendingPayments();
  _stage.WaitUntil([&] { return Service().IsResumptionRequired(); });
  Await(Service().ResumeAsync());
  EXPECT_EQ(Bought(), kCoins);
  EXPECT_EQ(CountRequests("DELETE /purchase_intent"), 0u);
  ExpectNothingUnfinished();
}

TEST_F(PaymentsJourney, ResumesAPurchaseThatCouldNotBeVerified) {
  OpenStore();
  GetStore().Preset = Outcome::Buy;
  // A refusal in the backend's answer and a plain status 400 must end alike: the caller gets the
  // exception, and the paid purchase stays open for a resumption.
  for (const ScriptedAnswer& each : {Refusal(2002, "refused"), ScriptedAnswer{.Status = 400}}) {
    const std::int64_t before = Bought();
    FailOnce("POST /payments", each);
    EXPECT_THAT(FailureOf<payments::PaymentException>(Buy()),
                testing::StartsWith("BuyProduct failed exception message "));
    EXPECT_TRUE(Service().IsResumptionRequired());
    EXPECT_EQ(Bought(), before);

    // The first resumption is made to fail. It reports purchases that are still pending instead of
    // throwing, and the second one delivers the receipt.
    FailOnce("POST /payments/process_unconsumed");
    EXPECT_TRUE(Await(Service().ResumeAsync())->ArePurchasesPending);
    const auto resumed = Await(Service().ResumeAsync());
    ASSERT_EQ(resumed->DeliveredReceipts.size(), 1u);
    EXPECT_EQ(resumed->DeliveredReceipts[0]->ProductId, kProduct);
    // Measured from the start of the pass, as the coins of the first pass are still there in the
    // second.
    EXPECT_EQ(Bought(), before + kCoins);
    EXPECT_EQ(CountRequests("DELETE /purchase_intent"), 0u);
    ExpectNothingUnfinished();
  }
}

TEST_F(PaymentsJourney, FinishesAPurchaseAfterASoftRestart) {
  OpenStore();
  Spawn(BuyUntilTheStoreAsks());
  // Set before Decide, because the receipt goes out once the store has its outcome.
  FailOnce("POST /payments", {.Fault = Mishap::Stall});
  GetStore().Decide(Outcome::Buy);
  // The restart has to hit a receipt that is already on its way, so the test waits for the request
  // first.
  _stage.WaitUntil([&] { return CountRequests("POST /payments") == 1; });
  SoftRestart();
  EXPECT_EQ(Bought(), 0);
  _stage.WaitUntil([&] { return Bought() > 0; }, 60);  // the receipt is sent again when the first request times out
  // The wait above ends at any gain; this pins it to one product, so sending the receipt twice
  // must not pay twice.
  EXPECT_EQ(Bought(), kCoins);
  ExpectNothingUnfinished();
}

TEST_F(PaymentsJourney, LogsNoSecretsEvenInTheDebugConsole) {
  _stage.Config["debugConsoleEnabled"] = "true";
  OpenStore();
  GetStore().Preset = Outcome::Buy;
  // The refusal keeps the purchase unconsumed in the store, where its signature and token can be
  // read.
  FailOnce("POST /payments", Refusal(2002, "refused"));
  FailureOf<payments::PaymentException>(Buy());
  // Has to be read before ResumeAsync, after which the store holds no unconsumed purchase.
  const Json purchase = GetStore().Unconsumed().begin()->second;
  const std::string id = purchase["orderId"].Or("");
  const std::string secrets[] = {purchase["signature"].Or(""),
                                 Json::Parse(purchase["originalJson"].Or(""))["purchaseToken"].Or(""),
                                 GetPlayer().Get("api_token").Or("")};
  Await(Service().ResumeAsync());
  ExpectNothingUnfinished();

  // Counts the messages that name the order. Without enough of them the search for secrets would
  // prove nothing, as a silent log contains none.
  int lines = 0;
  for (const LogMessage& each : _stage.Platform().Log->Messages()) {
    lines += each.Text.find(id) != std::string::npos;
    for (const std::string& secret : secrets) EXPECT_EQ(each.Text.find(secret), std::string::npos) << each.Text;
  }
  EXPECT_GT(lines, 10);
}

// One run of the client.
class ClientRun final : public PaymentsJourney {
 public:
  explicit ClientRun(const World& world) : PaymentsJourney(world) {}

  // Joins the facts in a fixed order so that the text can be compared with Stop::Left. "paid" is
  // the store's view and "credited" the backend's, so "paid, credited" means that the client has
  // dropped its ledger but the store has not consumed the purchase.
  std::string Progress() {
    std::vector<std::string> steps;
    if (!GetStore().Unconsumed().empty()) steps.push_back("paid");
    if (HasLedger()) steps.push_back("in the ledger");
    if (!GetFeature<Payments>().Credited().empty()) steps.push_back("credited");
    return Join(steps, ", ");
  }

  using PaymentsJourney::_stage;
  using PaymentsJourney::Await;
  using PaymentsJourney::Bought;
  using PaymentsJourney::Buy;
  using PaymentsJourney::BuyUntilTheStoreAsks;
  using PaymentsJourney::CountRequests;
  using PaymentsJourney::ExpectNothingUnfinished;
  using PaymentsJourney::FailOnce;
  using PaymentsJourney::GetBackend;
  using PaymentsJourney::GetStore;
  using PaymentsJourney::KillIn;
  using PaymentsJourney::OpenStore;
  using PaymentsJourney::Service;

 private:
  // testing::Test leaves this pure virtual. The runs are built by hand inside another test, so the
  // body stays empty.
  void TestBody() override {}
};

// A delay that no test waits out.
constexpr double kNever = 1e9;

struct Stop {
  // Becomes part of the test's name, where GoogleTest accepts only letters, digits and
  // underscores.
  const char* Name;
  // Starts the purchase with Spawn and does not await it, since the run is killed while it may
  // still hang.
  std::function<void(ClientRun&)> ReachIt;
  // Must use the words and order of Progress. Its first letter also tells the test whether coins
  // are due.
  const char* Left;  // what is true of the purchase then
};

// Ordered by time.
const Stop kStops[] = {
    {"WhileTheBackendRegistersTheIntent",
     [](ClientRun& run) {
       // Nothing is left at this stop, but the ledger exists at the next one: it is written after
       // the backend has answered the intent.
       run.FailOnce("POST /purchase_intent", {.Fault = Mishap::Stall});
       Spawn(run.Buy());
     },
     ""},
    {"WhileTheStoreAsksForThePayment", [](ClientRun& run) { Spawn(run.BuyUntilTheStoreAsks()); }, "in the ledger"},
    {"BeforeItLearnsOfThePayment",
     [](ClientRun& run) {
       Spawn(run.BuyUntilTheStoreAsks());
       // Cut off before the decision, so the payment is taken but the client does not hear of it.
       run.GetStore().IsCutOff = true;
       run.GetStore().Decide(Outcome::Buy);
     },
     "paid, in the ledger"},
    {"BeforeTheReceiptArrives",
     [](ClientRun& run) {
       Spawn(run.BuyUntilTheStoreAsks());
       run.FailOnce("POST /payments", {.Fault = Mishap::Stall});
       run.GetStore().Decide(Outcome::Buy);
     },
     "paid, in the ledger"},
    {"BeforeTheBackendsAnswerArrives",
     [](ClientRun& run) {
       Spawn(run.BuyUntilTheStoreAsks());
       // Delayed only now, because the requests before the payment still need their answers. The
       // backend credits the receipt at once, while the client keeps its ledger for want of an
       // answer.
       run.GetBackend().DelayAnswers([] { return kNever; });
       run.GetStore().Decide(Outcome::Buy);
     },
     "paid, in the ledger, credited"},
    {"BeforeTheStoreConsumesThePurchase",
     [](ClientRun& run) {
       Spawn(run.BuyUntilTheStoreAsks());
       run.GetStore().Decide(Outcome::Buy);
       // Cutting the store off earlier would hide the payment from the client, as in a stop above;
       // cutting it off later would let the store consume the purchase.
       run._stage.WaitUntil([&] { return run.CountRequests("POST /payments") == 1; });
       run.GetStore().IsCutOff = true;
     },
     "paid, credited"},
    {"AfterThePurchase",
     [](ClientRun& run) {
       Spawn(run.BuyUntilTheStoreAsks());
       run.GetStore().Decide(Outcome::Buy);
     },
     "credited"},
};

class KilledClient : public testing::TestWithParam<Stop> {};

// The inner block destroys the first run before the second is built. What KillIn leaves in the
// world is all that the second run has to go on.
TEST_P(KilledClient, CreditsWhatWasPaidOnce) {
  World world;
  {
    ClientRun run(world);
    run.OpenStore();
    GetParam().ReachIt(run);
    // Lets the purchase get as far as the stop allows before its state is compared.
    run._stage.Wait(2);
    EXPECT_EQ(run.Progress(), GetParam().Left);
    run.KillIn(world);
  }
  ClientRun run(world);
  run.OpenStore();
  if (run.Service().IsResumptionRequired()) run.Await(run.Service().ResumeAsync());
  // True when Left begins with "p" or "c". "paid, in the ledger" and "credited" give 1; "in the
  // ledger" and the empty text contain neither letter, so the search returns npos and the result
  // is 0.
  const int credits = std::string_view(GetParam().Left).find_first_of("pc") == 0 ? 1 : 0;  // paid or credited
  EXPECT_EQ(run.Bought(), credits * kCoins);
  EXPECT_FALSE(run.Service().IsResumptionRequired());
  EXPECT_TRUE(run.GetStore().Unconsumed().empty());

  // One more purchase shows that the remains of the killed one do not block the product. The total
  // is 200,000 coins if the first was paid, otherwise 100,000.
  run.GetStore().Preset = Outcome::Buy;
  run.Await(run.Buy());
  EXPECT_EQ(run.Bought(), (credits + 1) * kCoins);
  run.ExpectNothingUnfinished();
}

INSTANTIATE_TEST_SUITE_P(Purchase, KilledClient, testing::ValuesIn(kStops),
                         [](const auto& each) { return std::string(each.param.Name); });

}  // namespace
}  // namespace qs::sandbox
