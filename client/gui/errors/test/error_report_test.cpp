/*
 * Tests what reaches monitoring and with which source, severity, id and metadata.
 * ErrorReporterTest calls the reporter directly, while ErrorManagerTest creates the manager that
 * turns log entries, unhandled promise and task failures and alarm errors into reports. The fake
 * monitoring service keeps the recorded exceptions, and the helpers read the last of them. The
 * first test covers copying and comparing Error values.
 */
#include <stdexcept>

#include "base/task.h"
#include "client/core/app/testing/fake_clocks.h"
#include "client/core/app/time_manager.h"
#include "client/core/monitoring/log_filter.h"
#include "client/core/monitoring/new_relic_caught_exception.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/gui/errors/impl/error_manager.h"
#include "client/gui/errors/test/errors_test.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/test_clock.h"

namespace qs::errors {
namespace {

// The inner exception allows chains of causes, as LooksForTheCauseOfAFailure needs.
std::exception_ptr Failure(std::string message, std::exception_ptr inner = nullptr) {
  return std::make_exception_ptr(Exception(std::move(message), std::move(inner)));
}

TEST(ErrorTest, KeepsWhatItsCopyIsNamedAfter) {
  Error error = Error::GenericError().CloneWithException(Failure("a"));
  // Blank text adds nothing, so "game" becomes the single entry although it is given index 3. The
  // later "shop" at index 0 takes its place in the reported copy.
  error.AddMetadata(0, "  ");
  error.AddMetadata(3, "game");
  EXPECT_EQ(error.Metadata(), std::vector<std::string>{"game"});
  error.AddMetadata(0, "shop");
  const Error reported = error.CloneWithMetadata("stack", "uid", [] {});
  EXPECT_EQ(reported.Metadata(), std::vector<std::string>{"shop"});
  EXPECT_EQ(reported.Exception(), error.Exception());
  // CallBack returns whether there was something to run. CloneWithCallbacks keeps the action but
  // not the id, and Clone drops the action.
  EXPECT_TRUE(reported.CloneWithCallbacks().CallBack());
  EXPECT_EQ(reported.CloneWithCallbacks().Uid(), "");
  EXPECT_FALSE(reported.Clone().CallBack());

  // Exception, metadata and id do not count in the comparison. Errors from different catalogues
  // can be equal too, as the two orb errors show.
  EXPECT_TRUE(reported.IsEqual(Error::GenericError()));
  EXPECT_FALSE(reported.IsEqual(GameError::UnhandledGameError()));
  EXPECT_TRUE(OrbError::ErrorRetrievingOrb().IsEqual(DiamondCurrencyErrors::ErrorRetrievingOrb()));
}

class ErrorReporterTest : public ErrorsTest {
 protected:
  // Without the using-declaration below, this would hide the attribute lookup inherited from
  // ErrorsTest.
  std::exception_ptr Recorded() const { return _monitoring->Exceptions.back().Exception; }
  using ErrorsTest::Recorded;
};

// An id joins the account id, a number that grows with a restart, a number that grows with each
// report, and the local time as month, day, hour and minute. At 09:05 on 8 December, with no
// account id yet, the first is "-0-1-12080905". After the restart the report counter goes on to 2
// instead of starting again.
TEST_F(ErrorReporterTest, GivesEveryErrorAnId) {
  _stage.Clock().Set(DateTime(2026, 12, 8, 9, 5, 0, DateTimeKind::Local));
  const auto report = [&] {
    return Reporter().ReportNewRelicHandledException(Error::GenericError(), ErrorSeverity::Minor);
  };
  EXPECT_EQ(report(), "-0-1-12080905");
  _user->Id = "12345";
  _stage.Restarts().Restart();
  EXPECT_EQ(report(), "12345-1-2-12080905");
  EXPECT_EQ(Recorded("uid"), "12345-1-2-12080905");
  EXPECT_FALSE(IsActive(app::UIState::Error));
}

TEST_F(ErrorReporterTest, RatesAnErrorByWhetherItRestartsTheClient) {
  Error error = PaymentError::PaymentFailed();
  error.AddMetadata(0, "coins_100");
  Reporter().Report(error, _stage.Restarts().RestartAction());
  EXPECT_EQ(Recorded("severity"), "Major");
  EXPECT_EQ(Recorded("source"), "ERROR_PAYMENT_FAILED");
  EXPECT_EQ(Recorded("metadata_0"), "coins_100");
  // This callback restarts the client as well, but it is not the restart manager's own action, so
  // the error is rated Minor.
  Reporter().Report(error, [this] { _stage.Restarts().Restart(); });
  EXPECT_EQ(Recorded("severity"), "Minor");
  Reporter().Report(error);
  EXPECT_EQ(Recorded("severity"), "Minor");
  EXPECT_EQ(MessageOf(Recorded()), "ERROR_PAYMENT_FAILED") << "there is no exception that says more";

  // The longer overload records source and severity as given and leaves out the metadata; "none"
  // is what Recorded returns for a missing attribute.
  Reporter().Report(error, "Shop", ErrorSeverity::Critical);
  EXPECT_EQ(Recorded("source"), "Shop");
  EXPECT_EQ(Recorded("metadata_0"), "none");
}

// Monitoring gets the innermost exception of the chain. If that is a foreign one such as
// std::runtime_error, it is wrapped in an exception that has a stack trace and still contains its
// message.
TEST_F(ErrorReporterTest, LooksForTheCauseOfAFailure) {
  const auto cause = Failure("cause");
  const auto record = [&](std::exception_ptr failure) {
    Reporter().Report(Error::GenericError().CloneWithException(std::move(failure)), "Test", ErrorSeverity::Silent);
    return Recorded();
  };
  EXPECT_EQ(record(Failure("outer", Failure("middle", cause))), cause);

  const auto foreign = record(Failure("outer", std::make_exception_ptr(std::runtime_error("library"))));
  const auto* caught = As<monitoring::NewRelicCaughtException>(foreign);
  ASSERT_TRUE(caught) << "it has no stack of its own";
  EXPECT_NE(caught->Message().find("library"), std::string::npos);
  EXPECT_NE(caught->StackTrace, "");
}

// A cancelled operation is not an error: none of the three reporting methods records it, and no
// popup appears although a restart action is given.
TEST_F(ErrorReporterTest, SaysNothingOfCancellations) {
  const Error error = Error::GenericError().CloneWithException(std::make_exception_ptr(OperationCancelledException()));
  Reporter().Report(error, _stage.Restarts().RestartAction());
  Reporter().Report(error, "Test", ErrorSeverity::Critical);
  Reporter().ReportNewRelicHandledException(error, ErrorSeverity::Minor);
  EXPECT_TRUE(_monitoring->Exceptions.empty());
  EXPECT_FALSE(IsActive(app::UIState::Error));
}

// Recording throws here, yet the popup must still open and its action must still restart the
// client.
TEST_F(ErrorReporterTest, TellsThePlayerThoughTheMonitoringFails) {
  _monitoring->OnRecordEvent += [] { throw Exception("no battery level"); };
  Reporter().Report(Error::GenericError(), _stage.Restarts().RestartAction());
  EXPECT_TRUE(_monitoring->Exceptions.empty());
  Dismiss();
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
}

class ErrorManagerTest : public ErrorsTest {
 protected:
  // Creates the manager directly instead of through the installer, so silent mode is off and
  // GlslErrorFilter is the one filter registered here.
  ErrorManagerTest() {
    auto& container = _stage.Container();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(_time).As<app::ITimeManager>();
    app::BindSlot(container, "ApplicationMessageProvider");
    _manager = container.Create<ErrorManager>();
    _manager->RegisterErrorFilter(std::make_shared<monitoring::GlslErrorFilter>());
  }

