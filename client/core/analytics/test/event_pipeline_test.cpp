/*
 * Checks the path from logging an event to the HTTP request it becomes, using a real container
 * with a fake client, clock, coin balance and device. ManualClient records requests and leaves
 * them unanswered, so a test decides when and how a request ends and can look at the state in
 * between. The clock stands still unless a test moves it, which makes timestamps predictable.
 * Failures that nobody awaits are gathered in reported through a shared hook, which the fixture
 * installs and removes.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/completion_source.h"
#include "base/container.h"
#include "client/core/analytics/analytics_event_service.h"
#include "client/core/analytics/analytics_sender.h"
#include "client/core/analytics/coin_balance_provider.h"
#include "client/core/device/device_data_provider.h"
#include "client/core/device/testing/fake_device_data_provider.h"
#include "client/core/network/http_client_configuration.h"
#include "client/core/utils/timing/time.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::analytics {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Keeps each request open until the test ends it.
class ManualClient final : public Object, public api::IHttpClient {
 public:
  // Requests and Answers grow together, so Answers[n] settles Requests[n].
  Task<> Send(std::shared_ptr<api::HttpRequest> request, CancellationToken) override {
    Requests.push_back(std::move(request));
    return Answers.emplace_back().GetTask();
  }
  Task<std::shared_ptr<const void>> SendFor(api::AnswerType, std::shared_ptr<api::HttpRequest>,
                                            CancellationToken) override {
    throw InvalidOperationException("Nobody reads what the event log answers.");
  }

  std::vector<std::shared_ptr<api::HttpRequest>> Requests;
  std::vector<CompletionSource<>> Answers;
};

class GameClock final : public Object, public utils::ITime {
 public:
  DateTime Now() const override { return Moment; }
  TimeSpan GetUtcOffset() const override { return Offset; }
  void Resync(DateTime) override {}
  void SyncDeviceElapsedTime(TimeSpan) override {}

  // The quarter second shows whether fractions survive into the JSON, where .25Z is expected.
  DateTime Moment = DateTime::ParseIso("2026-03-02T12:00:00.25Z");
  TimeSpan Offset;
};

class Coins final : public Object, public ICoinBalanceProvider {
 public:
  // Larger than a signed 32-bit integer can hold (2,147,483,647), so a narrowing on the way would
  // change the expected value.
  std::int64_t CoinBalance() const override { return 5'000'000'000; }
};

class EventPipeline : public testing::Test {
 protected:
  EventPipeline() {
    configuration->AddApiKey("api_token", "secret");
    // Registers the fixture's own objects, so the tests can steer the same client and clock that
    // the pipeline uses.
    container->Instance(client).As<api::IHttpClient>();
    container->Instance(configuration).As<api::IReadableHttpClientConfiguration>();
    container->Instance(clock).As<utils::ITime>();
    container->Bind<device::FakeDeviceDataProvider>().As<device::IDeviceDataProvider>();
    container->Instance(coins).As<ICoinBalanceProvider>();
    for (const char* each : {"AnalyticsEventFactory", "AnalyticsEventService", "AnalyticsSender"}) {
      app::BindSlot(*container, each);
    }
    UnobservedTaskFailures() += watch;
  }
  ~EventPipeline() override {
    // The callback captures this, so the shared hook must not keep it beyond the life of the
    // fixture.
    UnobservedTaskFailures() -= watch;
    client->Answers.clear();  // an open request keeps its sender alive
  }

  IAnalyticsEventService& Service() { return container->Get<IAnalyticsEventService>(); }

  // The sent events, parsed as the backend would parse them.
  std::vector<Json> Sent() const {
    std::vector<Json> events;
    // The first form field holds the event JSON. Mobile payload requests put plain values there,
    // so this helper suits event requests alone.
    for (const auto& each : client->Requests) events.push_back(Json::Parse(each->FormParameters()->at(0).Value));
    return events;
  }
  std::vector<std::string> SentNames() const {
    std::vector<std::string> names;
    for (const Json& each : Sent()) names.push_back(each["action_type"].As<std::string>());
    return names;
  }

  // Declared first, so it is built before the other members and destroyed after them.
  const FakePlatform platform;
  const std::shared_ptr<ManualClient> client = Make<ManualClient>();
  const std::shared_ptr<network::HttpClientConfiguration> configuration =
      Make<network::HttpClientConfiguration>("https://a.test/api");
  const std::shared_ptr<GameClock> clock = Make<GameClock>();
  const std::shared_ptr<Coins> coins = Make<Coins>();
  const std::shared_ptr<Container> container = Make<Container>();
  std::vector<std::string> reported;
  const Callback<std::exception_ptr> watch{
      [this](const std::exception_ptr& each) { reported.push_back(MessageOf(each)); }};
};

TEST_F(EventPipeline, PostsEachEventAsAForm) {
  Service().Initialise();
  EventData event = container->Get<IAnalyticsSender>().CreateDefaultEvent("spun");
  event.AddCustomArgument("game", 12);
  event.AddCustomArgument("session", "a\"b");
  // Setting game again replaces 12 with 13 and keeps its place: arg_game still comes before
  // arg_session.
  event.AddCustomArgument("game", 13);
  container->Get<IAnalyticsSender>().LogEvent(event);

  // Stops the test here if nothing was sent, because the next line reads element 0.
  ASSERT_EQ(client->Requests.size(), 1u);
  const api::HttpRequest& request = *client->Requests[0];
  EXPECT_EQ(request.Method + " " + request.Url + " " + request.RelativeUrl,
            "POST https://a.test/api/events/log /events/log");
  EXPECT_THAT(*request.Headers(), ElementsAre(api::NameValue{"Content-Type", "application/x-www-form-urlencoded"}));
  EXPECT_THAT(*request.QueryParameters(), ElementsAre(api::NameValue{"api_token", "secret"}));
  EXPECT_THAT(
      *request.FormParameters(),
      ElementsAre(api::NameValue{
          "events", R"({"timestamp":"2026-03-02T12:00:00.25Z","location":null,"action_type":"spun","item_id":null,)"
                    R"("item_type":null,"argument_type":"balance","argument_change":0,"argument_new_value":5000000000,)"
                    R"("device_os":"Android OS 13","network":null,"device_high_level":"Test Phone","game_name":null,)"
                    R"("additional_data":null,"arg_game":13,"arg_session":"a\"b"})"}));
}

TEST_F(EventPipeline, TellsAbsentArgumentsFromUnmentionedOnes) {
  Service().Initialise();
  Service().SendAnalyticsEvent("a", "type", "id").Ignore();
  // An explicit nullopt gives a null argument type, while leaving the argument out gives balance.
  // Both still report the coin balance as the new value.
  Service().SendAnalyticsEvent("b", "type", "id", std::nullopt).Ignore();
  // A given 0 counts as a value and isn't replaced by the balance of 5000000000.
  Service().SendAnalyticsEvent("c", "type", "", "gems", -3, 0).Ignore();
  std::vector<std::string> arguments;
  for (const Json& each : Sent()) {
    const JsonArray its{each["item_id"], each["argument_type"], each["argument_change"], each["argument_new_value"]};
    arguments.push_back(Json(its).ToString());
  }
  EXPECT_THAT(arguments,
              ElementsAre(R"(["id","balance",0,5000000000])", R"(["id",null,0,5000000000])", R"(["","gems",-3,0])"));
}

TEST_F(EventPipeline, HoldsEventsUntilTheBackendIsKnown) {
  Service().SetLocation("Preloader");
  for (const char* each : {"first", "second", "third"}) {
    const Task<> sent = Service().SendAnalyticsEvent(each, {}, {});
    // A queued event is finished for the caller at once, before it is posted.
    EXPECT_TRUE(sent.IsDone() && !sent.IsFailed());
  }
  EXPECT_THAT(client->Requests, IsEmpty());
  EXPECT_THAT(platform.Log->Texts(LogKind::Log).at(0),
              HasSubstr("Trying to send event before initialisation, adding to the queue: class EventData {\n"
                        "  Timestamp: 03/02/2026 12:00:00\n  Location: Preloader\n  ActionType: first\n  ItemId: \n"));

  Service().SetLocation("Lobby");
  // Moves to 12:05, after the events were queued. The checks below still expect 12:00 and
  // Preloader, because both are taken when the event is created.
  clock->Moment = clock->Moment + TimeSpan::FromMinutes(5);
  Service().Initialise();
  Service().Initialise();
  Service().SendAnalyticsEvent("direct", {}, {}).Ignore();
  // The queue waits for an answer between events, so second is held back, while direct, sent after
  // initialisation, doesn't queue. The repeated Initialise starts no second pass.
  EXPECT_THAT(SentNames(), ElementsAre("first", "direct"));
  EXPECT_EQ(Sent()[0]["location"], "Preloader");
  EXPECT_EQ(Sent()[0]["timestamp"], "2026-03-02T12:00:00.25Z");

  // A failed event does not block the next ones.
  client->Answers[0].TrySetException(std::make_exception_ptr(Exception("no network")));
  EXPECT_THAT(reported, ElementsAre("no network"));
  EXPECT_THAT(SentNames(), ElementsAre("first", "direct", "second"));
  // Index 1 belongs to direct, so second is answer 2 and third is answer 3.
  client->Answers[2].TrySetResult();
  client->Answers[3].TrySetResult();
  EXPECT_THAT(SentNames(), ElementsAre("first", "direct", "second", "third"));
}

TEST_F(EventPipeline, NeverFailsWhoeverLogs) {
  Service().Initialise();
  auto& sender = container->Get<IAnalyticsSender>();
  sender.LogEvent(sender.CreateDefaultEvent("lost"));
  // LogEvent has returned by now, so the failure can't reach its caller and shows up in reported.
  client->Answers[0].TrySetException(std::make_exception_ptr(Exception("no network")));
  EXPECT_THAT(reported, ElementsAre("no network"));
}

TEST_F(EventPipeline, SendsFactsAboutTheInstallation) {
  configuration->AddApiKey("api_token", "");
  // Minus 210 minutes is minus 3.5 hours, which is sent as -3: the fraction is cut off towards
  // zero.
  clock->Offset = TimeSpan::FromMinutes(-210);
  Service().SendMobilePayload({{"idfa", "7"}, {"nothing", ""}}).Ignore();
  // An offset given by the caller wins over the one from the clock, and the second argument
  // replaces payload as the field prefix.
  Service().SendMobilePayload({{"utcOffset", "9"}}, "deeplink").Ignore();

  const api::HttpRequest& request = *client->Requests[0];
  EXPECT_EQ(request.Url, "https://a.test/api/mobile_payload");
  EXPECT_FALSE(request.QueryParameters());
  EXPECT_THAT(*request.FormParameters(),
              ElementsAre(api::NameValue{"payload[idfa]", "7"}, api::NameValue{"payload[utcOffset]", "-3"}));
  EXPECT_THAT(*client->Requests[1]->FormParameters(), ElementsAre(api::NameValue{"deeplink[utcOffset]", "9"}));
}

}  // namespace
}  // namespace qs::analytics
