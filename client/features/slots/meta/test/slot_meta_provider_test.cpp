/*
 * Runs the provider inside a started client against a scripted backend, from the token request to
 * the counter's public values. The constructor scripts the standing answers before the client
 * starts, and each test then adds single answers for the cases it needs. The tests cover sharing
 * by key, the soft restart, an unknown counter, failed requests and a refused token.
 */
#include "client/features/slots/meta/slot_meta_provider.h"

#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/features/slots/meta/slot_meta_counter.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::slots {
namespace {

constexpr const char* kCounterRoute = "GET https://meta.test/v1/counters/*";

// The value is inserted as raw text, so a test can pass a number that does not fit an int.
std::string CounterWith(const std::string& value) {
  return R"({"config": {"deltaMilliseconds": 600000, "lowerBound": 1, "upperBound": 5, "initialValue": 0},
             "elapsedMs": 0, "pausedMs": 0, "isPaused": false, "value": )" +
         value + "}";
}

class SlotMetaProviderTest : public testing::Test {
 protected:
  SlotMetaProviderTest() {
    _stage.Settings["meta_service_url"] = "https://meta.test/v1";
    // Numbers the tokens t1, t2 and so on, so the Authorization header shows whether a new one was
    // fetched.
    _stage.Backend().Answer("GET /api/auth", [this](const SentRequest&) {
      const Json token = JsonObject{{"jwt", "t" + std::to_string(++_tokens)}, {"expiry", 2'000'000'000}};
      return ScriptedAnswer{.Body = token.ToString()};
    });
    _stage.Backend().Answer(kCounterRoute, {.Body = CounterWith("3")});
    _stage.StartToLobby();
  }

  ISlotMetaProvider& Provider() { return _stage.Get<ISlotMetaProvider>(); }
  // Returns after the first response was applied, so a later loading state must come from a later
  // refresh.
  std::shared_ptr<ISlotMetaCounter> Loaded(const std::string& key) {
    const auto counter = Provider().GetCounter("pet", key);
    _stage.WaitUntil([&] { return !counter->IsLoading(); });
    return counter;
  }
  void RefreshWith(ScriptedAnswer answer) {
    // Scripted before the refresh and used for one request; after that the standing answer with 3
    // points applies again.
    _stage.Backend().AnswerOnce(kCounterRoute, std::move(answer));
    Provider().RefreshCounters();
    _stage.Wait(1);
  }
  std::string LastAuthorization() { return *_stage.Backend().Sent(kCounterRoute).back().Headers.Find("Authorization"); }

  int _tokens = 0;
  app::ClientStage _stage;
};

TEST_F(SlotMetaProviderTest, KeepsOneCounterForAKeyAndRefreshesItEachTime) {
  // The slashes, dots and question mark would change the URL's path or start a query if the key
  // were sent unescaped.
  const auto counter = Provider().GetCounter("pet", "a/../b?c");
  EXPECT_TRUE(counter->IsLoading());
  // The second feature name is ignored because the key already has a counter.
  EXPECT_EQ(Provider().GetCounter("garden", "a/../b?c"), counter);
  _stage.Wait(1);

  EXPECT_EQ(counter->FeatureName(), "pet");
  EXPECT_TRUE(counter->IsAvailable() && !counter->IsLoading());
  EXPECT_EQ(std::tuple(counter->MinPoints(), counter->PointsCount(), counter->MaxPoints()), std::tuple(1, 3, 5));
  const auto sent = _stage.Backend().Sent(kCounterRoute);
  // Each GetCounter call sends its own request, even while the first is still loading.
  ASSERT_EQ(sent.size(), 2u);
  EXPECT_EQ(sent[0].Url, "https://meta.test/v1/counters/a%2F..%2Fb%3Fc");
  EXPECT_EQ(LastAuthorization(), "Bearer t1");

  _stage.Restart();
  _stage.WaitForLobby();
  // The restart has emptied the map, so this refresh has nothing to request and the count stays at
  // two.
  Provider().RefreshCounters();
  _stage.Wait(1);
  EXPECT_EQ(_stage.Backend().Sent(kCounterRoute).size(), 2u) << "the next player has other counters";
}

TEST_F(SlotMetaProviderTest, ShowsAnUnknownCounterAsUnavailable) {
  const auto counter = Loaded("a");
  // The counter had 3 points with bounds 1 and 5, and the 404 must clear all three numbers and end
  // the loading.
  RefreshWith({.Status = 404});
  EXPECT_FALSE(counter->IsAvailable() || counter->IsLoading());
  EXPECT_EQ(std::tuple(counter->MinPoints(), counter->PointsCount(), counter->MaxPoints()), std::tuple(0, 0, 0));
}

TEST_F(SlotMetaProviderTest, StaysLoadingWithItsOldValuesAfterAnyOtherFailure) {
  const auto counter = Loaded("a");
  // A server error, an empty body, a JSON null, missing members, and a value one above the largest
  // 32-bit int.
  const ScriptedAnswer failures[] = {{.Status = 500},
                                     {.Body = ""},
                                     {.Body = "null"},
                                     {.Body = R"({"value": 1})"},
                                     {.Body = CounterWith("2147483648")}};
  for (const ScriptedAnswer& failure : failures) {
    SCOPED_TRACE(failure.Body);
    RefreshWith(failure);
    // Each failed refresh leaves the 3 points from the first response on display.
    EXPECT_TRUE(counter->IsLoading() && counter->IsAvailable());
    EXPECT_EQ(counter->PointsCount(), 3);
  }
  RefreshWith({.Body = CounterWith("4")});
  EXPECT_FALSE(counter->IsLoading());
  EXPECT_EQ(counter->PointsCount(), 4);
  // None of these failures made the client fetch another token.
  EXPECT_EQ(LastAuthorization(), "Bearer t1");
}

TEST_F(SlotMetaProviderTest, FetchesANewTokenAfterOneWasRefused) {
  const auto counter = Loaded("a");
  RefreshWith({.Status = 401});
  // The refused request is not repeated at once, so the counter waits for the next refresh, which
  // goes out with the second token.
  EXPECT_TRUE(counter->IsLoading());
  RefreshWith({.Body = CounterWith("4")});
  EXPECT_EQ(LastAuthorization(), "Bearer t2");
}

}  // namespace
}  // namespace qs::slots
