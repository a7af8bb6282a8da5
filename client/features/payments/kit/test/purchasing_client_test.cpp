/*
 * Checks how the client turns the loose answers of a native store into one answer for each waiting
 * callback. A recording bridge takes the requests, and the tests raise the notifier's events
 * themselves, so an answer can be late, doubled, failed or absent. Callbacks and purchase events
 * become notes, which are compared next to the list of bridge calls. The answers do not say which
 * request they belong to, so the tests look closely at order, time limits and the products that
 * the client remembers.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/text.h"
#include "client/features/payments/kit/impl/purchasing_client.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::payments {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class PurchasingClientTest : public testing::Test {
 protected:
  class RecordingBridge final : public IPurchasingNativeBridge {
   public:
    void Init() override { Record("init"); }
    void Fetch(const std::vector<std::string>& ids) override { Record("fetch " + Join(ids, " ")); }
    void Purchase(const std::string& id) override { Record("purchase " + id); }
    void Finish(const std::string& id) override { Record("finish " + id); }
    void Finish(const std::vector<std::string>& ids) override { Record("finish all " + Join(ids, " ")); }
    void Resync() override { Record("resync"); }
    void CheckForUnfinishedTransactions() override { Record("check"); }
    int LogLevel() const override { return 0; }
    void SetLogLevel(int) override {}

    std::vector<std::string> Calls;
    bool IsBroken = false;

   private:
    void Record(const std::string& call) {
      // The call is recorded before the throw, so a failed call counts as made too.
      Calls.push_back(call);
      if (IsBroken) throw InvalidOperationException("broken");
    }
  };

  PurchasingClientTest() {
    _client->OnPurchaseComplete +=
        [this](const std::shared_ptr<const AppStoreProduct>& product,
               const std::shared_ptr<const AppStoreTransaction>& transaction, const AppStoreErrorPtr& error) {
          _notes.push_back("purchased " + (transaction ? transaction->ProductId : "nothing") +
                           (product ? " for " + product->LocalizedPriceString : "") +
                           (error ? " ! " + error->Message() : ""));
        };
  }

  void Fetch(const std::vector<std::string>& ids, bool forceUpdate = false) {
    const auto note = [this](const AppStoreProducts& products, const AppStoreErrorPtr& error) {
      std::string text = "fetched";
      for (const auto& each : products) text += " " + each->ProductId + each->LocalizedPriceString;
      _notes.push_back(text + (error ? " ! " + error->Message() : ""));
    };
    _client->Fetch(ids, note, forceUpdate);
  }
  IPurchasingClient::Callback Note(const std::string& name) {
    return [this, name](const AppStoreErrorPtr& error) {
      _notes.push_back(name + (error ? " ! " + error->Message() : ""));
    };
  }
  // The price marks the answer that a product came from: b1 is b from an answer with price 1, c2
  // is c from a later one.
  static AppStoreProducts Products(const std::vector<std::string>& ids, const std::string& price) {
    AppStoreProducts products;
    for (const std::string& each : ids) {
      products.push_back(
          std::make_shared<const AppStoreProduct>(AppStoreProduct{.ProductId = each, .LocalizedPriceString = price}));
    }
    return products;
  }

  Stage _stage;
  const std::shared_ptr<RecordingBridge> _bridge = std::make_shared<RecordingBridge>();
  const std::shared_ptr<IAppStoreEventNotifier> _native = std::make_shared<IAppStoreEventNotifier>();
  // Built from the two members above, which therefore have to be declared first.
  const std::shared_ptr<PurchasingClient> _client = Make<PurchasingClient>(_bridge, _native);
  std::vector<std::string> _notes;
};

TEST_F(PurchasingClientTest, AnswersForAStoreThatHasNotStarted) {
  Fetch({"a"});
  _client->Purchase("a");
  _client->Finish("1", Note("finished"));
  _client->BatchFinish({"1", "2"}, [this](const AppStoreErrors& errors) {
    for (const auto& [id, error] : errors) _notes.push_back(id + " ! " + error->Message());
  });
  _client->Resync(Note("synced"));
  EXPECT_THAT(_notes,
              ElementsAre("fetched ! Plugin is not initialised", "purchased nothing ! Plugin is not initialised",
                          "finished ! Plugin is not initialised", "1 ! Plugin is not initialised",
                          "2 ! Plugin is not initialised", "synced ! Plugin is not initialised"));
  EXPECT_THAT(_bridge->Calls, IsEmpty());

  // A store that starts with an error can still be asked.
  _client->Init(Note("started"));
  _native->OnInitComplete(std::make_shared<AppStoreError>("busy", ErrorType::ActionFailed));
  EXPECT_EQ(_notes.back(), "started ! busy");
  _client->Purchase("a");
  EXPECT_THAT(_bridge->Calls, ElementsAre("init", "purchase a"));
}

TEST_F(PurchasingClientTest, FetchesOneRequestAtATimeAndRemembersTheProducts) {
  _native->OnInitComplete(nullptr);
  Fetch({"b", "a"});
  Fetch({"a", "c"});
  EXPECT_THAT(_bridge->Calls, ElementsAre("fetch b a"));
  // The first caller gets b and a in the order it asked for, not that of the answer, and without
  // x, which it did not request. The second request then goes out and still names a, although a
  // has just become known.
  _native->OnFetchComplete(Products({"a", "b", "x"}, "1"), nullptr);
  EXPECT_THAT(_bridge->Calls, ElementsAre("fetch b a", "fetch a c"));
  EXPECT_THAT(_notes, ElementsAre("fetched b1 a1"));
  // A failed fetch still gives the known part: a1 comes together with the error.
  _native->OnFetchComplete({}, std::make_shared<AppStoreError>("offline", ErrorType::ActionFailed));
  EXPECT_EQ(_notes.back(), "fetched a1 ! offline");

  _bridge->Calls.clear();
  // An answer to another request brought x, and it is remembered all the same, so the bridge is
  // not called. For x and c, further down, only c is requested, and the result joins x1 with c2.
  Fetch({"x", "a"});
  EXPECT_EQ(_notes.back(), "fetched x1 a1");
  EXPECT_THAT(_bridge->Calls, IsEmpty());
  Fetch({"x", "c"});
  _native->OnFetchComplete(Products({"c"}, "2"), nullptr);
  EXPECT_EQ(_notes.back(), "fetched x1 c2");
  Fetch({"a"}, true);
  _native->OnFetchComplete(Products({"a"}, "3"), nullptr);
  EXPECT_EQ(_notes.back(), "fetched a3");
  EXPECT_THAT(_bridge->Calls, ElementsAre("fetch c", "fetch a"));

  const LogLines warnings(LogLevel::Warn);
  _native->OnFetchComplete(Products({"y"}, "4"), nullptr);
  EXPECT_THAT(warnings(), ElementsAre("[W][PurchasingClient] No callback was set for this fetch"));
}

TEST_F(PurchasingClientTest, AddsTheKnownProductToAPurchase) {
  _native->OnInitComplete(nullptr);
  Fetch({"a"});
  _native->OnFetchComplete(Products({"a"}, "1"), nullptr);
  // Only a was fetched, so the purchase of b comes with a null product instead of being held back.
  for (const char* each : {"a", "b"}) {
    const auto transaction = std::make_shared<AppStoreTransaction>();
    transaction->ProductId = each;
    _native->OnPurchaseComplete(transaction, nullptr);
  }
  _native->OnPurchaseComplete(nullptr, std::make_shared<AppStoreError>("refused", ErrorType::ActionFailed));
  EXPECT_THAT(_notes, ElementsAre("fetched a1", "purchased a for 1", "purchased b", "purchased nothing ! refused"));
}

TEST_F(PurchasingClientTest, AnswersEveryCallerOnce) {
  _native->OnInitComplete(nullptr);
  _client->Resync(Note("first"));
  _client->Resync({});
  _client->Resync(Note("second"));
  // One answer serves all who wait: both named callers are told, the empty callback is passed
  // over, and the second answer finds nobody left.
  _native->OnResyncComplete(nullptr);
  _native->OnResyncComplete(nullptr);
  _client->Finish("1", Note("finished"));
  _native->OnFinishComplete(nullptr);
  _native->OnFinishComplete(nullptr);
  _client->BatchFinish({"2", "3"}, [this](const AppStoreErrors& errors) {
    _notes.push_back("finished all but " + std::to_string(errors.size()));
  });
  _native->OnBatchFinishComplete({{"3", nullptr}});
  EXPECT_THAT(_notes, ElementsAre("first", "second", "finished", "finished all but 1"));
  EXPECT_THAT(_bridge->Calls, ElementsAre("resync", "resync", "resync", "finish 1", "finish all 2 3"));
}

TEST_F(PurchasingClientTest, EndsAFetchThatIsNotAnsweredAndGivesALateAnswerToNobodyElse) {
  _native->OnInitComplete(nullptr);
  Fetch({"a"});
  Fetch({"b"});
  // The limit of a fetch lies between 25 and 35: after 25 a still waits, after 35 it has failed,
  // and b, held back until then, has gone out.
  _stage.Wait(25);
  EXPECT_THAT(_notes, IsEmpty());
  _stage.Wait(10);
  EXPECT_THAT(_notes, ElementsAre("fetched ! The store has not answered."));
  EXPECT_THAT(_bridge->Calls, ElementsAre("fetch a", "fetch b"));

  // Both answers hold a and not b, so neither may end the fetch for b, which is now the open one.
  for (int times = 0; times < 2; ++times) _native->OnFetchComplete(Products({"a"}, "1"), nullptr);
  EXPECT_EQ(_notes.size(), 1u);
  _stage.Wait(20);
  _native->OnFetchComplete(Products({"b"}, "2"), nullptr);
  EXPECT_EQ(_notes.back(), "fetched b2");
  Fetch({"c"});
  _stage.Wait(10);
  EXPECT_EQ(_notes.back(), "fetched b2") << "each fetch has its own time";
  _native->OnFetchComplete({}, nullptr);
  // No answer follows, so both products come from memory: even the late answer for a was kept,
  // though no caller was told of it.
  Fetch({"a", "b"});
  EXPECT_EQ(_notes.back(), "fetched a1 b2");
}

TEST_F(PurchasingClientTest, CanStartAgainIfTheFirstStartIsNotAnswered) {
  _client->Init(Note("first"));
  _stage.Wait(35);
  EXPECT_THAT(_notes, ElementsAre("first ! The store has not answered."));
  _client->Init(Note("second"));
  // The second start is answered in time, so another 35 add no note: its limit no longer applies,
  // and the first caller is not told again.
  _native->OnInitComplete(nullptr);
  _stage.Wait(35);
  EXPECT_THAT(_notes, ElementsAre("first ! The store has not answered.", "second"));
}

TEST_F(PurchasingClientTest, AnswersWhenTheNativeStoreCannotBeCalled) {
  _native->OnInitComplete(nullptr);
  _bridge->IsBroken = true;
  _client->Init(Note("started"));
  Fetch({"a"});
  _client->Purchase("a");
  _client->Finish("1", Note("finished"));
  _client->Resync(Note("synced"));
  // This request has no callback, so its failure leaves no note, and the exception must not reach
  // the caller.
  _client->CheckForUnfinishedTransactions();
  EXPECT_THAT(_notes, ElementsAre("started ! broken", "fetched ! broken", "purchased nothing ! broken",
                                  "finished ! broken", "synced ! broken"));
  // The fetch that failed must not stay in the queue as the open one, or this one would wait
  // behind it.
  _bridge->IsBroken = false;
  Fetch({"a"});
  _native->OnFetchComplete(Products({"a"}, "1"), nullptr);
  EXPECT_EQ(_notes.back(), "fetched a1");
}

}  // namespace
}  // namespace qs::payments
