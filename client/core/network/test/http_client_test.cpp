/*
 * Runs the HTTP client against a scripted local server: reading answers, retrying, timing out,
 * cancelling, naming errors and logging. Client makes a client whose errors pass through
 * HeaderErrors, which records each question, while PlainClient takes the one from the factory.
 * Scripted answers come in two kinds: those given with AnswerOnce are used up first, in their
 * order, and the standing one from Answer serves what follows. Many checks compare the number of
 * requests that reached the server, since a needless or missing retry does not show in the result.
 */
#include "client/core/network/http_client.h"

#include <gmock/gmock.h>

#include <atomic>
#include <future>

#include "api/collectables/records.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/http_client_configuration.h"
#include "client/core/network/http_client_factory.h"
#include "client/core/network/test/network_test.h"
#include "client/core/network/web_request_exceptions.h"

namespace qs::network {
namespace {

using api::collectables::TradingStatus;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

// A backend that reports its errors in a header.
class HeaderErrors final : public IExceptionFactory {
 public:
  std::exception_ptr GetException(const std::string& methodName, std::exception_ptr failure,
                                  const api::Response* response) override {
    Asked.push_back(methodName + ": " + TypeNameOf(failure));
    const auto code = response->Headers.find("x-error");
    // Without the header the failure is passed on unchanged, so the caller still sees the status
    // or the parse error itself.
    if (code == response->Headers.end()) return failure;
    return std::make_exception_ptr(ApiException(std::stoi(code->second), "named"));
  }

  std::vector<std::string> Asked;
};

class HttpClients : public NetworkTest {
 protected:
  std::shared_ptr<api::HttpRequest> Request(const std::string& path = "/status") const {
    auto request = std::make_shared<api::HttpRequest>();
    request->RelativeUrl = path;
    request->Url = _server.Url(path);
    return request;
  }
  std::shared_ptr<HttpClient> Client(int attemptCount = 1) const {
    // One attempt by default, so that a scripted failure reaches the test directly instead of
    // being retried.
    return Make<HttpClient>(HttpClientFactory::CreateDefaultConnectionFactory(TimeSpan::FromSeconds(15), attemptCount),
                            _serializer, _errors);
  }
  std::shared_ptr<api::IHttpClient> PlainClient(int attemptCount = 1) const {
    return HttpClientFactory(_serializer, TimeSpan::FromSeconds(15)).Create(TimeSpan::FromSeconds(15), attemptCount);
  }

