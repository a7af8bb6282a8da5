#include <gmock/gmock.h>

#include "api/runtime/rest_client.h"
#include "api/shared/records.h"
#include "base/json.h"
#include "client/core/network/api_factory.h"
#include "client/core/network/data_router.h"
#include "client/core/network/meridial_communication_service.h"
#include "client/core/network/meridial_service.h"
#include "client/core/network/parsing_exception.h"
#include "client/core/network/test/backend_test.h"
#include "client/core/network/version_required_exception.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/core/utils/timing/time.h"

namespace qs::network {
namespace {

using namespace api::init;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::Pair;

constexpr const char* kInstalled = R"({"user":{"api_token":"S3CRET"}})";
constexpr const char* kNothingButSettings = R"({"settings":{"server_time":"2026-03-02T15:00:00Z"}})";

class Starting : public BackendTest {
 protected:
  Task<std::shared_ptr<IInitData>> Init(IMeridialService::Payload payload = {}) {
    return Get<IMeridialService>().Init(_host, "5.1", "", std::move(payload));
  }

  template <class T>
  void Hear(const char* name) {
    Get<IDataRouterService>().Subscribe<T>([this, name](const auto&) { _heard.push_back(name); });
  }

  std::vector<std::string> _heard;
};

TEST_F(Starting, InstallsOverTlsAndPublishesAllPartsInTheirOrder) {
  const TestAuthority authority;
  UseTransport({authority.Certificate()});
  LoopbackServer server(authority.Issue());
  server.AnswerOnce("POST /api/install", {.Status = 503});
  server.Answer("POST /api/install", {.Body = kInstalled});
  server.Answer("GET /*ping", {.Body = ""});
  server.Answer("POST /api/init", {.Body = R"({
    "ab_testing": [], "user": {}, "bonuses": [], "upsale_wheel_multipliers": [], "game_categories": [],
    "jackpots_templates": [], "jackpots_wins": [], "account_status": {}, "levels": [{}], "tutorial": {},
    "common_assets": [], "themes": [], "lobby_components_json": [], "allocated_items": [{}], "drip_packages": [],
    "settings": {"server_time": "2026-03-02T15:00:00Z", "feature_flags": [], "jackpots": {}, "websocket": {},
      "crm": {}, "tolvar": {}, "timeout": {}, "payments": {}, "appsflyer": {}, "intercomio": {}, "game_updates": {}}
  })"});
  Compose(server.Url());

  Hear<IInitData>("everything");
  Hear<IGameUpdateConfiguration>("updates");
  Hear<IIntercomIoConfiguration>("intercom");
  Hear<IAppsflyerConfiguration>("appsflyer");
  Hear<IPaymentsConfiguration>("payments");
  Hear<ITimeoutConfiguration>("timeout");
  Hear<ITolvarConfiguration>("tolvar");
  Hear<ICrmConfiguration>("crm");
  Hear<IWebSocketConfiguration>("websocket");
  Hear<IJackpotConfiguration>("jackpots");
  Hear<RecordList<api::shared::IDripPackage>>("drips");
  Hear<RecordList<api::shared::IAllocatedItem>>("items");
  Hear<RecordList<api::assets::ILobbyComponentJson>>("lobby");
  Hear<RecordList<api::shared::ITheme>>("themes");
  Hear<RecordList<ICommonAsset>>("assets");
  Hear<ITutorialConfiguration>("tutorial");
  Hear<ISettings>("settings");
  Hear<RecordList<ILevel>>("levels");
  Hear<IAccountStatus>("account");
  Hear<RecordList<const JackpotWin>>("wins");
  Hear<RecordList<IJackpotTemplate>>("templates");
  Hear<RecordList<IGameCategory>>("categories");
  Hear<RecordList<api::payments::IUpsaleWheelMultiplier>>("multipliers");
  Hear<RecordList<api::bonuses::IBonus>>("bonuses");
  Hear<api::shared::IPlayer>("player");
  Hear<RecordList<IFeatureFlag>>("flags");
  Hear<RecordList<IAbTest>>("tests");

  const auto start = Init({{"api_version", "1"}, {"store", "main"}});
  ASSERT_TRUE(Until([&] { return !server.Sent("GET /api/ping").empty(); }));  // before any settings have come
  ASSERT_TRUE(Until([&] {
    Pass(0.004);  // small steps, so that no request times out
    return start.IsDone();
  }));
  ASSERT_EQ(FailureOf(start), nullptr);

  EXPECT_THAT(_heard, ElementsAre("tests", "flags", "player", "bonuses", "multipliers", "categories", "templates",
                                  "wins", "account", "levels", "settings", "tutorial", "assets", "themes", "lobby",
                                  "items", "drips", "jackpots", "websocket", "crm", "tolvar", "bonuses", "timeout",
                                  "payments", "appsflyer", "intercom", "updates", "everything"));
  EXPECT_GE(Get<utils::ITime>().Now(), DateTime(2026, 3, 2, 15));
  EXPECT_EQ(_context->Token, "S3CRET");

  ASSERT_EQ(server.Sent("POST /api/install").size(), 2u);
  const SentRequest install = server.Sent("POST /api/install").back();
  EXPECT_TRUE(install.Query.empty());
  const Json phone = Json::Parse(install.Body);
  EXPECT_EQ(phone["client"].Or(""), "Android");
  EXPECT_EQ(phone["version"].Or(""), "5.1");
  EXPECT_EQ(phone["device_id_three"].Or(""), "third");
  EXPECT_EQ(phone["known_deleted_user"].Or(""), "false");
  EXPECT_THAT(server.Sent("POST /api/init").at(0).Query,
              ElementsAre(Pair("version", "5.1"), Pair("client", "Android"), Pair("api_version", "2"),
                          Pair("store", "main"), Pair("api_token", "S3CRET")));
  EXPECT_THAT(Logged(), Not(HasSubstr("S3CRET")));
}

TEST_F(Starting, LogsNoRequestsInAReleasedBuild) {
  Compose(_server.Url(), false);
  _server.Answer("POST /api/install", {.Body = kInstalled});
  _server.Answer("POST /api/init", {.Body = kNothingButSettings});
  EXPECT_EQ(FailureOf(Init()), nullptr);
  EXPECT_THAT(Logged(), Not(HasSubstr("/api/in")));
}

TEST_F(Starting, InstallsOnlyWhereThatIsDue) {
  Compose(_server.Url());
  _server.Answer("GET /api/ping", {.Body = ""});
  _server.Answer("POST /api/install", {.Body = R"({"user":{"api_token":"new"}})"});
  _server.Answer("POST /api/init", {.Body = kNothingButSettings});

  _context->Token = "old";  // restored from a backup, without the install cookie
  EXPECT_EQ(FailureOf(Init()), nullptr);
  EXPECT_EQ(Json::Parse(_server.Sent("POST /api/install").at(0).Body)["api_token"].Or(""), "old");
  EXPECT_EQ(_server.Sent("POST /api/init").back().Parameter("api_token"), "new");

  EXPECT_EQ(FailureOf(Init()), nullptr);
  EXPECT_EQ(_server.Sent("POST /api/install").size(), 1u);

  _server.Answer("POST /api/platform_accounts/deactivate", {.Body = "{}"});
  EXPECT_EQ(FailureOf(Get<IMeridialService>().DeactivatePlatformAccount()), nullptr);
  EXPECT_EQ(_server.Sent("POST /api/platform_accounts/deactivate").at(0).Parameter("api_token"), "new");
  EXPECT_EQ(_context->Token, std::nullopt);
  _server.Answer("POST /api/game_updates", {.Body = "{}"});
  EXPECT_EQ(FailureOf(Get<IMeridialService>().GameUpdateCall({})), nullptr);
  EXPECT_TRUE(_server.Sent("POST /api/game_updates").at(0).Query.empty());
  EXPECT_EQ(FailureOf(Init()), nullptr);
  EXPECT_EQ(_server.Sent("POST /api/install").size(), 2u);
}

TEST_F(Starting, EndsWithTheFailureThatTheBackendMeans) {
  const struct {
    const char* Route;
    ScriptedAnswer Answer;
    const char* Failure;
  } cases[] = {
      {"POST /api/install", {.Body = R"({"version":{"required":{"upgrade_url":"store"}}})"}, "VersionRequired"},
      {"POST /api/install", {.Body = "{}"}, "InvalidOperation"},
      {"POST /api/init", {.Body = R"({"settings":{},"version":{"required":{}}})"}, "VersionRequired"},
      {"POST /api/install", {.Body = "null"}, "InvalidOperation"},
      {"POST /api/init", {.Body = R"({"levels":[]})"}, "InvalidOperation"},
      {"POST /api/init", {.Body = "null"}, "InvalidOperation"},
      {"POST /api/init", {.Body = "{\"levels\":"}, "ParsingException"},
      {"POST /api/init", {.Status = 403, .Headers = {{"ov_error_code", "29"}, {"Ov_Error_Message", "soon"}}}, "Api"},
      {"POST /api/init", {.Status = 403, .Headers = {{"OV_ERROR_CODE", "29"}}}, "WebRequestProtocol"},
      {"POST /api/init", {.Status = 403, .Headers = {{"OV_ERROR_CODE", "x"}, {"OV_ERROR_MESSAGE", ""}}}, "Format"},
  };
  Compose(_server.Url());
  Hear<RecordList<ILevel>>("levels");
  Hear<IInitData>("everything");
  const DateTime before = Get<utils::ITime>().Now();
  for (const auto& [route, answer, failure] : cases) {
    SCOPED_TRACE(answer.Body + failure);
    _context->Token.reset();
    _server.Answer("POST /api/install", {.Body = kInstalled});
    _server.Answer(route, answer);
    const auto thrown = FailureOf(Init());
    EXPECT_THAT(TypeNameOf(thrown), HasSubstr(failure));
    if (const auto* api = As<ApiException>(thrown)) {
      EXPECT_EQ(api->ErrorCode, As<VersionRequiredException>(thrown) ? 5 : 29);
    }
  }
  EXPECT_TRUE(_heard.empty());
  EXPECT_EQ(Get<utils::ITime>().Now(), before);
}

TEST_F(Starting, EndsWithTheNetworksFailureAfterTheLastAttempt) {
  const TestAuthority known;
  UseTransport({known.Certificate()});
  LoopbackServer stalling(known.Issue());
  LoopbackServer stranger(TestAuthority().Issue());
  LoopbackServer misnamed(known.Issue("elsewhere.test"));
  LoopbackServer expired(known.Issue("127.0.0.1", TestAuthority::Validity::Expired));
  stalling.Answer("POST /api/init", {.Fault = Mishap::Stall});
  Compose(_server.Url());
  _context->SetApiToken("S3CRET");
  _server.Answer("GET /api/ping", {.Body = ""});

  for (LoopbackServer* server : {&stalling, &stranger, &misnamed, &expired}) {
    _host = server->Url();
    const auto start = Init();
    std::size_t stalled = 0;
    ASSERT_TRUE(Until([&] {
      // Time out only attempts that reached the server; otherwise advance just enough for the retry delays.
      const std::size_t arrived = server->Sent().size();
      Pass(std::exchange(stalled, arrived) < arrived ? 15 : 0.004);
      return start.IsDone();
    }));
    const bool isTrusted = server == &stalling;
    EXPECT_EQ(TypeNameOf(FailureOf(start)), isTrusted ? "TimeoutException" : "WebRequestNetworkException");
    EXPECT_EQ(server->Sent().size(), isTrusted ? 3u : 0u);
  }
  EXPECT_THAT(Logged(), testing::AllOf(HasSubstr("state changed to Failed 3"), Not(HasSubstr("S3CRET"))));
}

TEST_F(Starting, GameUpdatesBringWhatWasAskedFor) {
  Compose(_server.Url());
  _server.Answer("POST /api/game_updates", {.Body = R"({"user":{},"levels":[],"bonuses":[],"allocated_items":[]})"});
  Hear<IGameUpdate>("everything");
  Hear<RecordList<ILevel>>("levels");
  Hear<RecordList<api::shared::IAllocatedItem>>("items");
  Hear<RecordList<api::bonuses::IBonus>>("bonuses");
  Hear<api::shared::IPlayer>("player");
  EXPECT_EQ(FailureOf(Get<IMeridialService>().GameUpdateCall({.User = true, .BonusTypes = {"a", "b"}, .GameId = 7})),
            nullptr);
  EXPECT_THAT(_heard, ElementsAre("player", "bonuses", "items", "levels", "everything"));
  EXPECT_EQ(_server.Sent("POST /api/game_updates").at(0).Body,
            "global_vault=false&user_info=true&bonus=false&jackpots=false&game_categories=false&levels=false&game_id=7"
            "&uncollected_rewards=false&allocated_items=false&piggy_bank=false&bonus_type%5B%5D=a&bonus_type%5B%5D=b"
            "&progression_meter=false");
}

TEST_F(Starting, InitDataLeadsToTheOtherBackends) {
  struct Client final : api::RestClient {
    using RestClient::RestClient;
    std::shared_ptr<api::HttpRequest> Ask() {
      auto request = NewRequest("GET", "/event");
      AddApiToken(*request);
      return request;
    }
  };
  Compose("http://main");
  _context->Token = "token";
  auto& factory = Get<ApiFactory>();
  factory.BindLiveOpsApi<Client, Client>();
  const auto publish = [&](std::shared_ptr<Settings> settings) {
    auto data = std::make_shared<InitData>();
    data->Settings = std::move(settings);
    Get<IDataRouterService>().Publish<IInitData>(std::move(data));
  };
  publish(std::make_shared<Settings>());
  EXPECT_FALSE(factory.LiveOpsConfigured().Value());
  EXPECT_FALSE(factory.ApiGatewayConfigured().Value());

  const auto settings = std::make_shared<Settings>();
  const auto liveOps = std::make_shared<LiveOpsConfiguration>();
  liveOps->LiveopsServerUrl = "http://events";
  settings->Liveops = liveOps;
  settings->ApiGatewayBaseUrl = "http://gateway/";
  publish(settings);
  EXPECT_TRUE(factory.LiveOpsConfigured().Value());
  EXPECT_TRUE(factory.ApiGatewayConfigured().Value());
  const auto request = _container->Get<Client>().Ask();
  EXPECT_EQ(request->Url, "http://events/event");
  EXPECT_THAT(*request->QueryParameters(), ElementsAre(api::NameValue{"api_token", "token"}));
  EXPECT_EQ(Get<HttpClientConfiguration>().BaseUrl(), "http://main/api");
  EXPECT_EQ(Get<HttpClientConfiguration>().GetApiKey("api_token"), "token");
}

TEST_F(Starting, CompletesRequestsThatNoGeneratedClientMade) {
  Compose(_server.Url());
  _server.Answer("* /api/games", {.Body = "[]"});
  auto& service = Get<MeridialCommunicationService>();
  service.SetApiToken("token");
  const auto request = std::make_shared<api::HttpRequest>();
  EXPECT_THAT(MessageOf(FailureOf(service.Send(request))), HasSubstr("at the same time!"));
  request->RelativeUrl = "/games";
  request->Method = "POST";
  const auto body = std::make_shared<IVersionControl>(VersionControl{.VarVersion = "5"});
  EXPECT_EQ(FailureOf(service.Send<std::string>(request, body)), nullptr);
  EXPECT_EQ(FailureOf(service.Send<std::string>(request, body)), nullptr);  // URL and token are already set
  for (const SentRequest& each : _server.Sent("POST /api/games")) {
    EXPECT_THAT(each.Query, ElementsAre(Pair("api_token", "token")));
    EXPECT_EQ(Json::Parse(each.Body)["version"].Or(""), "5");
  }
  EXPECT_EQ(_server.Sent("POST /api/games").size(), 2u);

  service.SetBaseUrl("");
  EXPECT_THAT(MessageOf(FailureOf(service.Send(std::make_shared<api::HttpRequest>()))),
              HasSubstr("Base URL cannot be"));
}

}  // namespace
}  // namespace qs::network
