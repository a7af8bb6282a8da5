/*
 * Checks the monitoring service down to the calls that reach the vendor's Java agent. Custom
 * events wait in a queue until the agent runs and the network is verified, so tests flush before
 * they read them; breadcrumbs and handled exceptions are sent at once. Attributes set before the
 * start are kept and handed over during it. Several tests make the vendor missing or faulty and
 * expect warnings instead of exceptions. The last test is separate: it checks that the Android
 * diagnostics give each GPU request its own answer.
 */
#include <chrono>
#include <thread>

#include "base/log/buffered_log_target.h"
#include "base/main_thread.h"
#include "base/text.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/monitoring/android_diagnostics.h"
#include "client/core/monitoring/impl/new_relic_agent.h"
#include "client/core/monitoring/test/monitoring_test.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_preferences.h"

namespace qs::monitoring {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;
using testing::StartsWith;

const std::string kVendorPackage = "com.newrelic.agent.android.";

TEST_F(MonitoringTest, TellsWhatLedToAnError) {
  Start();
  for (const char* each : {"one", "two"}) BufferedLogTarget::Instance()->Log(each, LogLevel::Info, nullptr, 0);
  // The context log lists the newest line first, so "two" comes before "one".
  service->RecordExceptionWithName("fault", "it broke", "", {});
  EXPECT_THAT(Flush(), ElementsAre(AllOf(StartsWith("OV_Mobile/fault {condition: \"it broke\""),
                                         testing::ContainsRegex("context_log: \"[^\"]*two[^\"]*,[^\"]*one"),
                                         Not(HasSubstr("No stack trace")))));

  // Reported as a handled exception and not as a custom event, so it is there without a flush and
  // its text begins with the condition.
  service->RecordExceptionEvent("condition", "its stack", "", "channel");
  EXPECT_THAT(vendor.TakeReports(),
              ElementsAre(AllOf(StartsWith("condition {exception_source"),
                                HasSubstr("exception_stackTrace: \"its stack\", context_log: \"No value\", "
                                          "channel: \"channel\""))));
}

TEST_F(MonitoringTest, StartsTheVendorsAgentWithWhatItWasToldBefore) {
  // False means that nothing has reached the vendor yet, but the value is remembered. Of these
  // calls the start later sends "first" and the newer value of "second"; "gone" is removed again,
  // and the null is refused with a warning.
  EXPECT_FALSE(service->SetAttribute("first", 1));
  EXPECT_FALSE(service->SetAttribute("second", "old"));
  EXPECT_FALSE(service->SetAttribute("gone", true));
  EXPECT_FALSE(service->SetAttribute("second", "new"));
  EXPECT_FALSE(service->SetAttribute("nothing", Json()));
  service->RemoveAttribute("gone");
  device->Details.TotalRam = "4096";
  // The fixture's Start would throw away the very Java calls that are compared here.
  service->Start("token", "Quellstar", "1.2", "2.0", NewRelicLogLevel::WARNING);

  std::vector<std::string> calls;
  for (const std::string& each : platform.Java->TakeCalls()) {
    calls.push_back(ReplaceAll(ReplaceAll(each, kNewRelic, "NR"), kVendorPackage, ""));
  }
  // The whole sequence is compared in order. Builder settings and feature flags come before
  // Builder.start, and isStarted is asked before the first attribute is sent. The remembered
  // attributes go ahead of the service's own. The storage size of 100 MB is passed in bytes, as
  // 100 * 1048576 = 104857600.
  EXPECT_THAT(
      calls,
      ElementsAre(
          "NR.withApplicationToken(\"token\")", "Builder.withCrashReportingEnabled(true)",
          "Builder.withLoggingEnabled(true)", "Builder.withLogLevel(2)", "Builder.withApplicationVersion(\"1.2\")",
          "Builder.withApplicationBuild(null)", "NR.enableFeature(NetworkRequests)",
          "NR.disableFeature(NativeReporting)", "NR.disableFeature(InteractionTracing)",
          "NR.enableFeature(DefaultInteractions)", "NR.enableFeature(HttpResponseBodyCapture)",
          "NR.disableFeature(BackgroundReporting)", "NR.disableFeature(OfflineStorage)",
          "NR.enableFeature(FedRampEnabled)", "NR.enableFeature(DistributedTracing)",
          "Builder.start(android.app.Activity)", "NR.isStarted()", "NR.setAttribute(\"first\", 1)",
          "NR.setAttribute(\"second\", \"new\")", "NR.setMaxOfflineStorageSize(104857600)",
          "NR.setMaxEventBufferTime(600)", "NR.setMaxEventPoolSize(1000)", "NR.setAttribute(\"build_number\", \"1.2\")",
          "NR.setAttribute(\"meridial_version\", \"2.0\")", "NR.setAttribute(\"application_name\", \"Quellstar\")",
          "NR.setAttribute(\"android_power_save_mode\", false)", "NR.setAttribute(\"device_total_ram\", \"4096\")",
          "NR.setAttribute(\"ios_is_jailbroken\", false)"));
  EXPECT_THAT(Lines(LogKind::Warning), Contains(HasSubstr("Attribute with name nothing is null.")));

  user->GameId = "game";
  user->UserChanged();
  // One id alone is not sent. Both attributes go out together once the game and the platform id
  // are known.
  EXPECT_THAT(platform.Java->TakeCalls(), IsEmpty());
  user->PlatformId = "platform";
  user->UserChanged();
  EXPECT_THAT(platform.Java->TakeCalls(),
              ElementsAre(HasSubstr("\"game_account_id\", \"game\""), HasSubstr("\"platform_account_id\"")));
}

TEST_F(MonitoringTest, KeepsEventsUntilTheyCanBeSent) {
  // Recorded before the agent has started, and still the first event to arrive.
  service->RecordEvent("early", {{"a", 1}});
  Start();
  // Unreachable means a warning, and the queue is kept.
  network->ReachabilityHasVerified(false);
  EXPECT_THAT(Lines(LogKind::Warning),
              Contains("Trying to send newrelic event while internet is not reachable. Skipping sending"));
  // The text is one character over the limit of 3500, so it is split and its second part would be
  // named "b 1". The event already has an attribute of that name. The whole event is dropped,
  // while those queued after it still go out.
  service->RecordEvent("broken", {{"b", std::string(3501, 'x')}, {"b 1", "taken"}});
  service->RecordEvent("late", {{"c", 2.5}}, "Channel");
  device->AndroidPowerSaveModeChanged(true);
  EXPECT_THAT(Flush(), ElementsAre("OV_Mobile/early {a: 1}", "Channel/late {c: 2.5}",
                                   "OV_Mobile/android_power_save_mode {android_power_save_mode_changed: \"True\"}"));
  platform.Log->Clear();
  // What was sent has left the queue: a second flush neither repeats it nor warns.
  EXPECT_THAT(Flush(), IsEmpty());
  EXPECT_THAT(Lines(LogKind::Warning), IsEmpty());
}

TEST_F(MonitoringTest, SendsNothingThroughAnAgentThatDidNotStart) {
  // Has to be set before Start, which asks the agent whether it is running.
  platform.Java->Answer(kNewRelic, "isStarted", false);
  Start();
  service->RecordEvent("event");
  EXPECT_THAT(Flush(), IsEmpty());
  EXPECT_THAT(Lines(LogKind::Warning),
              Contains("Trying to send newrelic event while agent is not started. Skipping sending"));
}

TEST_F(MonitoringTest, SendsFromAThreadOfItsOwnWhereAsked) {
  Start();
  service->UseAsyncBulkReporting = true;
  service->RecordEvent("first");
  service->RecordEvent("second");
  // Sending happens on another thread, so this first flush may come back with none, one or both of
  // the reports.
  std::vector<std::string> reports = Flush();
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  // Polls until both reports are there. The deadline turns a lost report into a failed comparison
  // instead of an endless wait.
  while (reports.size() < 2 && std::chrono::steady_clock::now() < end) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    MainThread::Drain();
    for (std::string& each : vendor.TakeReports()) reports.push_back(std::move(each));
  }
  // Both come from a thread other than the main one, and still in the order of recording.
  EXPECT_THAT(reports, ElementsAre("OV_Mobile/first {} elsewhere", "OV_Mobile/second {} elsewhere"));
}

