/*
 * Measures how the HTTP client retries: the delays between attempts, the ping that has to succeed
 * first, the requests that must not be sent twice and the responses reported as missed. Most tests
 * swap the sockets for a scripted backend, so the time of an attempt is a plain reading of the
 * test clock. The experiment variant that a test joins chooses the delays. Time passes in quarter
 * seconds with idle frames in between, so that answers and retries are handled close to when they
 * fall due. The last test repeats some cases over real connections.
 */
#include <gmock/gmock.h>

#include "api/bonuses/client.h"
#include "api/collectables/client.h"
#include "api/missions/client.h"
#include "api/trade/client.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/network/data_router.h"
#include "client/core/network/impl/ping_controller.h"
#include "client/core/network/missed_responses.h"
#include "client/core/network/test/backend_test.h"
#include "client/core/network/web_request_exceptions.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/test_authority.h"

namespace qs::network {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// The backend responds without advancing the clock, so only the client's own delays are measured.
class Trying : public BackendTest {
 protected:
  Trying() {
    Platform::Use<IWebTransport>(_backend);
    Compose("http://backend");
    _backend->Answer("GET /api/ping", {.Body = ""});
    // The backend has to be in place and answer pings before this call starts one. The frames then
    // finish that ping, so each test begins with a reachable network.
    Get<IPingConnectivity>().NetworkIsDown();
    Frames();
  }

  void Frames() {
    for (int i = 0; i < 6; ++i) _engine->Step(0);
  }
  // Advances the clock in steps small enough for game time to follow.
  void PassSlowly(double seconds) {
    // Quarters add up exactly in binary, so the pauses can be compared with ==. A length between
    // two quarters is rounded up: 0.3 takes two steps, or 0.5 seconds.
    for (; seconds > 0; seconds -= 0.25) {
      Pass(0.25);
      Frames();
    }
  }

  Task<> Ask(const std::string& url) {
    const auto request = std::make_shared<api::HttpRequest>();
    request->Url = url;
    return Get<api::IHttpClient>().Send(request);
  }

  // The seconds between requests of the route.
  std::vector<double> Pauses(const std::string& route, const std::vector<ScriptedAnswer>& answers) {
    _times.clear();
    _backend->Answer(route, [this, answers](const SentRequest&) {
      _times.push_back(_clock->Monotonic());
      // Past the end of the list the last answer repeats. With two answers, the third request gets
      // answers[min(3, 2) - 1], which is the second one.
      return answers[std::min(_times.size(), answers.size()) - 1];
    });
    const Task<> request = Ask("http://backend/api/ask");
    Frames();
    // Gives up after 200 seconds of test time; the longest case below needs 9 + 18 + 36 + 36 + 36
    // = 135.
    for (int i = 0; i < 400 && !request.IsDone(); ++i) PassSlowly(0.5);
    _failure = FailureOf(request);
    std::vector<double> pauses;
    for (std::size_t i = 1; i < _times.size(); ++i) pauses.push_back((_times[i] - _times[i - 1]).TotalSeconds());
    return pauses;
  }

