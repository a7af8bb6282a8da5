/*
 * Runs the same tests against the Google Play and Amazon clients, with a fake in place of the Java
 * layer. A Store value supplies what differs between them: class and method names, and sample
 * answers. Requests go to the fake Java class, Answer calls back from a Java thread, and draining
 * the main thread delivers the outcome to _notes. The fixture also checks after each test that no
 * secret reached the log. A separate test covers platforms where no store class exists.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/format.h"
#include "base/main_thread.h"
#include "client/features/payments/bridges/purchasing_client_factory.h"
#include "client/features/payments/kit/purchasing_client.h"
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

struct Store {
  device::Platform Platform;
  const char* JavaClass;
  const char* Callback;
  // The methods of the callback, in the order of IAppStoreNativeCallbacks.
  const char* Init;
  const char* Fetch;
  const char* Purchase;
  const char* Finish;
  const char* Resync;
  // The purchase as the fake Java bridge records it. Google Play also needs the activity, Amazon
  // just the product id.
  const char* PurchaseCall;
  const char* Products;
  const char* Payment;
};

// The price comes as a whole number of millionths, so 1990000 is 1.99. The secret marks the
// signature and the purchase token, which sits in JSON nested inside a string.
const Store kGooglePlay = {
    .Platform = device::Platform::Android,
    .JavaClass = "com.orvane.android.purchasing.Purchasing",
    .Callback = "com.orvane.android.purchasing.PurchasingCallback",
    .Init = "initComplete",
    .Fetch = "fetchComplete",
    .Purchase = "purchaseComplete",
    .Finish = "finishComplete",
    .Resync = "resyncComplete",
    .PurchaseCall = "purchase(android.app.Activity, \"coins\")",
    .Products = R"([{"productId": "coins", "priceAmountMicros": 1990000, "formattedPrice": "$1.99",
                     "priceCurrencyCode": "USD", "description": "", "originalJson": "{}"}])",
    .Payment = R"({"orderId": "t1", "productIds": ["coins"], "purchaseState": 1, "signature": "TOP-SECRET",
                   "originalJson": "{\"purchaseToken\": \"TOP-SECRET\"}"})",
};
// The products are keyed by sku and share one currency code. The price exists only as text, so
// 1.99 has to be parsed out of "$1.99". Here the user id is the secret.
const Store kAmazon = {
    .Platform = device::Platform::Amazon,
    .JavaClass = "com.orvane.amazon.Purchasing",
    .Callback = "com.orvane.amazon.PurchasingCallback",
    .Init = "onInitComplete",
    .Fetch = "onFetchComplete",
    .Purchase = "onPurchasingComplete",
    .Finish = "onFinishComplete",
    .Resync = "onResyncComplete",
    .PurchaseCall = "purchase(\"coins\")",
    .Products = R"({"isoCurrencyCode": "USD", "productData": {"coins": {"sku": "coins", "price": "$1.99"}}})",
    .Payment = R"({"receipt": {"receiptId": "t1", "sku": "coins"}, "userData": {"userId": "TOP-SECRET"}})",
};

// The real client of a store, against a Java class that answers from its own thread.
class NativeStoreTest : public testing::TestWithParam<Store> {
 protected:
  // The class must exist before the client is created, or the client would refuse every request
  // with NotSupported.
  NativeStoreTest() {
    _java.AddClass(GetParam().JavaClass);
    _client = CreatePurchasingClientFor(GetParam().Platform);
    _client->OnPurchaseComplete +=
        [this](const std::shared_ptr<const AppStoreProduct>& product,
               const std::shared_ptr<const AppStoreTransaction>& transaction, const AppStoreErrorPtr& error) {
          Note("purchased " + (transaction ? transaction->TransactionId : "nothing") +
                   (product ? " for " + product->LocalizedPrice.ToString() : ""),
               error);
        };
  }
  // Sitting in the destructor, this check applies to each test of the fixture. The body runs while
  // _log and the other members still exist.
  ~NativeStoreTest() override {
    for (const std::string& each : _log()) EXPECT_THAT(each, Not(HasSubstr("TOP-SECRET")));
  }

  void Note(const std::string& what, const AppStoreErrorPtr& error) {
    EXPECT_TRUE(MainThread::IsCurrent());
    _notes.push_back(what + (error ? " ! " + error->Message() : ""));
  }
  IPurchasingClient::Callback NoteAs(const std::string& name) {
    return [this, name](const AppStoreErrorPtr& error) { Note(name, error); };
  }
  void Fetch() {
    _client->Fetch(
        {"coins"},
        [this](const AppStoreProducts& products, const AppStoreErrorPtr& error) {
          Note(Format("fetched {0}", products.size()), error);
        },
        true);
  }
  // Between the Java callback and Drain there must be no new note: the answer may only be queued
  // on the Java thread, not delivered there.
  template <class... Texts>
  void Answer(const char* method, const Texts&... texts) {
    const auto before = _notes.size();
    _java.CallBackFromJavaThread(GetParam().Callback, method, texts...);
    EXPECT_EQ(_notes.size(), before);
    MainThread::Drain();
  }

  // Declared first, so that it is already recording when the platform and the client are created.
  const LogLines _log;
  FakePlatform _platform;
  // Refers into _platform, which therefore has to be declared before it.
  FakeJavaBridge& _java = *_platform.Java;
  std::shared_ptr<IPurchasingClient> _client;
  std::vector<std::string> _notes;
};

// The names depend on the order of Values: index 0 is Google Play.
INSTANTIATE_TEST_SUITE_P(, NativeStoreTest, testing::Values(kGooglePlay, kAmazon),
                         [](const auto& info) { return info.index == 0 ? "GooglePlay" : "Amazon"; });

// Passes the error as null, "{}" and " " in turn, and all of them count as success. The first
// argument of the resync answer is not parsed, so plain text there does no harm.
TEST_P(NativeStoreTest, SellsAProduct) {
  const Store& store = GetParam();
  _client->Init(NoteAs("started"));
  Answer(store.Init, nullptr);
  Fetch();
  Answer(store.Fetch, store.Products, nullptr);
  _client->Purchase("coins");
  Answer(store.Purchase, store.Payment, "{}");
  _client->Finish("t1", NoteAs("finished"));
  Answer(store.Finish, " ");
  _client->Resync(NoteAs("synced"));
  Answer(store.Resync, "ignored", nullptr);
  // On these stores this ends in a second resync() call, which is why the list below has two. It
  // adds no note.
  _client->CheckForUnfinishedTransactions();
  EXPECT_THAT(_notes, ElementsAre("started", "fetched 1", "purchased t1 for 1.99", "finished", "synced"));

  EXPECT_THAT(_java.Calls(),
              Contains("new " + std::string(store.JavaClass) + "(android.app.Activity, " + store.Callback + ")"));
  EXPECT_THAT(_java.TakeCallsTo(store.JavaClass),
              ElementsAre("setLogLevel(0)", "init()", "fetch([\"coins\"])", store.PurchaseCall, "finish(\"t1\")",
                          "resync()", "resync()"));
}

// Every unreadable text contains the secret or is too short to matter, so the destructor also
// checks that failed parsing does not log what it read.
TEST_P(NativeStoreTest, EndsEachRequestWhoseAnswerIsUnreadable) {
  const Store& store = GetParam();
  _client->Init(NoteAs("started"));
  Answer(store.Init, "TOP-SECRET");
  Fetch();
  Answer(store.Fetch, "[{\"TOP-SECRET\": 1}", nullptr);
  // Here the products are readable and the error is not. The product is still delivered, together
  // with the parse error, hence "fetched 1".
  Fetch();
  Answer(store.Fetch, store.Products, "[TOP-SECRET");
  _client->Purchase("coins");
  // Valid JSON that lacks the required members is reported like broken JSON.
  Answer(store.Purchase, "{\"TOP-SECRET\": 1}", nullptr);
  _client->Finish("t1", NoteAs("finished"));
  Answer(store.Finish, "[]");
  _client->Resync(NoteAs("synced"));
  Answer(store.Resync, nullptr, "{");
  EXPECT_THAT(_notes, ElementsAre("started ! Unable to parse json", "fetched 0 ! Unable to parse json",
                                  "fetched 1 ! Unable to parse json", "purchased nothing ! Unable to parse json",
                                  "finished ! Unable to parse json", "synced ! Unable to parse json"));
}

// The Java side can still call back when the client has been destroyed. The answer must then reach
// no listener, not even after the main thread is drained.
TEST_P(NativeStoreTest, MayAnswerAfterTheClientIsGone) {
  _client.reset();
  Answer(GetParam().Purchase, GetParam().Payment, nullptr);
  EXPECT_THAT(_notes, IsEmpty());
}

// Expects one error from each of the five requests, with that of Purchase arriving through the
// event. Nothing drains the main thread, so the refusals have to come before each call returns.
TEST(MissingStore, RefusesEverything) {
  FakePlatform platform;  // without the Java class of a store
  for (const auto each : {device::Platform::Android, device::Platform::IPhone}) {
    const auto client = CreatePurchasingClientFor(each);
    std::vector<ErrorType> errors;
    const auto note = [&](const AppStoreErrorPtr& error) { errors.push_back(error->Type); };
    client->OnPurchaseComplete += [&](const auto&, const auto&, const AppStoreErrorPtr& error) { note(error); };
    client->Init(note);
    client->Fetch({"coins"}, [&](const auto&, const AppStoreErrorPtr& error) { note(error); }, false);
    client->Purchase("coins");
    client->Finish("t1", note);
    client->Resync(note);
    EXPECT_EQ(errors, std::vector(5, ErrorType::NotSupported));
  }
}

}  // namespace
}  // namespace qs::payments
