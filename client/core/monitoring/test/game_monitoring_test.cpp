/*
 * Checks what the game adds to the plain monitoring service: common attributes, the history of
 * interactions, the loyalty program, and the models that switch monitoring on or off. Most tests
 * publish init data through a real data router, let the model under test react at once, and then
 * read the outcome from the vendor's reports, the recorded Java calls or the device's target frame
 * rate. The models must be initialised before the data is published. One test builds the same
 * parts from the application's own composition, and the log filters are tested without a fixture.
 */
#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/log/buffered_log_target.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/testing/fake_ab_test_model.h"
#include "client/core/monitoring/adaptive_performance.h"
#include "client/core/monitoring/handled_exception.h"
#include "client/core/monitoring/impl/adaptive_performance_service.h"
#include "client/core/monitoring/impl/anr_tracking_service.h"
#include "client/core/monitoring/impl/event_duration_tracker_model.h"
#include "client/core/monitoring/impl/interaction_analytics_model.h"
#include "client/core/monitoring/impl/new_relic_funnel_service.h"
#include "client/core/monitoring/log_filter.h"
#include "client/core/monitoring/test/monitoring_test.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/model.h"
#include "engine/testing/device/fake_device.h"

namespace qs::monitoring {
namespace {

using api::init::IInitData;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

// Tests the game's monitoring layer on top of the real service and a scripted vendor.
class GameMonitoringTest : public MonitoringTest {
 protected:
  // The base class has already made the container and the service. Router and experiments have to
  // be registered before the funnel is resolved. The funnel is resolved by interface for the tests
  // and by class for Initialize, so both must give the same object.
  GameMonitoringTest() {
    container->Instance(router).As<network::IDataRouterService>();
    container->Instance(experiments).As<app::IABTestModel>();
    container->Bind<NewRelicFunnelService>().As<INewRelicFunnelService>();
    funnel = container->Resolve<INewRelicFunnelService>();
    container->Resolve<NewRelicFunnelService>()->Initialize();
    Start();
  }

  // Without arguments it publishes a test with an empty name and value, which stands for a player
  // who is in no known experiment.
  void PublishInitData(const std::string& experiment = {}, const std::string& variant = {}) {
    const auto data = std::make_shared<api::init::InitData>();
    const auto test = std::make_shared<api::init::AbTest>();
    test->ExperimentName = experiment;
    test->Value = variant;
    data->AbTesting = {{test}};
    router->Publish<IInitData>(data);
  }