TEST_F(MonitoringTest, FitsAttributesToTheVendor) {
  Start();
  // The limit of 3500 counts UTF-16 units, in which the emoji takes two although it is four bytes
  // long here. The emoji and 3498 times b make 2 + 3498 = 3500, a full second part, so the last c
  // needs a third.
  const std::string longText = std::string(3499, 'a') + "\xF0\x9F\x98\x80" + std::string(3498, 'b') + "c";
  // An attribute without a name is dropped. Empty and null values are replaced by "No value", and
  // a text of exactly 3500 characters stays in one piece.
  service->RecordEvent("e", {{"", "dropped"}, {"empty", ""}, {"none", Json()}, {"exact", std::string(3500, 'e')}});
  service->RecordEvent("long", {{"text", longText}});
  const auto reports = Flush();
  ASSERT_EQ(reports.size(), 2u);
  EXPECT_EQ(reports[0],
            "OV_Mobile/e {empty: \"No value\", none: \"No value\", exact: \"" + std::string(3500, 'e') + "\"}");
  // The first part is one unit short, because the emoji would otherwise be split.
  EXPECT_EQ(reports[1], "OV_Mobile/long {text: \"" + std::string(3499, 'a') + "\", text 1: \"\xF0\x9F\x98\x80" +
                            std::string(3498, 'b') + "\", text 2: \"c\"}");
  EXPECT_THAT(Lines(LogKind::Log), Contains(HasSubstr("Null or empty string value with Key: empty. Replacing with "
                                                      "Default value, No value")));

  // Switched off, a breadcrumb is refused with false and a warning, and it does not turn up later
  // among the reports.
  service->BreadCrumbEnabled = false;
  EXPECT_FALSE(service->RecordBreadcrumb("crumb"));
  EXPECT_THAT(Lines(LogKind::Warning), Contains("Breadcrumb recording is disabled, event crumb has not sent"));
  service->BreadCrumbEnabled = true;
  EXPECT_TRUE(service->RecordBreadcrumb("crumb", {{"a", ""}}));
  EXPECT_THAT(vendor.TakeReports(), ElementsAre("crumb {a: \"No value\"}"));
}