  const std::shared_ptr<ScriptedBackend> _backend = std::make_shared<ScriptedBackend>();
  std::vector<TimeSpan> _times;
  std::exception_ptr _failure;
};

TEST_F(Trying, AgainWaitsAsTheExperimentSays) {
  const ScriptedAnswer fine{.Body = "{}"};
  const ScriptedAnswer busy{.Status = 503};
  const ScriptedAnswer gone{.Fault = Mishap::Drop};
  const ScriptedAnswer slow{.Fault = Mishap::Stall};
  const struct {
    const char* Variant;
    std::vector<ScriptedAnswer> Answers;
    // Counted from request to request, so an attempt that stalls adds its timeout of 15 seconds:
    // 15 + 1 = 16, then 15 + 2 = 17. In longer_delays, a 503 as the first answer brings in the
    // longer delays, and dropped connections after it stay on them; drops alone keep to 1 and 2.
    std::vector<double> Pauses;
    const char* Failure;
    // One popup for each pause in the popup variant, none in the others.
    int Popups = 0;
  } cases[] = {
      {"", {busy}, {1, 2}, "WebRequestProtocolException"},
      {"default", {{.Status = 502}, {.Status = 504}, fine}, {1, 2}, ""},
      {"default", {gone}, {1, 2}, "WebRequestNetworkException"},
      {"default", {slow, slow, fine}, {16, 17}, ""},
      {"default", {{.Status = 500}}, {}, "WebRequestProtocolException"},
      {"longer_delays", {busy}, {9, 18}, "WebRequestProtocolException"},
      {"longer_delays", {busy, gone, gone}, {9, 18}, "WebRequestNetworkException"},
      {"longer_delays", {gone, gone, gone}, {1, 2}, "WebRequestNetworkException"},
      {"popup", {busy, busy, busy, busy, busy, fine}, {9, 18, 36, 36, 36}, "", 5},
      {"popup", {busy, gone, gone, gone}, {9, 18, 36}, "WebRequestNetworkException", 3},
  };
  for (const auto& [variant, answers, pauses, failure, popups] : cases) {
    SCOPED_TRACE(std::string(variant) + " " + std::to_string(answers[0].Status) + " " + std::to_string(pauses.size()));
    _experiments->Join("server_busy_error_handling", variant);
    _player->Asked = 0;
    EXPECT_EQ(Pauses("GET /api/ask", answers), pauses);
    EXPECT_THAT(_failure ? TypeNameOf(_failure) : "", HasSubstr(failure));
    // An empty substring matches any name, so this line is what catches a failure where none is
    // expected.
    EXPECT_EQ(_failure != nullptr, *failure != '\0');
    EXPECT_EQ(_player->Asked, popups);
  }
}

TEST_F(Trying, AgainWaitsUntilTheBackendCanBeReached) {
  _backend->Answer("GET /api/ask", {.Fault = Mishap::Drop});
  _backend->Answer("GET /api/ping", {.Status = 500});
  Get<IPingConnectivity>().NetworkIsDown();
  Frames();
  EXPECT_FALSE(Get<INetworkReachability>().IsInternetReachable());

  const Task<> request = Ask("http://backend/api/ask");
  Frames();
  // A retry would be due after 1 second, but the failing ping holds it back for the whole minute.
  PassSlowly(60);
  EXPECT_EQ(_backend->Sent("GET /api/ask").size(), 1u);

  _backend->Answer("GET /api/ask", {.Body = ""});
  _backend->Answer("GET /api/ping", {.Body = ""});
  PassSlowly(12);
  EXPECT_TRUE(request.IsDone());
  EXPECT_EQ(_backend->Sent("GET /api/ask").size(), 2u);
}

// The backend may have taken the diamonds, or opened the box, although its response did not arrive.
TEST_F(Trying, NeverRepeatsARequestThatSpends) {
  const auto trades = _container->Create<api::trade::TradeActionsPerformApi>();
  const auto bonuses = _container->Create<api::bonuses::BonusesApi>();
  const auto missions = _container->Create<api::missions::MissionsApi>();
  const auto cards = _container->Create<api::collectables::CollectablesApi>();
  for (const ScriptedAnswer& lost :
       {ScriptedAnswer{.Fault = Mishap::Drop}, {.Fault = Mishap::Stall}, {.Status = 504}}) {
    _backend->Answer("* *", lost);
    // The wildcard also spoils the ping. Without this answer the client would take the network for
    // down and hold its retries back, so a forbidden one would go unnoticed.
    _backend->Answer("GET /api/ping", {.Body = ""});
    const auto trade = trades->TradeActionsPerformPost({}, std::nullopt, {});
    const auto skip = bonuses->SkipCooldown({"zarnel_bonus"}, {});
    const auto respin = bonuses->Collect({"spin_wheel_bonus"}, {}, {});
    const auto revival = missions->MissionsRetryPost("chase", {});
    const auto swap = cards->Trade(1, {}, {});
    const auto box = cards->OpenBox(1, 2, {});
    const auto boxes = cards->OpenBoxes(1, 2, 3, {});
    Frames();
    PassSlowly(60);
    EXPECT_TRUE(trade.IsFailed() && skip.IsFailed() && respin.IsFailed() && revival.IsFailed());
    EXPECT_TRUE(swap.IsFailed() && box.IsFailed() && boxes.IsFailed());
    trade.Ignore();
    skip.Ignore();
    respin.Ignore();
    revival.Ignore();
    swap.Ignore();
    box.Ignore();
    boxes.Ignore();
  }
  EXPECT_EQ(_backend->Sent("POST /api/trade/actions/perform").size(), 3u);
  EXPECT_EQ(_backend->Sent("POST /api/bonuses/skip_cooldown").size(), 3u);
  EXPECT_EQ(_backend->Sent("POST /api/bonuses/collect").size(), 3u);
  EXPECT_EQ(_backend->Sent("POST /api/missions/retry").size(), 3u);
  EXPECT_EQ(_backend->Sent("POST /api/collectables/trade").size(), 3u);
  // These two are GETs, yet they open boxes, so the method alone cannot decide whether a request
  // may be repeated.
  EXPECT_EQ(_backend->Sent("GET /api/collectables/open_box").size(), 3u);
  EXPECT_EQ(_backend->Sent("GET /api/collectables/open_boxes").size(), 3u);
}

// Only the lost response told what the first attempt has changed.
TEST_F(Trying, AgainMissesTheFirstResponseToWhatMayHaveActed) {
  std::vector<std::string> missed;
  Get<IMissedResponses>().ResponseMissed +=
      [&](const api::HttpRequest& request, bool) { missed.push_back(request.Method + request.RelativeUrl); };
  const auto ask = [&](const char* method, const char* path) {
    const auto request = std::make_shared<api::HttpRequest>();
    request->Method = method;
    request->RelativeUrl = path;
    request->Url = std::string("http://backend/api") + path;
    const Task<> response = Get<api::IHttpClient>().Send(request);
    Frames();
    PassSlowly(5);
    EXPECT_EQ(response.Failure(), nullptr);
  };
  _backend->Answer("* *", {.Body = "{}"});
  for (const char* method : {"GET", "POST"}) {
    // Used up by the first attempt, so the retry gets the {} above. The second ask of each method
    // succeeds at once and must add nothing to the list.
    _backend->AnswerOnce("* /api/tournaments/collect", {.Fault = Mishap::Drop});
    ask(method, "/tournaments/collect");
    ask(method, "/tournaments/collect");
  }
  EXPECT_THAT(missed, ElementsAre("POST/tournaments/collect"));
}

TEST_F(Trying, GivesChosenRequestsMoreTimeWhereAnExperimentSaysSo) {
  _backend->Answer("* *", {.Fault = Mishap::Stall});
  // Twenty seconds tell the timeouts apart: normally the first attempt ends at 15 and the second
  // starts at 16, which gives 2; with a longer timeout the first is still waiting, which gives 1.
  const auto attemptsAfter20Seconds = [&](const std::string& url) {
    const std::size_t before = _backend->Sent("GET " + url).size();
    Ask(url).Ignore();
    PassSlowly(20);
    return _backend->Sent("GET " + url).size() - before;
  };
  _backend->Answer("GET /api/ping", {.Body = ""});
  EXPECT_EQ(attemptsAfter20Seconds("http://backend/api/rewards/collect/1"), 2u);
  _experiments->Join("timeout_increase_handling", "timeout_extend");
  EXPECT_EQ(attemptsAfter20Seconds("http://backend/api/rewards/collect/2"), 1u);
  EXPECT_EQ(attemptsAfter20Seconds("http://backend/api/rewards/others"), 2u);
}

TEST_F(Trying, PingsWhereAndAsOftenAsTheSettingsSay) {
  std::string told;
  Get<INetworkReachability>().ReachabilityChanged += [&](bool isReachable) { told += isReachable ? "up " : "down "; };
  Get<INetworkReachability>().ReachabilityHasVerified += [&](bool) { told += "."; };
  // Pings at 0, 10, ... 90 seconds make 10, and pings at 0, 45 and 90 make 3; the extra half
  // second lets the one at 90 in. A rate of 0 falls back to 10 seconds.
  const auto pingsIn90Seconds = [&](std::string url, int rate, const std::string& route) {
    api::init::Settings settings;
    settings.PingUrl = std::move(url);
    settings.PingRate = rate;
    const std::size_t before = _backend->Sent(route).size();
    Get<IDataRouterService>().Publish<api::init::ISettings>(std::make_shared<api::init::Settings>(settings));
    Frames();
    PassSlowly(90.5);
    return _backend->Sent(route).size() - before;
  };
  EXPECT_EQ(pingsIn90Seconds("", 0, "GET /api/ping"), 10u);
  told.clear();
  _backend->Answer("GET http://other/*", {.Status = 404});
  EXPECT_EQ(pingsIn90Seconds("http://other/ping", 45, "GET http://other/ping"), 3u);
  // Three failed pings verify three times but change the state once, and the change is told before
  // its verification.
  EXPECT_EQ(told, "down ...");

  _backend->Answer("GET http://other/*", {.Body = ""});
  Get<IPingConnectivity>().NetworkIsDown();
  Get<IPingConnectivity>().NetworkIsDown();  // ignored: a ping is in progress
  Frames();
  EXPECT_EQ(_backend->Sent("GET http://other/ping").size(), 4u);
  EXPECT_EQ(told, "down ...up .");
  // The device's own word overrules the last ping, which succeeded.
  _platform.Device->Network = NetworkReachability::NotReachable;
  EXPECT_FALSE(Get<INetworkReachability>().IsInternetReachable());

  // A reset stops the schedule: at a rate of 45, the next 90 seconds would otherwise bring more
  // pings.
  for (const auto& each : _container->All<IResettable>()) each->Reset();
  PassSlowly(90);
  EXPECT_EQ(_backend->Sent("GET http://other/ping").size(), 4u);
}

TEST_F(Trying, PingsNothingWithoutAnAddress) {
  // A controller made anew has been given no address, and StartPing reports this at once instead
  // of at the first ping.
  EXPECT_THROW(_container->Create<PingController>()->StartPing(TimeSpan::FromSeconds(1)), PingException);
}

// With real connections, the clock advances only when the test skips a retry delay.
TEST_F(BackendTest, TriesARealServerAgainAsTheExperimentSays) {
  const ScriptedAnswer busy{.Status = 502};
  const ScriptedAnswer half{.Body = "{\"half\":1}", .Fault = Mishap::HalfBody};
  // Failures hold what goes wrong before the final success, with one pause for each. A stall at
  // the start is followed by the short delay of 1, and the 502 after it by 18, the second of the
  // long delays and not the first.
  const struct {
    const char* Variant;
    std::vector<ScriptedAnswer> Failures;
    std::vector<double> Pauses;
    int Popups = 0;
  } cases[] = {
      {"default", {busy, {.Fault = Mishap::Garbage}}, {1, 2}},
      {"longer_delays", {{.Fault = Mishap::Stall}, busy}, {1, 18}},
      {"popup", {busy, busy, half, busy}, {9, 18, 36, 36}, 4},
  };
  const TestAuthority authority;
  UseTransport({authority.Certificate()});
  LoopbackServer server(authority.Issue());
  server.Answer("GET /api/ping", {.Body = ""});
  server.Answer("POST /api/ask", {.Body = "{}"});
  Compose(server.Url());

  // No scheduled ping is due, so each completed ping shows that the client has noticed a failure.
  int pings = 0;
  Get<INetworkReachability>().ReachabilityHasVerified += [&](bool) { ++pings; };
  Get<PingController>().StartPing(TimeSpan::FromSeconds(3600));
  ASSERT_TRUE(Until([&] { return pings == 1; }));
  const auto asked = [&] { return server.Sent("POST /api/ask").size(); };
  // At least thirty milliseconds of real time, in which a retry sent too early would reach the
  // server and be counted.
  const auto settle = [&] {
    for (int frame = 0; frame < 30; ++frame) Frame();
  };

  for (const auto& [variant, failures, pauses, popups] : cases) {
    SCOPED_TRACE(variant);
    _experiments->Join("server_busy_error_handling", variant);
    for (const ScriptedAnswer& each : failures) server.AnswerOnce("POST /api/ask", each);
    std::size_t attempts = asked();
    int failed = pings;
    const auto request = std::make_shared<api::HttpRequest>();
    request->Method = "POST";
    request->Url = server.Url("/api/ask");
    const Task<> answer = Get<api::IHttpClient>().Send(request);

    for (std::size_t i = 0; i < failures.size(); ++i) {
      ++attempts;
      ++failed;
      ASSERT_TRUE(Until([&] { return asked() == attempts; }));
      if (failures[i].Fault == Mishap::Stall) Pass(15);
      ASSERT_TRUE(Until([&] { return pings == failed; }));
      settle();
      // Checks both sides of the delay: for 18, no retry may come after 17.75 seconds, and the
      // last 0.25 must release it, which the next round or the final count sees.
      Pass(pauses[i] - 0.25);
      settle();
      EXPECT_EQ(asked(), attempts);
      Pass(0.25);
    }
    EXPECT_EQ(FailureOf(answer), nullptr);
    EXPECT_EQ(asked(), attempts + 1);
    EXPECT_EQ(std::exchange(_player->Asked, 0), popups);
  }
}

}  // namespace
}  // namespace qs::network
