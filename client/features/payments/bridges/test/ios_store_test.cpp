/*
 * Runs the iOS purchasing client against a native library made of plain functions. The fixture
 * exports them under the name "Purchasing"; they record each request in the global library object,
 * and init also stores the handlers it is given. A test makes a request, then calls the matching
 * handler with JSON from another thread. The outcomes land as text in _notes, so one list shows
 * both their order and their content.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "base/main_thread.h"
#include "base/text.h"
#include "client/features/payments/bridges/impl/ios_purchasing_bridge.h"
#include "client/features/payments/bridges/impl/store_object_factories.h"
#include "client/features/payments/kit/app_store_native_callbacks.h"
#include "engine/testing/device/fake_native.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using EmptyHandler = IosPurchasingNativeBridge::NativeEmptyResultHandler;
using ResultHandler = IosPurchasingNativeBridge::NativeResultHandler;

// What the native library has been asked, and the functions through which it answers.
struct IosLibrary {
  std::vector<std::string> Calls;
  // These take a single text, the error, where null means success. BatchFinish takes an object
  // that maps transaction ids to errors.
  EmptyHandler Init, Finish, BatchFinish;
  // These take the result first and the error second, and either may be null.
  ResultHandler Fetch, Purchase, Resync;
} library;

// Copies the ids into strings at once, because the array belongs to the caller. The ids t2 and t3
// under "finish all" become "finish all t2,t3".
void RecordIds(const std::string& call, const char* const* ids, std::int32_t count) {
  library.Calls.push_back(call + " " + Join(std::vector<std::string>(ids, ids + count), ","));
}

class IosStoreTest : public testing::Test {
 protected:
  IosStoreTest() {
    // The exported functions have no captures and so can reach nothing but a global. Resetting it
    // drops the calls and handlers of the previous test.
    library = {};
    const auto add = [this](const char* name, auto* function) {
      _platform.Libraries->Export("Purchasing", name, function);
    };
    // The handlers arrive in another order than the fields of IosLibrary: batchFinish comes last
    // here but third among the handlers there. The unary plus turns the lambda into the function
    // pointer that auto* needs.
    add(
        "init",
        +[](EmptyHandler init, ResultHandler fetch, ResultHandler purchase, EmptyHandler finish, ResultHandler resync,
            EmptyHandler batchFinish) { library = {{"init"}, init, finish, batchFinish, fetch, purchase, resync}; });
    add("fetch", +[](const char* const* ids, std::int32_t count) { RecordIds("fetch", ids, count); });
    add("batchFinish", +[](const char* const* ids, std::int32_t count) { RecordIds("finish all", ids, count); });
    // A single id is passed on as an array of one.
    add("purchase", +[](const char* id) { RecordIds("purchase", &id, 1); });
    add("finish", +[](const char* id) { RecordIds("finish", &id, 1); });
    add("resync", +[] { library.Calls.push_back("resync"); });
    add("checkForUnfinishedTransactions", +[] { library.Calls.push_back("check"); });

    // The bridge and the client must get the same callbacks object, since it carries the native
    // answers from one to the other.
    const auto callbacks = Make<AppStoreNativeCallbacks>(std::make_shared<IosStoreObjectFactory>());
    _bridge = std::make_shared<IosPurchasingNativeBridge>(callbacks);
    _client = CreatePurchasingClient(_bridge, callbacks);
    // Batch finishing is called on the bridge, not on the client, so its answer is observed here.
    // The answer has to name t3.
    callbacks->OnBatchFinishComplete += [this](const AppStoreErrors& errors) { Note("finished all", errors.at("t3")); };
    _client->OnPurchaseComplete +=
        [this](const std::shared_ptr<const AppStoreProduct>& product,
               const std::shared_ptr<const AppStoreTransaction>& transaction, const AppStoreErrorPtr& error) {
          Note("purchased " + (transaction ? transaction->TransactionId : "nothing") +
                   (product ? " for " + product->LocalizedPriceString : ""),
               error);
        };
  }

  void Note(const std::string& what, const AppStoreErrorPtr& error) {
    // Answers start on a foreign thread, so this proves that they were moved to the main thread
    // before the listener ran.
    EXPECT_TRUE(MainThread::IsCurrent());
    _notes.push_back(what + (error ? " ! " + error->Message() : ""));
  }
  IPurchasingClient::Callback NoteAs(const std::string& name) {
    return [this, name](const AppStoreErrorPtr& error) { Note(name, error); };
  }
  void Fetch(const std::vector<std::string>& ids) {
    const auto note = [this](const AppStoreProducts& products, const AppStoreErrorPtr& error) {
      Note("fetched " + std::to_string(products.size()), error);
    };
    _client->Fetch(ids, note, true);
  }
  // The join makes sure that the handler has returned before Drain runs what it queued for the
  // main thread.
  template <class Handler, class... Texts>
  void Answer(Handler handler, Texts... texts) {
    std::thread(handler, texts...).join();
    MainThread::Drain();
  }

  FakePlatform _platform;
  std::shared_ptr<IPurchasingNativeBridge> _bridge;
  std::shared_ptr<IPurchasingClient> _client;
  std::vector<std::string> _notes;
};

// The "$1.99" in the purchase note belongs to the fetched product and joins its symbol and price,
// so the fetch has to come before the purchase.
TEST_F(IosStoreTest, SellsAProduct) {
  _client->Init(NoteAs("started"));
  Answer(library.Init, nullptr);
  Fetch({"coins", "gems"});
  Answer(library.Fetch, R"([{"productIdentifier": "coins", "price": 1.99, "currencySymbol": "$"}])", nullptr);
  _client->Purchase("coins");
  Answer(library.Purchase,
         R"({"transactionIdentifier": "t1", "productIdentifier": "coins", "transactionState": "purchased"})", nullptr);
  _client->Finish("t1", NoteAs("finished"));
  Answer(library.Finish, nullptr);
  _bridge->Finish(std::vector<std::string>{"t2", "t3"});
  Answer(library.BatchFinish, R"({"t3": {"code": 1, "domain": "Kernwell", "description": "unknown"}})");
  _client->Resync(NoteAs("synced"));
  Answer(library.Resync, nullptr, nullptr);
  _client->CheckForUnfinishedTransactions();
  EXPECT_THAT(_notes, ElementsAre("started", "fetched 1", "purchased t1 for $1.99", "finished",
                                  "finished all ! unknown", "synced"));
  EXPECT_THAT(library.Calls, ElementsAre("init", "fetch coins,gems", "purchase coins", "finish t1", "finish all t2,t3",
                                         "resync", "check"));
}

// Each answer is broken in its own way: cut off, plain text, or an array where an object is
// expected. Every request must still end with an error, or its caller would wait forever.
TEST_F(IosStoreTest, EndsEachRequestWhoseAnswerIsUnreadable) {
  _client->Init(NoteAs("started"));
  Answer(library.Init, "{");
  Fetch({"coins"});
  Answer(library.Fetch, "[", nullptr);
  _client->Purchase("coins");
  Answer(library.Purchase, nullptr, "text");
  _client->Finish("t1", NoteAs("finished"));
  Answer(library.Finish, "[]");
  _client->Resync(NoteAs("synced"));
  Answer(library.Resync, nullptr, "{");
  EXPECT_THAT(_notes, ElementsAre("started ! Unable to parse json", "fetched 0 ! Unable to parse json",
                                  "purchased nothing ! Unable to parse json", "finished ! Unable to parse json",
                                  "synced ! Unable to parse json"));
}

// The library keeps plain function pointers, which outlive the bridge. A late answer through them
// must be dropped without reaching the callback given to Init.
TEST_F(IosStoreTest, MayAnswerAfterTheClientIsGone) {
  _client->Init(NoteAs("started"));
  _bridge.reset();
  _client.reset();
  Answer(library.Init, nullptr);
  EXPECT_THAT(_notes, IsEmpty());
}

}  // namespace
}  // namespace qs::payments