TEST_F(MonitoringTest, TellsWhereAHandledExceptionCameFrom) {
  Start();
  EXPECT_TRUE(service->RecordHandledException(std::make_exception_ptr(IoException("the disk is full")), {{"a", 1}}));
  EXPECT_THAT(
      vendor.TakeReports(),
      ElementsAre(AllOf(StartsWith("the disk is full {exception_source: \"IoException\", exception_stackTrace:"),
                        EndsWith(", a: 1}"))));

  // A stack trace is cut to 4095 characters here, not spread over numbered attributes like the
  // texts of an event.
  service->RecordExceptionEvent("c", std::string(5000, 's'), "log", "");
  EXPECT_THAT(vendor.TakeReports(),
              ElementsAre(HasSubstr("exception_stackTrace: \"" + std::string(4095, 's') + "\", context_log")));

  // An attribute of the caller replaces the service's own of the same name.
  service->RecordHandledException(std::make_exception_ptr(Exception("x")), {{"exception_source", "mine"}});
  EXPECT_THAT(vendor.TakeReports(), ElementsAre(StartsWith("x {exception_source: \"mine\"")));
}

// An error line triggers another report, which hits the same error.
TEST_F(MonitoringTest, IsNotKeptBusyByItsOwnErrors) {
  Start();
  int reports = 0;
  // The flag is a boolean, which the service cannot convert for a breadcrumb or an exception. Each
  // report made here would therefore log the same error again.
  const auto report = [&] {
    ++reports;
    service->RecordHandledException(std::make_exception_ptr(Exception("from the log")), {{"flag", true}});
  };
  struct Target final : ILogTarget {
    void Log(const std::string&, LogLevel level, const LogSource&, std::int64_t) override {
      if (level == LogLevel::Error) Report();
    }
    std::function<void()> Report;
  };
  const auto target = std::make_shared<Target>();
  target->Report = report;
  Logger::Instance().AddLogTarget(target);
  // The breadcrumb's flag logs an error, the target answers with a report, and that report meets
  // the same error. It must not be logged a second time, or the two would call each other without
  // end. So one report and one error line are expected.
  service->RecordBreadcrumb("crumb", {{"flag", true}});
  // The target refers to locals of this test and must not stay with the shared logger.
  Logger::Instance().RemoveLogTarget(target);
  EXPECT_EQ(reports, 1);
  EXPECT_THAT(Lines(LogKind::Error), ElementsAre(HasSubstr("Unsupported type - value must be either string or double. "
                                                           "Coercion from [True] to [double] failed: ")));
}