  // Initialised before the constructor body runs, which registers both in the container.
  const std::shared_ptr<network::DataRouterService> router = Make<network::DataRouterService>();
  const std::shared_ptr<app::FakeABTestModel> experiments = Make<app::FakeABTestModel>();
  std::shared_ptr<INewRelicFunnelService> funnel;
};

TEST_F(GameMonitoringTest, AddsWhatTheGameKnows) {
  // The handler sets the attribute while an event is being recorded. That event already carries
  // it, so OnRecordEvent is raised before the common attributes are added.
  const auto refresh = [&] { funnel->SetAttribute("battery_level", "0.5"); };
  funnel->OnRecordEvent += refresh;
  funnel->RecordEvent("event", {{"mine", 1}});
  funnel->RecordEvent("event", {}, "Channel");
  EXPECT_THAT(Flush(), ElementsAre("OV_Mobile/event {mine: 1, battery_level: \"0.5\"}",
                                   "Channel/event {battery_level: \"0.5\"}"));
  // A name that is already a common attribute, or that the funnel uses itself, is refused with an
  // exception instead of being overwritten. The empty flush afterwards shows that the refused
  // calls queued nothing.
  EXPECT_THROW(funnel->RecordEvent("event", {{"battery_level", "1"}}), ArgumentException);
  EXPECT_THROW(funnel->StartInteraction("A", {}, {{"interaction_name", "B"}}), ArgumentException);
  EXPECT_THAT(Flush(), IsEmpty());

  EXPECT_TRUE(funnel->RecordBreadcrumb("crumb"));
  // Breadcrumbs skip the queue, so no flush is needed, and they carry the common attributes too.
  EXPECT_THAT(vendor.TakeReports(), ElementsAre("crumb {battery_level: \"0.5\"}"));
}

TEST_F(GameMonitoringTest, RemembersTheLatestInteractions) {
  EXPECT_EQ(funnel->InteractionHistory(), "");
  // Stopping with nothing started still sends an ended event, with "No value" as its name. It
  // becomes reports[0] below.
  funnel->StopCurrentInteraction();
  for (const char* each : {"A", "B", "C", "D", "E", "F", "G"}) funnel->StartInteraction(each);
  // Five interactions are kept, the newest first. Of the seven started, A and B have dropped out.
  EXPECT_EQ(funnel->InteractionHistory(), "G <== F <== E <== D <== C");
  funnel->StopCurrentInteraction();
  EXPECT_EQ(funnel->LastUserInteraction(), "G");
  EXPECT_THAT(platform.Java->Calls(), testing::Contains(HasSubstr("setAttribute(\"last_user_interaction\", \"G\")")));
  const auto reports = Flush();
  // One early stop, seven starts and one final stop make nine events. Index 7 is therefore the
  // start of G.
  ASSERT_EQ(reports.size(), 9u);
  EXPECT_EQ(reports[0], "OV_Mobile/ {interaction_name: \"No value\", interaction_event: \"INTERACTION_ENDED\"}");
  EXPECT_EQ(reports[7], "OV_Mobile/G {interaction_name: \"G\", interaction_event: \"INTERACTION_STARTED\"}");
  EXPECT_EQ(reports[8], "OV_Mobile/G {interaction_name: \"G\", interaction_event: \"INTERACTION_ENDED\"}");
}

TEST_F(GameMonitoringTest, FollowsTheBackend) {
  const struct {
    const char* Group;
    const char* Category;
    const char* Program;
  } cases[] = {{"Gold", "Tier 2", "Gold (Tier 2)"}, {"Gold", "  ", "Gold"}, {"", "", ""}};
  // The category follows the group in brackets, unless it is blank. Two spaces count as blank, so
  // "Gold" stays alone.
  for (const auto& each : cases) {
    const auto program = std::make_shared<api::shared::VipProgram>();
    program->CurrentVipCategoryName = each.Category;
    const auto player = std::make_shared<api::shared::Player>();
    player->VipProgram = program;
    const auto data = std::make_shared<api::init::InitData>();
    data->VipGroup = each.Group;
    data->User = player;
    router->Publish<IInitData>(data);
    EXPECT_EQ(funnel->LoyaltyProgram(), each.Program);
  }
  // Each change of membership is followed by ABTestsRefreshed, and the service's flag has to
  // follow in both directions.
  experiments->Join("newrelic_async_reporting");
  experiments->ABTestsRefreshed();
  EXPECT_TRUE(service->UseAsyncBulkReporting);
  experiments->LeaveAll();
  experiments->ABTestsRefreshed();
  EXPECT_FALSE(service->UseAsyncBulkReporting);
}

TEST_F(GameMonitoringTest, RecordsThePlayersWaysWhileAnExperimentWantsIt) {
  const auto recorder = container->Create<InteractionAnalyticsModel>();
  analytics::IInteractionAnalyticsModel& model = *recorder;
  recorder->Initialize();
  model.StartRecording("QS_Shop");
  model.StopRecording();
  // Until init data has named the experiment, recording is off and both calls leave no event.
  EXPECT_THAT(Flush(), IsEmpty());

  PublishInitData("interactions_analytics", "enabled_with_stacktrace");
  model.StartRecording("QS_Shop");
  // In this variant the stack trace comes first among the attributes of the start event.
  EXPECT_THAT(Flush(), ElementsAre(HasSubstr("{full_stack_trace: ")));
  EXPECT_THAT(Lines(LogKind::Log), testing::Contains(HasSubstr("Interaction: QS_Shop logged.")));
  PublishInitData("interactions_analytics", "enabled");
  // The recording started under the previous variant was not stopped, yet exactly two events are
  // expected here, the new start and its end. The first one opens with interaction_name, so it has
  // no leading stack trace.
  model.StartRecording("QS_Shop");
  model.StopRecording();
  EXPECT_THAT(Flush(), ElementsAre(StartsWith("OV_Mobile/QS_Shop {interaction_name"), HasSubstr("INTERACTION_ENDED")));
  // Data without the experiment switches recording off again.
  PublishInitData();
  model.StartRecording("QS_Shop");
  EXPECT_THAT(Flush(), IsEmpty());
}

TEST_F(GameMonitoringTest, DescribesAHandledException) {
  RecordingFunnelService recorder;
  // The list runs from oldest to newest, so B is the last interaction and the history reads "B <==
  // A".
  recorder.Interactions = {"A", "B"};
  // Makes the context log exactly the given length and returns the length that was reported.
  // Filling the shared buffer with blank entries pushes out older lines, and their joined size
  // shows what the entries take up by themselves. The last entry replaces a blank one and adds
  // length - others characters, which gives length in total.
  const auto context = [&](int length) {
    const auto log = BufferedLogTarget::Instance();
    for (int i = 0; i < BufferedLogTarget::Capacity(); ++i) log->Log("", LogLevel::Info, nullptr, 0);
    const int others = static_cast<int>(Join(BufferedLogTarget::Buffer(), ",").size());
    log->Log(std::string(length - others, 'x'), LogLevel::Info, nullptr, 0);
    HandledExceptionExtension::RecordHandledException(recorder, nullptr, "LogError", errors::ErrorSeverity::Major,
                                                      "uid", {"p", "v"});
    return recorder.Exceptions.back().Attributes["context_log"].As<std::string>().size();
  };
  // A log of 4095 characters passes whole, and one more character is cut off.
  EXPECT_EQ(context(4095), 4095u);
  EXPECT_EQ(context(4096), 4095u);
  std::string names;
  // The long log is listed by name alone. The expected order is not alphabetical, so it also
  // checks the order in which the attributes were added. The two metadata strings are numbered
  // from 0.
  for (const auto& [name, value] : recorder.Exceptions.back().Attributes) {
    names += name + (name == "context_log" ? "" : "=" + value.As<std::string>()) + " ";
  }
  EXPECT_EQ(names,
            "source=LogError severity=Major context_log uid=uid lastUserInteraction=B interactionHistory=B <== A "
            "loyaltyProgram= metadata_0=p metadata_1=v ");
}

// Uses the base fixture, because GameMonitoringTest already binds the funnel itself.
TEST_F(MonitoringTest, JoinsTheComposition) {
  const auto router = Make<network::DataRouterService>();
  container->Instance(router).As<network::IDataRouterService>();
  container->Instance(Make<app::FakeABTestModel>()).As<app::IABTestModel>();
  platform.Java->AddClass(kAnrReporter);
  // Runs just five of the application's bindings, in the application's order, so the container has
  // to supply only what these five need.
  for (const auto& slot : Composition::BindingOrder().Slots()) {
    for (const char* mine : {"InteractionAnalyticsModel", "NewRelicFunnelService", "EventDurationTrackerModel",
                             "AndroidAdaptivePerformanceService", "ANRTrackingService"}) {
      if (slot.Name == mine) slot.Value(*container);
    }
  }
  const auto models = container->All<IInitialisable>();
  EXPECT_EQ(models.size(), 5u);
  for (const auto& each : models) each->Initialize();
  Start();
  const auto data = std::make_shared<api::init::InitData>();
  data->VipGroup = "Gold";
  router->Publish<IInitData>(data);
  EXPECT_EQ(container->Get<INewRelicFunnelService>().LoyaltyProgram(), "Gold");
  // Start has cleared the earlier Java calls. The published data names no ANR experiment, so the
  // last call stops the reporter.
  EXPECT_EQ(platform.Java->Calls().back(), std::string(kAnrReporter) + ".stop()");
  // The composition must go on using the service bound by the fixture and not bring in a second
  // one.
  EXPECT_EQ(&container->Get<INewRelicService>(), service.get());
}

TEST(LogFilterTest, KnowsHarmlessErrors) {
  const GlslErrorFilter glsl;
  const ScreenOutOfViewFrustumErrorFilter screen;
  // The odd capitals show that the filter ignores case.
  const std::string link = "glsl LINK error: L0010 Uniform '_ClipRect' differ on precision";
  const std::string frustum = "Screen position out of view frustum (screen pos nan, nan) (Camera rect 0 0 810 1734)";
  EXPECT_TRUE(glsl.Matches(link, ""));
  // The word Glsl alone is not enough for a match, and the second argument is not searched: it
  // holds a matching text here and the answer is still false.
  EXPECT_FALSE(glsl.Matches("Something with Glsl in it horribly crashed, do not ignore it!", link));
  EXPECT_TRUE(screen.Matches(frustum, ""));
  EXPECT_FALSE(screen.Matches(link, frustum));
}

TEST_F(GameMonitoringTest, HasSlowResponsesReportedForChosenPlayers) {
  platform.Java->AddClass(kAnrReporter);
  const auto tracking = container->Create<ANRTrackingService>();
  tracking->Initialize();
  // The variant is compared with its case, so "Enabled" stops the reporter just as "disabled"
  // does.
  const struct {
    const char* Variant;
    const char* Call;
  } cases[] = {{"enabled", ".start()"}, {"Enabled", ".stop()"}, {"disabled", ".stop()"}};
  for (const auto& each : cases) {
    platform.Java->TakeCalls();
    PublishInitData("anr_analytics", each.Variant);
    EXPECT_EQ(platform.Java->TakeCalls().back(), std::string(kAnrReporter) + each.Call) << each.Variant;
  }
}

TEST_F(GameMonitoringTest, SetsTheDurationFilterOnce) {
  // The threshold is given in milliseconds and passed on in nanoseconds: 250 becomes 250 * 1000000
  // = 250000000. A threshold that is no number counts as 0. A huge one is held to 9223372036854
  // ms, the largest whole number of milliseconds whose nanoseconds still fit into a signed 64-bit
  // integer.
  const struct {
    const char* Variant;
    std::vector<std::string> Calls;
  } cases[] = {{"enabled", {"android.app.Activity.setMinDurationFilterInNanoSeconds(0)"}},
               {"enabled_with_threshold-250", {"android.app.Activity.setMinDurationFilterInNanoSeconds(250000000)"}},
               {"enabled_with_threshold-abc", {"android.app.Activity.setMinDurationFilterInNanoSeconds(0)"}},
               {"enabled_with_threshold-9000000000000000000",
                {"android.app.Activity.setMinDurationFilterInNanoSeconds(9223372036854000000)"}},
               {"disabled", {}}};
  for (const auto& each : cases) {
    // The first init data settles the matter for a tracker, so each case needs a new one.
    const auto tracker = container->Create<EventDurationTrackerModel>();
    tracker->Initialize();
    PublishInitData("native_application_observer", each.Variant);
    EXPECT_EQ(platform.Java->TakeCalls(), each.Calls) << each.Variant;
    // Even after "disabled", a later "enabled" changes nothing for the same tracker.
    PublishInitData("native_application_observer", "enabled");
    EXPECT_THAT(platform.Java->TakeCalls(), IsEmpty());
  }
}

class SomeCooling final : public IAdaptivePerformance {
 public:
  bool IsActive() const override { return IsOn; }
  bool IsOn = true;
};

TEST_F(GameMonitoringTest, DrawsFewerFramesOnAWarmDevice) {
  // A reference, so each check below reads the device's current value.
  const int& frameRate = platform.Device->TargetFrameRate;
  // With no IAdaptivePerformance registered, the service leaves the frame rate at -1. The inactive
  // one registered below has the same result.
  container->Create<AndroidAdaptivePerformanceService>()->Initialize();
  EXPECT_EQ(frameRate, -1);

  const auto cooling = std::make_shared<SomeCooling>();
  container->Instance(cooling).As<IAdaptivePerformance>();
  cooling->IsOn = false;
  container->Create<AndroidAdaptivePerformanceService>()->Initialize();
  EXPECT_EQ(frameRate, -1);
  cooling->IsOn = true;
  // Kept in a variable, unlike the two before, so that it is still alive when the thermal events
  // arrive.
  const auto performance = container->Create<AndroidAdaptivePerformanceService>();
  performance->Initialize();
  EXPECT_EQ(frameRate, 30);

  // An imminent throttling lowers the rate only above 0.8: 0.81 gives 24, while 0.8 itself goes
  // back to 30. Throttling gives 20 even at 0.1, and the rate is also 20 after the cast value 7.
  // NoWarning restores 30 even at temperature 1.
  const struct {
    WarningLevel Level;
    float Temperature;
    int FrameRate;
  } cases[] = {{WarningLevel::ThrottlingImminent, 0.81f, 24},
               {WarningLevel::ThrottlingImminent, 0.8f, 30},
               {WarningLevel::Throttling, 0.1f, 20},
               {static_cast<WarningLevel>(7), 0.1f, 20},
               {WarningLevel::NoWarning, 1, 30}};
  for (const auto& each : cases) {
    cooling->ThermalEvent({each.Level, each.Temperature});
    EXPECT_EQ(frameRate, each.FrameRate);
  }
  EXPECT_THAT(Lines(LogKind::Log),
              testing::Contains(HasSubstr("ThermalMetrics: (Throttling, 0.1); TargetFrameRate: 20")));
}

}  // namespace
}  // namespace qs::monitoring
