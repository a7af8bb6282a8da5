/*
 * Checks the requests that the example API clients build and the answers they parse, with no
 * network involved. The fixture gives a scripted HTTP client and a fixed configuration to the
 * client under test, and each test makes a call and then inspects the recorded request. An answer
 * text must be set before the call, because it is parsed while the request is being sent.
 */
#include <gtest/gtest.h>

#include "api/example/client.h"
#include "api/test/scripted_client.h"

namespace qs::api {

using namespace example;

namespace {

class RestClientTest : public testing::Test {
 protected:
  std::shared_ptr<ScriptedClient> _http = std::make_shared<ScriptedClient>();
  std::shared_ptr<Configuration> _configuration = std::make_shared<Configuration>();
  std::shared_ptr<IExampleApi> _api = Make<ExampleApi>(_http, _configuration);
};

TEST_F(RestClientTest, AsksWithPathAndQueryAndReadsTheAnswer) {
  _http->Answer = R"({"in_game": {"value": 5}})";
  CancellationSource source;
  const auto wins = _api->GetWins("slots", 7, Mood::Bad, {1, 2}, source.Token());
  EXPECT_EQ(wins.Result()->InGame->Value, 5);
  EXPECT_EQ(_http->Token, source.Token());

  const HttpRequest& sent = *_http->Sent;
  EXPECT_EQ(sent.Method, "GET");
  EXPECT_EQ(sent.RelativeUrl, "/wins/slots/7");
  EXPECT_EQ(sent.Url, "http://host/api/wins/slots/7");
  // Each list element becomes its own ids[] pair, and the configured key comes last as api_token.
  EXPECT_EQ(sent.QueryParameters(),
            (NameValues{{"mood", "bad"}, {"ids[]", "1"}, {"ids[]", "2"}, {"api_token", "secret"}}));
  EXPECT_FALSE(sent.Headers() || sent.HasData());
}

TEST_F(RestClientTest, LeavesOutWhatIsNotGiven) {
  _configuration->Key = "";
  Spawn(_api->GetWins("", 7, std::nullopt, {}));
  // An empty game leaves its placeholder in the path, while 7 is filled in.
  EXPECT_EQ(_http->Sent->Url, "http://host/api/wins/{game}/7");
  // The query list exists but holds nothing: nullopt drops mood, the empty list drops ids[] and
  // the empty key drops api_token.
  EXPECT_TRUE(_http->Sent->QueryParameters()->empty());
}

TEST_F(RestClientTest, SendsARecordAsJson) {
  _http->Answer = R"([{"name": "x"}])";
  const auto items = _api->SaveItem({.Amount = 3}, true);
  EXPECT_EQ(items.Result()->at(0)->GetName(), "x");
  EXPECT_EQ(_http->Sent->Method, "POST");
  EXPECT_EQ(_http->Sent->Body, R"({"amount":3,"unit":null})");
  EXPECT_EQ(_http->Sent->Headers(), (NameValues{{"Content-Type", "application/json"}}));
}

TEST_F(RestClientTest, SendsAFormWithoutCredentials) {
  Spawn(_api->SendPayload({{"b", "1"}, {"a", "2"}}, false));
  // Map entries keep the order in which they were given, so b stays before a.
  EXPECT_EQ(_http->Sent->FormParameters(), (NameValues{{"payload[b]", "1"}, {"payload[a]", "2"}, {"on", "false"}}));
  EXPECT_FALSE(_http->Sent->QueryParameters());
}

TEST_F(RestClientTest, WaitsForItsBearerToken) {
  const auto authenticator = std::make_shared<Authenticator>();
  const auto logs = Make<ExampleLogsApi>(_http, _configuration, authenticator);
  const auto answer = logs->UploadLog("game", {1, 2}, {});
  EXPECT_FALSE(_http->Sent);
  // The rest of the upload runs before TrySetResult returns, so the next line can expect a
  // finished task without waiting.
  authenticator->Source.TrySetResult("jwt");
  EXPECT_TRUE(answer.IsDone());
  EXPECT_EQ(_http->Sent->Headers(),
            (NameValues{{"Content-Type", "multipart/form-data"}, {"Authorization", "Bearer jwt"}}));
  EXPECT_EQ(_http->Sent->FileParameters(), (FileParameters{{"file", Bytes{1, 2}}}));
  EXPECT_FALSE(_http->Sent->QueryParameters());
}

TEST_F(RestClientTest, IsMadeByTheContainer) {
  const auto container = Make<Container>();
  // Both instances are registered under interfaces, not under their own types, and the API is
  // requested through its interface too.
  container->Instance(_http).As<IHttpClient>();
  container->Instance(_configuration).As<IReadableHttpClientConfiguration>();
  container->Bind<ExampleApi>().AsAllInterfaces();
  Spawn(container->Get<IExampleApi>().SendPayload({}, true));
  EXPECT_TRUE(_http->Sent);
}

}  // namespace
}  // namespace qs::api