TEST_F(MonitoringTest, ReportsOnceHowEarlierRunsEnded) {
  // The exits are listed with the newest first, and their timestamps are in milliseconds.
  device->Details.ApplicationExitInfo = {{.Reason = 10, .Description = "low memory", .Timestamp = 1706706309000},
                                         {.Reason = 4, .Description = "", .Timestamp = 1706706308000}};
  Start();
  // Each exit becomes an event of its own, with its position in the list as part of the attribute
  // names. The timestamp is sent as text.
  EXPECT_THAT(Flush(),
              ElementsAre("ApplicationExitInfo/application_exit_info_raised {application_exit_info_0_reason: 10, "
                          "application_exit_info_0_description: \"low memory\", application_exit_info_0_timestamp: "
                          "\"1706706309000\", application_exit_info_0_dateTime: \"01/31/2024 13:05:09 +00:00\"}",
                          HasSubstr("application_exit_info_1_description: \"No value\"")));
  // The time of the newest exit is stored, not that of the last one in the list.
  EXPECT_EQ(platform.Preferences->GetText("lastReasonTimestamp"), "1706706309000");

  device->Details.ApplicationExitInfo.clear();
  // With no exits to tell of, the second start sends nothing and leaves the stored time as it was.
  Start();
  EXPECT_THAT(Flush(), IsEmpty());
  EXPECT_EQ(platform.Preferences->GetText("lastReasonTimestamp"), "1706706309000");
}

TEST_F(MonitoringTest, TracesOneInteractionAtATime) {
  Start();
  const NewRelicMethodInfo open("Open", "LobbyView");
  // Flushes and shortens each event to the word before "Interaction". The prefix "OV_Mobile/" has
  // 10 characters, so "OV_Mobile/LostInteractionEvent" gives "Lost".
  const auto events = [&] {
    std::string names;
    for (const std::string& each : Flush()) names += each.substr(10, each.find("Interaction") - 10) + " ";
    return names;
  };
  // With no interaction running, the event is still sent, under the name "unknown_interaction".
  service->RecordInteractionEvent("Lost");
  EXPECT_THAT(Flush(), ElementsAre("OV_Mobile/LostInteractionEvent {interaction_name: \"unknown_interaction\"}"));

  // Given a method, the start also enters it in the vendor's trace, which adds an event of its own
  // after the start event.
  service->StartInteraction("A", open, {{"from", "x"}});
  EXPECT_THAT(
      platform.Java->Calls(),
      IsSupersetOf({std::string(kNewRelic) + ".startInteraction(\"A\")",
                    kVendorPackage + "tracing.TraceMachine.enterMethod(\"LobbyView.Open." + open.Hash + "\")"}));
  EXPECT_EQ(events(), "Start StartTracingMethod ");
  // Starting the running interaction again sends a new start but no stop. Only another name, as
  // with B below, ends the running one first.
  service->StartInteraction("A");
  EXPECT_EQ(events(), "Start ");
  // The method has already been traced, so false leaves it at that, while true on the next call
  // traces it once more.
  service->TraceMethod(open, false);
  EXPECT_EQ(events(), "") << "it went with the first one";
  service->TraceMethod(open, true);
  service->StartInteraction("B", {}, {{"to", "b"}});
  EXPECT_EQ(events(), "StartTracingMethod Stop Start ");
  EXPECT_THAT(platform.Java->Calls(), IsSupersetOf({kVendorPackage + "tracing.TraceMachine.exitMethod()",
                                                    std::string(kNewRelic) + ".endInteraction(\"id\")"}));
  service->SetInteractionsEnabled(false);
  // B is still running, but once interactions are disabled its end is not reported either.
  service->StopCurrentInteraction();
  EXPECT_EQ(events(), "");
}