  const std::shared_ptr<IJsonSerializer> _serializer = std::make_shared<DefaultJsonSerializer>();
  const std::shared_ptr<HeaderErrors> _errors = std::make_shared<HeaderErrors>();
};

TEST_F(HttpClients, ReadAnswers) {
  _server.AnswerOnce("GET /status", {.Body = R"({"duplicate_balance":7})"});
  _server.AnswerOnce("GET /status", {.Body = ""});
  _server.AnswerOnce("GET /status", {.Body = "as it is"});
  const auto client = Client();

  const auto full = client->Send<TradingStatus>(Request());
  EXPECT_EQ(FailureOf(full), nullptr);
  EXPECT_EQ(full.Result()->DuplicateBalance, 7);
  const auto empty = client->Send<TradingStatus>(Request());
  EXPECT_EQ(FailureOf(empty), nullptr);
  // An empty body gives a record with default values, not null, so callers need no special case.
  EXPECT_EQ(empty.Result()->DuplicateBalance, 0);
  const auto text = client->Send<std::string>(Request());
  EXPECT_EQ(FailureOf(text), nullptr);
  // A string is delivered as received. It is not parsed, or this text would fail as JSON.
  EXPECT_EQ(*text.Result(), "as it is");
}

TEST_F(HttpClients, MayBeCalledOnAnyThread) {
  _server.Answer("GET /status", {.Body = "{}"});
  std::optional<Task<std::shared_ptr<const TradingStatus>>> answer;
  // The client is made in the capture, on the test's own thread, and Send runs on the other one.
  // After the join the server has still seen nothing: the call merely hands the work over, and the
  // main thread sends it later.
  std::thread([&, client = Client()] { answer = client->Send<TradingStatus>(Request()); }).join();
  EXPECT_TRUE(_server.Sent().empty());
  EXPECT_EQ(FailureOf(*answer), nullptr);
  EXPECT_NE(answer->Result(), nullptr);
}

TEST_F(HttpClients, RefuseRequestsWithoutAddress) {
  const auto nowhere = std::make_shared<api::HttpRequest>();
  // The refusal arrives through the task, like any other failure, so a caller has one place to
  // handle errors.
  EXPECT_EQ(MessageOf(FailureOf(Client()->Send(nowhere))), "Request URL cannot be null or empty (Parameter 'request')");

  const auto promise = Make<PromiseHttpClient>(PlainClient())->Send<const TradingStatus, TradingStatus>(nowhere);
  std::exception_ptr failure;
  promise->Fail([&](std::exception_ptr each) { failure = each; });
  EXPECT_NE(As<ArgumentException>(failure), nullptr);
  // The factory is there to explain answers from the backend. A request that was never sent has
  // none, so it is not asked.
  EXPECT_TRUE(_errors->Asked.empty());
}

TEST_F(HttpClients, KeepPromises) {
  _server.Answer("GET /status", {.Body = ""});
  const auto client = HttpClientFactory(_serializer, TimeSpan::FromSeconds(15)).CreatePromiseHttpClient();
  // Stays null until the promise is kept. The empty body still gives a record, so the wait below
  // can end.
  std::shared_ptr<const TradingStatus> status;
  client->Send<const TradingStatus, TradingStatus>(Request())->Then([&](const auto& each) { status = each; });
  bool isSent = false;
  client->Send(Request())->Then([&] { isSent = true; });
  EXPECT_TRUE(Until([&] { return status && isSent; }));
}

TEST_F(HttpClients, TryAgainWhereThatMayHelp) {
  // Three attempts are allowed in each case, and Attempts is how many the server should see. A
  // broken connection or a 500, 502, 503 or 504 may pass, so it is tried again. For 501, 404, or a
  // body that cannot be unpacked or parsed, a repetition would bring the same result.
  const struct {
    ScriptedAnswer Answer;
    std::size_t Attempts;
    const char* Failure;
  } cases[] = {
      {{.Status = 500}, 3, "WebRequestProtocolException"},
      {{.Status = 502}, 3, "WebRequestProtocolException"},
      {{.Status = 503}, 3, "WebRequestProtocolException"},
      {{.Status = 504}, 3, "WebRequestProtocolException"},
      {{.Status = 501}, 1, "WebRequestProtocolException"},
      {{.Status = 404}, 1, "WebRequestProtocolException"},
      {{.Fault = Mishap::Drop}, 3, "WebRequestNetworkException"},
      {{.Body = "{\"half\":1}", .Fault = Mishap::HalfBody}, 3, "WebRequestNetworkException"},
      {{.Fault = Mishap::Garbage}, 3, "WebRequestNetworkException"},
      {{.Body = "no gzip at all", .Headers = {{"Content-Encoding", "gzip"}}}, 1, "WebRequestDataProcessingException"},
      {{.Body = "{\"duplicate_balance\":"}, 1, "JsonException"},
  };
  for (const auto& [answer, attempts, failure] : cases) {
    SCOPED_TRACE(std::to_string(answer.Status) + " " + answer.Body + " " + std::to_string(int(answer.Fault)));
    UseTransport({});  // the transport would silently retry once on a reused connection
    // The server's list grows over all cases, so each one counts from here.
    const std::size_t before = _server.Sent().size();
    _server.Answer("GET /status", answer);
    EXPECT_THAT(TypeNameOf(FailureOf(PlainClient(3)->Send<TradingStatus>(Request()))), HasSubstr(failure));
    EXPECT_EQ(_server.Sent().size() - before, attempts);
  }

  // The 503 and the dropped connection are used up first. The third and last attempt gets the
  // standing answer, which shows that earlier failures leave no trace in the result.
  _server.Answer("GET /status", {.Body = "{}"});
  _server.AnswerOnce("GET /status", {.Status = 503});
  _server.AnswerOnce("GET /status", {.Fault = Mishap::Drop});
  EXPECT_EQ(FailureOf(PlainClient(3)->Send<TradingStatus>(Request())), nullptr);
}

TEST_F(HttpClients, NameTheTypeThatCouldNotBeRead) {
  _server.Answer("GET /status", {.Body = "<html>"});
  // The type's name appears without its namespace, and the original error follows it.
  EXPECT_THAT(MessageOf(FailureOf(PlainClient()->Send<TradingStatus>(Request()))),
              testing::StartsWith("Unable to parse type TradingStatus, with exception "));
}

TEST_F(HttpClients, LetTheBackendNameItsErrors) {
  const auto client = Client();
  // The code from the header replaces the HTTP error, so callers see 26 and not 404.
  _server.AnswerOnce("GET /status", {.Status = 404, .Headers = {{"X-Error", "26"}}});
  const auto named = FailureOf(client->Send<TradingStatus>(Request()));
  ASSERT_NE(As<ApiException>(named), nullptr);
  EXPECT_EQ(As<ApiException>(named)->ErrorCode, 26);

  _server.AnswerOnce("GET /status", {.Status = 403});
  const auto unnamed = FailureOf(client->Send(Request()));
  ASSERT_NE(As<WebRequestProtocolException>(unnamed), nullptr);
  EXPECT_EQ(As<WebRequestProtocolException>(unnamed)->ResponseCode, 403);

  // This request fails only while its body is read. The factory is asked here too, and its error
  // takes the place of the parse error.
  _server.AnswerOnce("GET /status", {.Body = "[", .Headers = {{"X-Error", "5"}}});
  EXPECT_NE(As<ApiException>(FailureOf(client->Send<TradingStatus>(Request()))), nullptr);

  // No answer arrives, so there is nothing to take a code from. The factory is not asked, and the
  // count stays at the three failures above.
  _server.Answer("GET /status", {.Fault = Mishap::Drop});
  EXPECT_NE(As<WebRequestNetworkException>(FailureOf(client->Send(Request()))), nullptr);
  EXPECT_EQ(_errors->Asked.size(), 3u);
  EXPECT_THAT(_errors->Asked[0], AllOf(HasSubstr("/status: "), HasSubstr("WebRequestProtocolException")));
}

// The backend has collected the rewards, but the gateway gave up waiting for it.
TEST_F(HttpClients, TakeARefusedRepetitionOfWhatIsDoneOnceForSuccess) {
  const struct {
    const char* Path;
    std::vector<int> Statuses;
    // Success needs a listed path, a first attempt that may have been carried out (504) and then a
    // refusal (400). A 400 at once is a real refusal, a second 504 leaves the outcome open, and a
    // payment must not be taken for done on such grounds.
    bool IsSuccess;
  } cases[] = {{"/rewards/collect", {504, 400}, true},
               {"/inbox/external/v1/inbox/item/7", {504, 400}, true},
               {"/rewards/collect", {400}, false},
               {"/rewards/collect", {504, 504}, false},
               {"/payments", {504, 400}, false}};
  for (const auto& [path, statuses, isSuccess] : cases) {
    SCOPED_TRACE(path);
    for (const int each : statuses) {
      // The body is not JSON, so the successful cases also show that the refusal's body is not
      // read as a result.
      _server.AnswerOnce("GET *", {.Status = each, .Body = "no JSON", .Headers = {{"X-Error", "82"}}});
    }
    const auto request = Request(path);
    EXPECT_EQ(FailureOf(Client(2)->Send<TradingStatus>(request)) == nullptr, isSuccess);
    // The mark is set by a second attempt, whatever its outcome. A 400 is not retried, so the case
    // with one status leaves it unset.
    EXPECT_EQ(request->IsRepeated, statuses.size() > 1);
  }
}

TEST_F(HttpClients, GiveUpOnServersThatStall) {
  _server.Answer("GET /status", {.Fault = Mishap::Stall});
  const auto answer = PlainClient(2)->Send<TradingStatus>(Request());
  // Each attempt has 15 seconds of its own. At 14.9 nothing may have changed, and the further 0.2
  // bring it to 15.1, which starts the second attempt or, after that, ends the request.
  for (std::size_t attempt = 1; attempt <= 2; ++attempt) {
    // Waits for the request to arrive before letting time pass, so that the seconds count for this
    // attempt.
    ASSERT_TRUE(Until([&] { return _server.Sent().size() == attempt; }));
    Pass(14.9);
    Frame();
    EXPECT_EQ(_server.Sent().size(), attempt);
    EXPECT_FALSE(answer.IsDone());
    Pass(0.2);
  }
  EXPECT_NE(As<TimeoutException>(FailureOf(answer)), nullptr);
  EXPECT_EQ(_server.Sent().size(), 2u);
}

TEST_F(HttpClients, TakeALateAnswerOnlyWhileItsAttemptRuns) {
  // At 14.9 seconds the first attempt is still running and its answer counts. At exactly 15 it is
  // over, so the first answer is dropped and the second attempt brings the number 2.
  for (const auto& [seconds, balance] : {std::pair(14.9, 1), std::pair(15.0, 2)}) {
    const auto asked = std::make_shared<std::atomic<int>>(0);
    std::promise<void> release;
    // The handler owns the counter and a copy of the shared future, because the server may keep it
    // beyond this round. It blocks until the release. The second attempt then passes straight
    // through, since a shared future stays ready.
    _server.Answer("GET /status", [asked, released = release.get_future().share()](const SentRequest&) {
      const int number = ++*asked;
      released.wait();
      return ScriptedAnswer{.Body = R"({"duplicate_balance":)" + std::to_string(number) + "}"};
    });
    const auto answer = PlainClient(2)->Send<TradingStatus>(Request());
    ASSERT_TRUE(Until([&] { return *asked == 1; }));
    // Time passes before the release, so the answer cannot overtake the limit.
    Pass(seconds);
    release.set_value();
    ASSERT_EQ(FailureOf(answer), nullptr);
    EXPECT_EQ(answer.Result()->DuplicateBalance, balance);
    EXPECT_EQ(*asked, balance);
  }
}

TEST_F(HttpClients, StopWhenCancelled) {
  _server.Answer("GET /status", {.Fault = Mishap::Stall});
  CancellationSource source;
  const auto answer = Client(3)->Send<TradingStatus>(Request(), source.Token());
  ASSERT_TRUE(Until([&] { return !_server.Sent().empty(); }));
  source.Cancel();
  EXPECT_TRUE(IsCancellation(FailureOf(answer)));
  // Two attempts were left, but a cancelled request must not use them, nor have its failure
  // translated.
  EXPECT_EQ(_server.Sent().size(), 1u);
  EXPECT_TRUE(_errors->Asked.empty());
}

TEST_F(HttpClients, TrustOnlyServersThatProveWhoTheyAre) {
  const TestAuthority known;
  const TestAuthority unknown;
  // The transport gets the certificate of one authority. The other is made in the same way, so
  // being known is the only difference between the two servers.
  UseTransport({known.Certificate()});
  for (const bool isKnown : {true, false}) {
    LoopbackServer server((isKnown ? known : unknown).Issue());
    server.Answer("POST /auth", {.Body = "{}"});
    const auto request = std::make_shared<api::HttpRequest>();
    request->Method = "POST";
    request->Url = server.Url("/auth");
    request->Body = "{}";
    const auto failure = FailureOf(PlainClient()->Send<TradingStatus>(request));
    EXPECT_EQ(As<WebRequestNetworkException>(failure) != nullptr, !isKnown);
    // With an unknown issuer the connection ends during the handshake, before the request and its
    // body are sent.
    EXPECT_EQ(server.Sent().size(), isKnown ? 1u : 0u);
  }
}

TEST_F(HttpClients, LogEverythingButSecrets) {
  const auto request = Request("/auth");
  request->Method = "POST";
  // The escaped quote checks that masking does not stop inside a value, and HIDDEN2 without quotes
  // makes the body malformed, so a mask that relied on a JSON parser would fail here.
  request->Body = R"({"name":"Ada \"A\"","api_token" : "HIDDEN\"1","nested":{"receipt_data":HIDDEN2},"last":1})";
  request->AddHeader("Authorization", "Bearer HIDDEN3");
  request->AddHeader("X-Shown", "yes");
  request->AddQueryParameter("api_token", "HIDDEN4");
  request->AddQueryParameter("token", "HIDDEN5");
  // The name is in camel case, so it must be recognised without an underscore before "token".
  request->AddQueryParameter("accessToken", "HIDDEN0");
  request->AddQueryParameter("client", "Android");
  _server.AnswerOnce("POST /auth", {.Body = R"({"jwt":"HIDDEN6","user":{"api_token":"HIDDEN7","level":3}})"});
  // Cut off inside the value: the mask must work without a closing quote, also where an error
  // message might quote the text.
  _server.AnswerOnce("POST /auth", {.Body = R"({"jwt":"HIDDEN8)"});
  _server.AnswerOnce("POST /auth", {.Status = 403, .Body = R"({"jwt":"HIDDEN9"})"});
  const auto client = PlainClient();
  EXPECT_EQ(FailureOf(client->Send(request)), nullptr);
  const std::string url = _server.Url("/auth");
  EXPECT_EQ(
      _platform.Log->Texts(LogKind::Log),
      (std::vector<std::string>{
          "Request " + url + " state changed to InProgress 0\n" +
              R"(Request body: {"name":"Ada \"A\"","api_token" : "***","nested":{"receipt_data":"***"},"last":1})" +
              "\nRequest headers: 2\nAuthorization: ***\nX-Shown: yes\n"
              "Request query parameters: 4\napi_token: ***\ntoken: ***\naccessToken: ***\nclient: Android\n",
          "Request " + url + " state changed to Complete 0\n" +
              R"(Response body: {"jwt":"***","user":{"api_token":"***","level":3}})"}));

  // The same request object is sent three times. Unlike a connection, a request can be used again.
  EXPECT_NE(FailureOf(client->Send<TradingStatus>(request)), nullptr);
  EXPECT_NE(FailureOf(client->Send(request)), nullptr);
  // Two requests failed, but there is one warning: the connection with the unreadable body
  // completed, and only the 403 made a connection fail.
  ASSERT_EQ(_platform.Log->Texts(LogKind::Warning).size(), 1u);
  EXPECT_THAT(_platform.Log->Texts(LogKind::Warning)[0],
              AllOf(HasSubstr(url + " state changed to Failed 1\nException: "), HasSubstr("HTTP error 403")));
  // Covers all three requests, including the error texts of the two failures.
  EXPECT_THAT(Logged(), Not(HasSubstr("HIDDEN")));
}

TEST(HttpClientConfigurations, KnowTheNewestKeys) {
  HttpClientConfiguration configuration("http://host/api");
  // An unknown name gives an empty text instead of an exception.
  EXPECT_EQ(configuration.GetApiKey("api_token"), "");
  configuration.AddApiKey("api_token", "old");
  configuration.AddApiKey("api_token", "new");
  // Adding a key under an existing name replaces it, so a renewed token takes effect without
  // removing the old one.
  EXPECT_EQ(configuration.GetApiKey("api_token"), "new");
}

}  // namespace
}  // namespace qs::network
