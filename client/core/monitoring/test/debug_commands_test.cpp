/*
 * Runs every console command of the "NewRelicDebugCommands" group and checks that the failure it
 * provokes comes out by the expected route. One Failures object is registered as error reporter,
 * restart manager, Tolvar listener and root view manager, and writes what it is told into a single
 * list. Failed promise callbacks and data router exceptions join that list; error log lines,
 * simulated ANR calls and fatal errors are appended after each command. The order of these sources
 * matters, because each case is compared element by element. The command that kills its process
 * comes last, in a death test.
 */
#include <functional>
#include <map>

#include "base/promise.h"
#include "client/core/app/restart_manager.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/test/monitoring_test.h"
#include "client/core/network/data_router.h"
#include "client/features/slots/tolvar/tolvar_events.h"
#include "client/gui/views/root_view_manager.h"
#include "client/gui/views/testing/idle_root_view_manager.h"

namespace qs::monitoring {
namespace {

using testing::HasSubstr;
using Reports = std::vector<std::string>;

// Records every reported failure as text.
class Failures final : public Object,
                       public errors::IErrorReporter,
                       public app::IRestartManager,
                       public slots::tolvar::ITolvarEvents,
                       public views::IdleRootViewManager {
 public:
  Reports Seen;

  // An error that carries an exception gives two entries, its description and then the exception's
  // full text, so such cases expect two strings. The suffix " restarts" relies on two actions made
  // from the same object and method comparing equal.
  void Report(const errors::Error& error, Action callback) override {
    Seen.push_back(error.Description + (callback == RestartAction() ? " restarts" : ""));
    if (error.Exception()) Seen.push_back(FullTextOf(error.Exception()));
  }
  void Report(const errors::Error&, const std::string&, errors::ErrorSeverity, Action) override {}
  std::string ReportNewRelicHandledException(const errors::Error&, errors::ErrorSeverity) override { return {}; }

  int RestartAttempts() const override { return 0; }
  void Setup(analytics::IInteractionAnalyticsModel&) override {}
  void Restart() override {}
  Action RestartAction() override { return {this, &Failures::Restart}; }

  // Name and payload are joined without a separator, so an "error" event reads as error{"code":0
  // and so on.
  void EventCallbackHandler(const std::string& eventName, const std::string& payload) override {
    Seen.push_back(eventName + payload);
  }

  Task<> OpenLobbyPreloader() override {
    Seen.push_back("lobby");
    return Task<>::FromResult();
  }
};

TEST_F(MonitoringTest, OffersEveryKindOfFailureToQa) {
  const auto failures = Make<Failures>();
  const auto router = Make<network::DataRouterService>();
  container->Instance(router).As<network::IDataRouterService>();
  container->Instance(failures).As<errors::IErrorReporter, app::IRestartManager, views::IRootViewManager>();
  container->Instance(failures).As<slots::tolvar::ITolvarEvents>();
  platform.Java->AddClass(kAnrReporter);
  Start();
  const auto note = [&](const std::exception_ptr& failure) { failures->Seen.push_back(FullTextOf(failure)); };
  // OnCallbackException is static and outlives the test, while the handler refers to locals. It is
  // kept under a name so that the same handler can be removed at the end.
  const Callback<std::exception_ptr> onPromise = note;
  BasePromise::OnCallbackException += onPromise;
  // The router publishes a wrapper; the failure that the case looks for is its inner exception.
  router->Subscribe<network::DataRouterException>([&](const auto& failure) { note(failure->Inner()); });

  const debug::ConsoleCommands commands(*container, "NewRelicDebugCommands");
  // The 22 cases below and the access violation at the end make 23, so a command added to the
  // group fails here until this test is extended.
  EXPECT_EQ(commands.All().size(), 23u);

  const struct {
    const char* Command;
    std::vector<const char*> Seen;
  } cases[] = {
      {"TestKernwellPromiseException", {"Test Kernwell Promise Exception"}},
      {"TestOrvKitPromiseException", {"Test Orv Kit Promise Exception"}},
      {"TestPromiseInnerException", {"Test Promise Inner Exception"}},
      {"TestDataRouterException", {"Test Data Router Exception"}},
      {"TestApplicationStartError", {"ERROR_APPLICATION_STARTUP_FAILED restarts"}},
      {"TestUnableToSubmitDetailsError", {"ERROR_CRM_DETAILS_NOT_SENT"}},
      {"TestHandledException", {"ERROR_GENERIC", "Object reference"}},
      {"TestNewRelicInnerException", {"ERROR_GENERIC", "Test new relic Inner Exception"}},
      {"TestNewRelicException", {"Test new relic exception"}},
      {"TestUnhandledException", {"Object reference"}},
      {"TestNewRelicGlslException", {"Something with Glsl in it"}},
      {"TestMdjInLobbyInitFail", {"lobby"}},
      {"TestNonFatalTolvarError", {R"(error{"code":0,"fatal":false,"message":"invalid variation Var01"})"}},
      {"TestFatalTolvarError", {R"(error{"code":0,"fatal":true,"message":"Very fatal thing happened!"})"}},
      {"TestNewRelicError", {"Test new relic error"}},
      {"TestNewRelicGlslError", {"GLSL link error: L0010"}},
      {"TestNewRelicScreenNaNError", {"Screen position out of view frustum"}},
      {"TestKernwellExceptionInError", {"test kernwell exception piped to Log.Error"}},
      {"TestNewRelicApplicationCrash", {"Crash caused by Debug Command"}},
      {"TestNewRelicSimulateANR", {"simulateAnr(4000)"}},
      {"TestNewRelicSimulateShortANR", {"simulateAnr(2000)"}},
      {"TestNewRelicSimulateLongANR", {"simulateAnr(6000)"}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Command);
    failures->Seen.clear();
    platform.Log->Clear();
    platform.Java->TakeCalls();
    // Fatal errors pile up over the whole test, so the count before the command marks where its
    // own begin.
    const auto crashes = platform.Java->FatalErrors().size();
    try {
      commands.Run(each.Command);
    } catch (const Exception& failure) {
      failures->Seen.push_back(failure.Message());
    }
    Reports seen = failures->Seen;
    for (const auto& line : Lines(LogKind::Error)) seen.push_back(line);
    for (const auto& call : platform.Java->TakeCalls()) {
      // Other Java calls are left out, as they would upset the exact comparison below.
      if (call.find("simulateAnr") != std::string::npos) seen.push_back(call);
    }
    const auto fatal = platform.Java->FatalErrors();
    seen.insert(seen.end(), fatal.begin() + static_cast<std::ptrdiff_t>(crashes), fatal.end());
    std::vector<testing::Matcher<std::string>> expected;
    for (const char* words : each.Seen) expected.push_back(HasSubstr(words));
    EXPECT_THAT(seen, testing::ElementsAreArray(expected));
  }
  // In this style the child process starts the test binary afresh for this one test, instead of
  // forking a process that already has threads.
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // other tests leave worker threads
  EXPECT_DEATH(commands.Run("TestApplicationCrashAccessViolation"), "");
  BasePromise::OnCallbackException -= onPromise;
}

}  // namespace
}  // namespace qs::monitoring