TEST_F(MonitoringTest, GoesOnWithoutTheVendor) {
  // Breaks the first call of the start sequence, so the agent never gets as far as running.
  platform.Java->On(kNewRelic, "withApplicationToken",
                    [](const JavaArguments&) -> JavaValue { throw JavaException("java.lang.Error", "no agent"); });
  Start();
  EXPECT_THAT(Lines(LogKind::Warning), Contains(HasSubstr("NewRelic start is failed due to exception: ")));
  // After a failed start, calls with a result answer false and the others return quietly. An
  // exception from one of them would fail this test.
  EXPECT_FALSE(service->RecordBreadcrumb("crumb"));
  EXPECT_FALSE(service->SetUserId("user"));
  service->StartInteraction("A", NewRelicMethodInfo("m", "c"));
  service->StopCurrentInteraction();
  service->CrashNow("");
  EXPECT_THAT(vendor.TakeReports(), IsEmpty());

  platform.Device->Facts.Platform = RuntimePlatform::Linux;
  platform.Log->Clear();
  service->Start("token", "Quellstar", "1.2", "1.2", NewRelicLogLevel::NONE);
  // No calls have been taken since the failed Start, so this covers the calls in between as well
  // as the start on Linux: none of them reached Java.
  EXPECT_THAT(platform.Java->TakeCalls(), IsEmpty());
}

TEST_F(MonitoringTest, FailsNobodyWhenTheVendorDoes) {
  Start();
  // Replaced after Start, so the agent is running and each of these methods is really tried. These
  // handlers take the place of the recording ones in Vendor.
  for (const char* each : {"recordHandledException", "recordBreadcrumb", "recordCustomEvent", "setUserId",
                           "removeAttribute", "removeAllAttributes", "startInteraction", "endInteraction"}) {
    platform.Java->On(kNewRelic, each, [](const JavaArguments&) -> JavaValue {
      throw JavaException("java.lang.Error", "out of order");
    });
  }
  EXPECT_FALSE(service->RecordHandledException(std::make_exception_ptr(Exception("broken"))));
  EXPECT_FALSE(service->RecordBreadcrumb("crumb"));
  EXPECT_FALSE(service->RecordCustomEvent("Type", {}));
  EXPECT_FALSE(service->SetUserId("user"));
  EXPECT_FALSE(service->RemoveAttribute("name"));
  EXPECT_FALSE(service->RemoveAllAttributes());
  service->StartInteraction("A");
  service->StopCurrentInteraction();
  EXPECT_THAT(Flush(), IsEmpty());
  // Eight broken methods give exactly eight warnings. An event queued by the failed interaction
  // would have added another when flushed.
  EXPECT_THAT(Lines(LogKind::Warning), Contains(HasSubstr("out of order")).Times(8));
  EXPECT_THAT(Lines(LogKind::Error), IsEmpty()) << "an error would be reported, and fail again";
}