  void Write(LogKind kind, const std::string& text) {
    // The stage is told to expect these two kinds before they are written.
    if (kind == LogKind::Error || kind == LogKind::Exception) _stage.ExpectError(text);
    _stage.Platform().Log->Write(kind, text);
  }

  // Returns "source severity", plus a star if the error popup shows. Resets the state for the next report.
  std::string Take() {
    // Recorded reads the last exception, so an empty list must be caught first.
    if (_monitoring->Exceptions.empty()) return "";
    std::string report = Recorded("source") + " " + Recorded("severity");
    if (IsActive(app::UIState::Error)) report += " *";
    _monitoring->Exceptions.clear();
    _stage.Restarts().CommandsEnded();
    return report;
  }

  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<app::FakeClocks> _time = Make<app::FakeClocks>();
  std::shared_ptr<ErrorManager> _manager;
};

// Logged errors and exceptions are Critical and open the popup, while warnings are not reported.
// An entry matched by a filter gets the filter's source and is Silent.
TEST_F(ErrorManagerTest, ReportsWhatOnlyTheLogKnows) {
  Write(LogKind::Error, "a1");
  EXPECT_EQ(Take(), "LogError Critical *");
  Write(LogKind::Exception, "a2");
  EXPECT_EQ(Take(), "LogException Critical *");
  Write(LogKind::Error, "glsl LINK error");
  EXPECT_EQ(Take(), "GlslError Silent");
  Write(LogKind::Warning, "a3");
  EXPECT_EQ(Take(), "");

  // Silent mode still records, but no popup opens. It also covers exceptions that come from the
  // engine rather than the log.
  _manager->SetLogErrorsAndExceptionsSilent(true);
  Write(LogKind::Error, "a4");
  EXPECT_EQ(Take(), "LogError Silent");
  _stage.ExpectError("hook");
  _stage.Engine().Failed()(Failure("hook"));
  EXPECT_EQ(Take(), "LogException Silent");

  // A disposed manager must no longer listen to the log.
  _manager->Dispose();
  Write(LogKind::Error, "a5");
  EXPECT_EQ(Take(), "");
}

// Errors logged during shutdown are not reported.
TEST_F(ErrorManagerTest, LeavesTheLogAloneOnceTheApplicationQuits) {
  _stage.Engine().Quitting();
  Write(LogKind::Error, "while everything goes");
  EXPECT_EQ(Take(), "");
}

TEST_F(ErrorManagerTest, ReportsWhatNobodyHandled) {
  const auto promise = Make<Promise<>>();
  promise->Then([] { throw Exception("listener"); });
  promise->Dispatch();
  EXPECT_EQ(Take(), "VurException Silent");

  // Outside the editor such a failure is recorded silently; inside it is Critical and shows the
  // popup. The setting stays for the rest of the test, yet the failed task is still Silent.
  _stage.Platform().Device->Facts.IsEditor = true;
  BasePromise::OnCallbackException(Failure("listener"));
  EXPECT_EQ(Take(), "VurException Critical *");

  _stage.ExpectError("task");
  Spawn(Task<>::FromFailure(Failure("task")));
  EXPECT_EQ(Take(), "AsyncTask Silent");

  _router->Subscribe<std::string>([](const std::shared_ptr<const std::string>&) { throw Exception("subscriber"); });
  _router->Publish<std::string>(std::make_shared<std::string>());
  // Must come before Take, which clears the exceptions.
  EXPECT_EQ(MessageOf(_monitoring->Exceptions.at(0).Exception), "subscriber");
  EXPECT_EQ(Take(), "VurException Critical *");

  _time->OnAlarmExecutionException(Failure("alarm"));
  EXPECT_EQ(Take(), "TimeManager Major *");
}

// Both entries are recorded, but the player sees one popup. The restart waits until it is
// dismissed and happens once.
TEST_F(ErrorManagerTest, RestartsTheClientOnceThePlayerKnows) {
  Write(LogKind::Error, "first");
  Write(LogKind::Error, "second");
  EXPECT_EQ(_monitoring->Exceptions.size(), 2u);
  EXPECT_EQ(_stage.Restarts().Restarts, 0);
  Dismiss();
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
  EXPECT_FALSE(_stage.Shows("Something broke"));
}

}  // namespace
}  // namespace qs::errors
