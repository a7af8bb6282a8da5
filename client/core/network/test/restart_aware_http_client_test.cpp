/*
 * Checks what the HTTP client does with pending requests when the game restarts, when a connection
 * drops and when the data they fetch goes out of date. The tests compare the state of the returned
 * tasks with the number of requests that reached the loopback server. Where a test interferes with
 * a request right after sending it, no frame runs in between, so the answer cannot have been
 * handled yet.
 */
#include <string>

#include "api/collectables/client.h"
#include "api/runtime/http_client.h"
#include "base/task_utils.h"
#include "client/core/network/missed_responses.h"
#include "client/core/network/test/backend_test.h"

namespace qs::network {
namespace {

class RestartingClient : public BackendTest {
 protected:
  RestartingClient() {
    Compose(_server.Url());
    _server.Answer("* /api/*", {.Body = "{}"});
  }

  std::shared_ptr<api::HttpRequest> Request(const std::string& path) const {
    auto request = std::make_shared<api::HttpRequest>();
    request->Method = "POST";
    request->RelativeUrl = path;
    request->Url = _server.Url("/api" + path);
    return request;
  }
  Task<std::shared_ptr<const std::string>> Ask(const std::string& path) {
    return Get<api::IHttpClient>().Send<std::string>(Request(path));
  }
};

TEST_F(RestartingClient, EndsTheWaitsForRecordsButNotTheRequests) {
  // This error arrives after the restart has cancelled the wait for it, when no caller is left to
  // observe it; isFailureReported shows that it is dropped quietly.
  _server.Answer("POST /api/missions/retry", {.Status = 404});
  const auto collect = Ask("/rewards/collect");
  const auto payment = Ask("/payments");
  const auto event = Get<api::IHttpClient>().Send(Request("/events/log"));
  const bool isFailureReported = TaskUtils::RunAndCheckForUnobservedTaskException([&] {
    const auto retry = Ask("/missions/retry");
    Get<app::IRestartManager>().RestartOccured +=
        [=] { EXPECT_FALSE(retry.IsDone()) << "callers must hear of it first"; };
    Get<app::IRestartManager>().Restart();
    EXPECT_TRUE(collect.IsCancelled() && retry.IsCancelled());
    EXPECT_FALSE(payment.IsDone() || event.IsDone());

    // Sent after the restart but before the container is reset, so it is the reset that must
    // cancel it.
    const auto duringTheRestart = Ask("/missions");
    Composition::Reset(*_container);
    EXPECT_TRUE(duringTheRestart.IsCancelled());

    EXPECT_EQ(FailureOf(Ask("/missions")), nullptr);
    // Four requests from before the restart and two for /missions make six: cancelling a wait does
    // not keep its request from reaching the server.
    EXPECT_TRUE(Until([&] { return _server.Sent().size() >= 6; }));
    for (int i = 0; i < 10; ++i) Frame();
  });
  EXPECT_FALSE(isFailureReported);
  EXPECT_EQ(FailureOf(payment), nullptr);
  EXPECT_EQ(FailureOf(event), nullptr);
  EXPECT_TRUE(collect.IsCancelled());
}

// The transport sends a GET again if a kept connection dies before the response, as if it only fetched something. But
// this one opens a box. The backend would open two, and the player would never see the cards of the first.
TEST_F(RestartingClient, OpensABoxOnce) {
  EXPECT_EQ(FailureOf(Ask("/missions")), nullptr);  // leaves a connection
  _server.AnswerOnce("GET /api/collectables/open_box", {.Fault = Mishap::Drop});
  const auto cards = _container->Create<api::collectables::CollectablesApi>();
  EXPECT_NE(FailureOf(cards->OpenBox(1, 2, {})), nullptr);
  EXPECT_EQ(_server.Sent("GET /api/collectables/open_box").size(), 1u);
}

TEST_F(RestartingClient, FetchesAgainWhatHasChangedMeanwhile) {
  // Each path is asked for in one case only, so the totals need no baseline. Outdating /missions
  // repeats a pending /missions but not /missions/retry, and /auth is not repeated even when it is
  // outdated itself.
  const struct {
    std::string Path, Changed;
    std::size_t Requests;
  } cases[] = {{"/missions", "/missions", 2},
               {"/charms", "/missions", 1},
               {"/missions/retry", "/missions", 1},
               {"/auth", "/auth", 1}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Path);
    const auto answer = Ask(each.Path);
    Get<IMissedResponses>().Outdate(each.Changed);
    EXPECT_EQ(FailureOf(answer), nullptr);
    EXPECT_EQ(_server.Sent("POST /api" + each.Path).size(), each.Requests);
  }
}

TEST_F(RestartingClient, FetchesAgainWhatItHasAskedForDuringATrade) {
  for (const auto& [action, requests] : {std::pair("/trade/actions/perform", 2u), std::pair("/rewards/collect", 1u)}) {
    SCOPED_TRACE(action);
    // The action stalls, so it is still pending when the fetch starts and ends only through the
    // Cancel below. With a trade the fetch goes out twice, with a collected reward once.
    _server.Answer(std::string("POST /api") + action, {.Fault = Mishap::Stall});
    const std::size_t before = _server.Sent("POST /api/missions").size();
    CancellationSource end;
    Get<api::IHttpClient>().Send<std::string>(Request(action), end.Token()).Ignore();
    const auto fetch = Ask("/missions");
    end.Cancel();
    EXPECT_EQ(FailureOf(fetch), nullptr);
    EXPECT_EQ(_server.Sent("POST /api/missions").size() - before, requests);
  }
}

TEST_F(RestartingClient, MissesAFetchThatIsAlwaysOutdated) {
  int missed = 0;
  Get<IMissedResponses>().ResponseMissed += [&](const api::HttpRequest&, bool isAwaited) { missed += isAwaited; };
  const auto answer = Ask("/missions");
  // Outdating the path before every frame spoils each answer. After three requests the client
  // settles for an answer, ends the task as a success and reports one awaited response as missed.
  EXPECT_TRUE(Until([&] {
    Get<IMissedResponses>().Outdate("/missions");
    return answer.IsDone();
  }));
  EXPECT_FALSE(answer.IsFailed());
  EXPECT_EQ(_server.Sent("POST /api/missions").size(), 3u);
  EXPECT_EQ(missed, 1);
}

}  // namespace
}  // namespace qs::network