TEST_F(MonitoringTest, LeadsOtherNoticesToTheVendor) {
  FakeJavaBridge& java = *platform.Java;
  // The agent is shared only once the service has started it.
  EXPECT_FALSE(NewRelicAgent::Shared());
  Start();
  const auto native = NewRelicAgent::Shared();
  ASSERT_TRUE(native);

  // The size is given in megabytes and the vendor takes a signed 32-bit number of bytes. 2047 MB
  // is 2146435072 and fits; 2048 MB is one byte too many and is held to 2147483647. 4096 MB is
  // 2^32 bytes, which would wrap to 0 in 32 bits, and is held to the same limit.
  for (const std::uint32_t each : {2047u, 2048u, 4096u}) native->SetMaxOfflineStorageSize(each);
  EXPECT_THAT(java.TakeCalls(),
              ElementsAre(HasSubstr("(2146435072)"), HasSubstr("(2147483647)"), HasSubstr("(2147483647)")));
  EXPECT_THAT(Lines(LogKind::Warning), Contains(HasSubstr("setMaxOfflineStorageSize: the value is too large")));

  java.Answer(kNewRelic, "noticeDistributedTrace", java.Object("Trace"));
  java.Answer("Trace", "getTracePayload", java.Object("Payload"));
  // Each getter answers with its own name, so the headers show which getter a value came from.
  for (const char* each : {"TraceId", "ParentId", "Vendor", "AccountId", "ApplicationId"}) {
    java.Answer("Trace", "get" + std::string(each), each);
  }
  for (const char* each : {"HeaderName", "HeaderValue", "SpanId"}) {
    java.Answer("Payload", "get" + std::string(each), each);
  }
  auto headers = native->NoticeDistributedTrace();
  // The payload supplies both the name and the value of one header. The standard trace headers are
  // put together from the fields of the trace, and "id" and "guid" share the span id.
  EXPECT_EQ(headers["HeaderName"], "HeaderValue");
  EXPECT_EQ(headers["traceparent"], "00-TraceId-ParentId-00");
  EXPECT_THAT(headers["tracestate"], StartsWith("Vendor=0-2-AccountId-ApplicationId-ParentId----1"));
  EXPECT_EQ(headers["trace.id"] + headers["id"] + headers["guid"], "TraceIdSpanIdSpanId");

  java.Answer(kVendorPackage + "util.NetworkFailure", "fromErrorCode", java.Object("TimedOut"));
  java.TakeCalls();
  // The code is first turned into a Java object by fromErrorCode, and that object, not the number,
  // is passed on.
  native->NoticeNetworkFailure({.Url = "https://a",
                                .HttpMethod = "GET",
                                .StartTime = 1,
                                .EndTime = 2,
                                .FailureCode = NewRelicNetworkFailureCode::TimedOut,
                                .Attributes = {}});
  EXPECT_THAT(java.TakeCalls(),
              ElementsAre(EndsWith("fromErrorCode(-1001)"),
                          EndsWith(".noticeNetworkFailure(\"https://a\", \"GET\", 1, 2, TimedOut, \"\", null)")));

  // The fake bridge records the fatal error, so the test goes on where a real process would end.
  service->CrashNow("");
  EXPECT_THAT(java.FatalErrors(), ElementsAre("This is a demonstration crash"));
}

TEST_F(MonitoringTest, DrivesTheReporterOfSlowResponses) {
  FakeJavaBridge& java = *platform.Java;
  // Takes the calls made since the last use, so each comparison covers one step of the test.
  const auto calls = [&] {
    std::string all;
    for (const std::string& each : java.TakeCalls()) all += ReplaceAll(each, "com.orvane.android.anrtools.", "") + "; ";
    return all;
  };
  service->StartRecordingANR();
  EXPECT_EQ(calls(), "");
  EXPECT_THAT(Lines(LogKind::Warning), ElementsAre(HasSubstr("Unable to start AnrReporter, class is missing !")));

  java.AddClass(kAnrReporter);
  service->StartRecordingANR();
  // The reporter is created on first use and kept. Two starts and a simulation therefore show a
  // single "new".
  service->StartRecordingANR();
  service->SimulateANR(2000);
  EXPECT_EQ(calls(),
            "new AnrReporterNR(); AnrReporterNR.start(); AnrReporterNR.start(); "
            "AnrReporterNR.simulateAnr(2000); ");

  platform.Log->Clear();
  // Two more classes are missing at this point. Each costs a warning, and neither call throws.
  service->StartLogSnatcherForANR(64);
  service->SetANRMainThreadOnlyFilter();
  EXPECT_THAT(Lines(LogKind::Warning),
              ElementsAre(HasSubstr("Unable to start LogSnatcher - LogSnatcher class is missing!"),
                          HasSubstr("Unable to create AnrMainOnlyFilter, class is missing !")));
  for (const char* each : {"LogSnatcher", "AnrAllThreadsFilter", "AnrNamePrefixesFilter"}) {
    java.AddClass("com.orvane.android.anrtools." + std::string(each));
  }
  // Stopping first creates and initialises the snatcher, and takes it away from the reporter by
  // setting a null provider. The start that follows reuses the object, and hands it to the
  // reporter after it has been started.
  service->StopLogSnatcherForANR();
  service->StartLogSnatcherForANR(64);
  EXPECT_EQ(calls(),
            "new LogSnatcher(); LogSnatcher.initialise(); LogSnatcher.stop(); "
            "AnrReporterNR.setLogsProvider(null); LogSnatcher.start(64); "
            "AnrReporterNR.setLogsProvider(LogSnatcher); ");
  // An empty list of prefixes selects the filter for all threads, and a filled one the filter by
  // name.
  service->SetANRNamePrefixThreadFilter({});
  service->SetANRNamePrefixThreadFilter({"Main", "Render"});
  EXPECT_EQ(calls(),
            "new AnrAllThreadsFilter(); AnrReporterNR.setupFilter(AnrAllThreadsFilter); "
            "new AnrNamePrefixesFilter([\"Main\", \"Render\"]); "
            "AnrReporterNR.setupFilter(AnrNamePrefixesFilter); ");
}

