/*
 * Checks the insights about loading steps and sessions, and the publisher of in-game events. The
 * insight tests build the models from their production slots on a fake platform, with a test clock
 * for time and a recorder in place of the monitoring service. Replacing the container plays the
 * part of a restart, while the platform keeps the stored data. The last test needs no models: it
 * sends events through a publisher and reads the outcome from the log lines of the kit.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/container.h"
#include "base/log/kit_log.h"
#include "client/core/analytics/insights_model.h"
#include "client/core/analytics/kit/event_enrichers.h"
#include "client/core/analytics/kit/event_targets.h"
#include "client/core/analytics/loading_funnel_insights_model.h"
#include "client/core/analytics/session_model.h"
#include "client/core/device/application_context.h"
#include "client/core/device/device_services.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/test_clock.h"

namespace qs::analytics {
namespace {

using testing::ElementsAre;

class Insights : public testing::Test {
 protected:
  Insights() {
    // Installed before the container exists, so that no model can read the real time.
    Clock::Use(clock);
    device::AddDeviceFacts(*platform.Java);
    StartProcess();
  }
  // The clock is set for the whole process, so it has to be taken out before the next test.
  ~Insights() override { Clock::Use(nullptr); }

  // Simulates a new process on the same device; stored data is kept.
  void StartProcess() {
    // Dropping the old container lets go of its models. The platform and the recorder are members
    // of the fixture and carry on.
    container = Make<Container>();
    container->Instance(monitoring).As<monitoring::INewRelicFunnelService>();
    for (const char* each : {"PersistentStoreManager", "PersistentStoreModel", "SessionModel", "InsightsModel",
                             "LoadingFunnelInsightsModel"}) {
      app::BindSlot(*container, each);
    }
  }
  // Looked up on each call, so after StartProcess it returns the model of the new container.
  ILoadingFunnelInsightsModel& Funnel() { return container->Get<ILoadingFunnelInsightsModel>(); }
  std::string TakeLog() {
    std::string log;
    for (const auto& each : std::exchange(monitoring->Events, {})) log += each.Name + Json(each.Payload).ToString();
    return log;
  }

  const FakePlatform platform;
  const std::shared_ptr<TestClock> clock = std::make_shared<TestClock>();
  const std::shared_ptr<monitoring::RecordingFunnelService> monitoring = Make<monitoring::RecordingFunnelService>();
  std::shared_ptr<Container> container;
};

TEST_F(Insights, TellHowLongAStepOfLoadingTook) {
  Funnel().StartTracking("LoadLobbyAssets");
  EXPECT_EQ(TakeLog(), R"(LoadingFunnel{"lf_source":"LoadLobbyAssets","lf_status":"Beginning",)"
                       R"("session_count":1,"session_type":"New"})");
  // Only whole seconds are reported, and they are cut off rather than rounded: 75.9 gives 75.
  clock->Advance(TimeSpan::FromSeconds(75.9));
  Funnel().StopTracking("LoadLobbyAssets", true);
  EXPECT_EQ(TakeLog(), R"(LoadingFunnel{"lf_source":"LoadLobbyAssets","lf_status":"Success","lf_seconds_taken":75,)"
                       R"("session_count":1,"session_type":"New"})");
  // The step has not been started again since its last stop, so the failure below is still
  // reported, with 0 seconds. The session count stays at 1 because a reset is not a new process.
  for (const auto& each : container->All<IResettable>()) each->Reset();
  Funnel().StopTracking("LoadLobbyAssets", false, "late", 0.5f);
  EXPECT_EQ(TakeLog(), R"(LoadingFunnel{"lf_source":"LoadLobbyAssets","lf_status":"Failure","lf_seconds_taken":0,)"
                       R"("lf_message":"late","lf_progress":0.5,"session_count":1,"session_type":"New"})");
}

TEST_F(Insights, FollowPromises) {
  const auto outcome = Make<Promise<>>();
  // Runs inside TrackEvent, so the check in it proves that the beginning is logged before the work
  // starts.
  const auto task = [&] {
    EXPECT_THAT(TakeLog(), testing::HasSubstr("Beginning"));
    return outcome;
  };
  EXPECT_EQ(Funnel().TrackEvent(task, "step"), outcome);
  // The last progress before the failure is sent along with the message of the exception.
  outcome->ReportProgress(0.25f);
  outcome->ReportFail(std::make_exception_ptr(Exception("broken")));
  EXPECT_THAT(TakeLog(), testing::HasSubstr(R"("lf_message":"broken","lf_progress":0.25)"));

  // Covers a promise that is complete before it is tracked: success is logged without any further
  // event.
  const auto done = Make<Promise<>>();
  done->Dispatch();
  Funnel().TrackEvent(done, "step");
  EXPECT_THAT(TakeLog(), testing::HasSubstr("Success"));
}

TEST_F(Insights, CountProcessesAsSessions) {
  EXPECT_TRUE(container->Get<ISessionModel>().IsFirstSession());
  EXPECT_EQ(container->Get<ISessionModel>().SessionCount(), 1);
  StartProcess();
  container->Get<IInsightsModel>().LogInsight(StateMachineInsight("Lobby"));
  EXPECT_EQ(TakeLog(), R"(StateMachine{"sm_state":"Lobby","session_count":2,"session_type":"Returning"})");
  EXPECT_THROW(StateMachineInsight(""), ArgumentException);
}

// An API token without a stored count marks a player who was there before sessions were counted.
// The count then starts at 2, so the player isn't taken for a new one.
TEST_F(Insights, KnowPlayersFromBeforeTheCount) {
  container->Get<device::IApplicationContext>().SetApiToken("token");
  EXPECT_EQ(container->Get<ISessionModel>().SessionCount(), 2);
}

class KitLines final : public kit::ILogTarget {
 public:
  // Debug lines are left out, since the tests compare the complete list of lines.
  void Log(LogLevel logLevel, const std::string& message) override {
    if (logLevel != LogLevel::Debug) Lines.push_back(message);
  }
  std::vector<std::string> Lines;
};

class Nothing final : public kit::IEventEnricher {
 public:
  // The braces make an empty optional, not an empty object. The publisher skips such an enricher,
  // logs its name and keeps the event as it was.
  std::optional<JsonObject> Enrich(const JsonObject&, const kit::EventChannel&) override { return {}; }
};
class BrokenTarget final : public kit::IEventTarget {
 public:
  // The failure arrives through the promise and not as a thrown exception.
  std::shared_ptr<IPromise<>> SendEvent(const JsonObject&, const kit::EventChannel&) override {
    const auto promise = Make<Promise<>>();
    promise->ReportFail(std::make_exception_ptr(Exception("full")));
    return promise;
  }
};

TEST_F(Insights, InGameEventsReachWhoeverWantsThem) {
  const auto log = std::make_shared<KitLines>();
  kit::Log::LoggerInstance().AddTarget(log);
  kit::EventsPublisher publisher;
  const JsonObject event{{"eventName", "rewarded_ads_initialised"}, {"isReady", true}};
  publisher.SendInGameEvent(event);
  EXPECT_THAT(std::exchange(log->Lines, {}), ElementsAre("No in-game event targets configured"));

  const auto sinceLaunch = Make<kit::TimeSinceLaunchEventEnricher>();
  // The text for the time since launch has no days, so 26 hours and 5 seconds show as 02:00:05.
  clock->Advance(TimeSpan::FromHours(26) + TimeSpan::FromSeconds(5));
  publisher.AddInGameEventEnricher(Make<kit::EpochTimeEventEnricher>());
  publisher.AddInGameEventEnricher(Make<Nothing>());
  publisher.AddInGameEventEnricher(sinceLaunch);
  // Adding the same enricher again must not put a second time_since_launch into the event.
  publisher.AddInGameEventEnricher(sinceLaunch);
  // Comes before the working target, to show that a failed target does not keep the event from the
  // next one.
  publisher.AddInGameTarget(Make<BrokenTarget>());
  publisher.AddInGameTarget(Make<kit::LogEventTarget>());
  publisher.SendInGameEvent(event);
  // The logger is shared by the whole process, so the target must not stay behind for other tests.
  kit::Log::LoggerInstance().ClearTargets();
  // The clock moved by 26 * 3600 + 5 = 93605 seconds, so the epoch value 1772546405 means that it
  // started at 1772452800.
  EXPECT_THAT(log->Lines,
              ElementsAre("Bypassing event enricher Nothing due to producing a null payload",
                          testing::StartsWith("Failed to send event with channel <null> to target BrokenTarget with "
                                              "exception Exception: full"),
                          "[null] event: {\n  eventName: rewarded_ads_initialised\n  isReady: True\n"
                          "  epoch_seconds: 1772546405\n  time_since_launch: 02:00:05\n}\n"));
}

}  // namespace
}  // namespace qs::analytics