// Forwards to the fake Java bridge and records every listener.
class ListenedJava final : public IJavaBridge {
 public:
  explicit ListenedJava(std::shared_ptr<FakeJavaBridge> java) : _java(std::move(java)) {}
  // In the order in which they were implemented, so a test can pick a listener by index and call
  // it itself.
  std::vector<JavaInterface> Listeners;

  JavaObject Class(const std::string& name) override { return _java->Class(name); }
  JavaObject Construct(const std::string& className, const JavaArguments& arguments) override {
    return _java->Construct(className, arguments);
  }
  JavaObject Implement(JavaInterface interface) override {
    // The copy has to be made before the interface is moved away on the next line.
    Listeners.push_back(interface);
    return _java->Implement(std::move(interface));
  }
  bool AttachThread() override { return _java->AttachThread(); }
  void DetachThread() override { _java->DetachThread(); }
  void FatalError(const std::string& message) override { _java->FatalError(message); }

 private:
  const std::shared_ptr<FakeJavaBridge> _java;
};

TEST(AndroidDiagnosticsTest, SettlesEachRequestForTheGpu) {
  const FakePlatform platform;
  device::AddDeviceFacts(*platform.Java);
  const auto java = std::make_shared<ListenedJava>(platform.Java);
  // Put in place before the diagnostics are created, so that their listeners pass through the
  // recording bridge.
  Platform::Use<IJavaBridge>(java);
  const auto diagnostics = AndroidDiagnosticsFactory::Create();
  // Forgets whatever was registered during creation. Index 0 then belongs to the first request and
  // index 1 to the second.
  java->Listeners.clear();

  std::string heard;
  const auto ask = [&](const char* name) {
    const auto promise = diagnostics->GetVendorAndRenderer();
    promise->Then([&heard, name](const GpuInfoResult& gpu) { heard += name + gpu.Vendor + " "; });
    return promise;
  };
  const auto first = ask("first:");
  const auto second = ask("second:");
  // The objects "a" and "b" answer every getter with their own name, so the vendor heard tells
  // which result arrived.
  for (const char* vendor : {"a", "b"}) {
    for (const char* each : {"getVendor", "getRenderer", "getVersion"}) platform.Java->Answer(vendor, each, vendor);
  }
  // The second request is answered first. Each result must settle the promise of its own listener,
  // not the one that has waited longest.
  java->Listeners.at(1).Methods.at("onGpuInfoResult")({platform.Java->Object("b")});
  java->Listeners.at(0).Methods.at("onGpuInfoResult")({platform.Java->Object("a")});
  EXPECT_EQ(heard, "second:b first:a ");
}

}  // namespace
}  // namespace qs::monitoring
