/*
 * Gives the debug console commands that provoke failures on purpose: a process crash, exceptions
 * inside a promise listener or a router handler, errors handed to the reporter, lines in the
 * engine log and simulated ANRs. Describe binds console names to private methods. The helpers in
 * the first unnamed namespace build the exceptions and errors, so the methods differ mainly in the
 * channel through which a failure leaves. Nothing is remembered between commands; the members are
 * references to injected services.
 */
#include <csignal>

#include "base/json.h"
#include "base/log/log.h"
#include "base/promise.h"
#include "client/core/app/restart_manager.h"
#include "client/core/debug/debug_command.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/new_relic_service.h"
#include "client/core/network/data_router.h"
#include "client/features/slots/tolvar/tolvar_events.h"
#include "client/gui/views/root_view_manager.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::monitoring {

using errors::Error;

namespace {

// An empty message type for TestDataRouterException. It is local to this file, so no other code
// can subscribe to it and be disturbed by the published message.
struct TestClass {};

// A promise catches an exception from its listener and reports it to the promise observers.
void FailInListener(const Exception& failure) {
  // The promise is dispatched before the listener is added, so Then meets a promise that is
  // already settled. The listener keeps its own copy of the exception, because the caller's
  // argument is a temporary.
  const auto promise = Make<Promise<>>();
  promise->Dispatch();
  promise->Then([failure] { throw failure; });
}

// Puts a copy of the exception into a clone of the generic error. The copy has the static type
// Exception, so an object of a derived class would lose its derived part here.
Error GenericError(const Exception& failure) {
  return Error::GenericError().CloneWithException(std::make_exception_ptr(failure));
}

// The inner exception travels as an exception_ptr in the outer one, which lets a report be checked
// for both messages.
Exception Nested(const std::string& message, const std::string& innerMessage) {
  return Exception(message, std::make_exception_ptr(Exception(innerMessage)));
}

// Only the text is that of a null reference in .NET; no null is dereferenced, so the process goes
// on.
Exception NullReference() { return Exception("Object reference not set to an instance of an object"); }

// Writes straight to the engine's log, unlike TestKernwellExceptionInError, which goes through
// Log::Error.
void LogError(const char* text) { Platform::Get<IEngineLog>().Error(text); }

}  // namespace

// Triggers every kind of failure that monitoring must report, so that QA can check the reports.
class NewRelicDebugCommands final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override;

 private:
  void TestNewRelicApplicationCrash() { _newRelicService.CrashNow("Crash caused by Debug Command"); }
  // Raises the signal directly instead of touching bad memory, which would be undefined behaviour
  // that a compiler may remove. Without a handler for SIGSEGV the process ends here.
  void TestApplicationCrashAccessViolation() { std::raise(SIGSEGV); }

  void TestKernwellPromiseException() { FailInListener(Exception("Test Kernwell Promise Exception")); }
  void TestOrvKitPromiseException() { FailInListener(Exception("Test Orv Kit Promise Exception")); }
  void TestPromiseInnerException() {
    FailInListener(Nested("Test Promise Top level Exception", "Test Promise Inner Exception"));
  }
  void TestDataRouterException();

  // Hands over a restart action together with the error; the other Report calls pass the error
  // alone.
  void TestApplicationStartError() {
    _errorReporter.Report(Error::ApplicationStart(), _restartManager.RestartAction());
  }
  void TestUnableToSubmitDetailsError() { _errorReporter.Report(Error::UnableToSubmitDetails()); }
  void TestHandledException() { _errorReporter.Report(GenericError(NullReference())); }
  // Three levels reach the reporter: the generic error, the top level exception in it, and the
  // inner exception in that.
  void TestNewRelicInnerException() {
    _errorReporter.Report(GenericError(Nested("Test new relic Top level Exception", "Test new relic Inner Exception")));
  }

  // This command and the next two throw out of the method itself, so the exception reaches
  // whatever runs the command, with no promise or reporter in between.
  void TestNewRelicException() { throw Exception("Test new relic exception"); }
  void TestUnhandledException() { throw NullReference(); }
  void TestNewRelicGlslException() { throw Exception("Something with Glsl in it horribly crashed, do not ignore it!"); }

  void TestNewRelicError() { LogError("Test new relic error"); }
  void TestNewRelicGlslError() { LogError("GLSL link error: L0010 Uniform '_ClipRect' differ on precision"); }
  void TestNewRelicScreenNaNError() {
    LogError("Screen position out of view frustum (screen pos nan, nan) (Camera rect 0 0 810 1734)");
  }
  void TestKernwellExceptionInError() {
    // The exception is turned into text first, so the log receives a string and not an exception
    // object.
    Log::Error(this, FullTextOf(std::make_exception_ptr(Exception("test kernwell exception piped to Log.Error"))));
  }

  // The task is handed to Spawn and not awaited, so the command returns without the preloader's
  // result.
  void TestMdjInLobbyInitFail() { Spawn(_rootViewManager.OpenLobbyPreloader()); }
  void TestNonFatalTolvarError() { RaiseTolvarError(false, "invalid variation Var01"); }
  void TestFatalTolvarError() { RaiseTolvarError(true, "Very fatal thing happened!"); }
  void RaiseTolvarError(bool isFatal, const char* message);

  // The three ANR commands differ only in the argument: 2000 for the short one, 4000 here and 6000
  // for the long one.
  void TestNewRelicSimulateANR() { _newRelicService.SimulateANR(4000); }
  void TestNewRelicSimulateShortANR() { _newRelicService.SimulateANR(2000); }
  void TestNewRelicSimulateLongANR() { _newRelicService.SimulateANR(6000); }

  INewRelicService& _newRelicService = Inject<INewRelicService>();
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  views::IRootViewManager& _rootViewManager = Inject<views::IRootViewManager>();
  slots::tolvar::ITolvarEvents& _tolvarEvents = Inject<slots::tolvar::ITolvarEvents>();
};

namespace {
// Constructed during static initialization. It is the only place in this file, apart from the
// class's own code, that uses the class.
const debug::DebugCommandClass<NewRelicDebugCommands> kCommands;
}

// The names are plain strings, separate from the method names, so renaming a method leaves its
// console name as it was. A new test method can't be run from the console until it is added here.
void NewRelicDebugCommands::Describe(debug::CommandList& commands) {
  using Self = NewRelicDebugCommands;
  // Accepts only methods without parameters and puts them all into the New Relic group. A command
  // with an argument would have to call commands.Add itself.
  const auto add = [&](const char* name, void (Self::*method)()) {
    commands.Add(name, this, method, {.Group = debug::groups::kNewRelic});
  };
  add("TestNewRelicApplicationCrash", &Self::TestNewRelicApplicationCrash);
  add("TestApplicationCrashAccessViolation", &Self::TestApplicationCrashAccessViolation);
  add("TestKernwellPromiseException", &Self::TestKernwellPromiseException);
  add("TestOrvKitPromiseException", &Self::TestOrvKitPromiseException);
  add("TestDataRouterException", &Self::TestDataRouterException);
  add("TestApplicationStartError", &Self::TestApplicationStartError);
  add("TestUnableToSubmitDetailsError", &Self::TestUnableToSubmitDetailsError);
  add("TestNewRelicException", &Self::TestNewRelicException);
  add("TestNewRelicError", &Self::TestNewRelicError);
  add("TestUnhandledException", &Self::TestUnhandledException);
  add("TestHandledException", &Self::TestHandledException);
  add("TestNewRelicInnerException", &Self::TestNewRelicInnerException);
  add("TestPromiseInnerException", &Self::TestPromiseInnerException);
  add("TestNewRelicGlslException", &Self::TestNewRelicGlslException);
  add("TestMdjInLobbyInitFail", &Self::TestMdjInLobbyInitFail);
  add("TestNonFatalTolvarError", &Self::TestNonFatalTolvarError);
  add("TestFatalTolvarError", &Self::TestFatalTolvarError);
  add("TestNewRelicGlslError", &Self::TestNewRelicGlslError);
  add("TestNewRelicScreenNaNError", &Self::TestNewRelicScreenNaNError);
  add("TestKernwellExceptionInError", &Self::TestKernwellExceptionInError);
  add("TestNewRelicSimulateANR", &Self::TestNewRelicSimulateANR);
  add("TestNewRelicSimulateShortANR", &Self::TestNewRelicSimulateShortANR);
  add("TestNewRelicSimulateLongANR", &Self::TestNewRelicSimulateLongANR);
}

// The handler is kept in a variable because Subscribe and Unsubscribe must be given the same one.
// The subscription exists just around the single Publish, so repeated runs don't pile up handlers.
void NewRelicDebugCommands::TestDataRouterException() {
  const Callback<network::Routed<TestClass>> handler = [](const auto&) {
    throw Exception("Test Data Router Exception");
  };
  _dataRouterService.Subscribe<TestClass>(handler);
  _dataRouterService.Publish<TestClass>(std::make_shared<TestClass>());
  _dataRouterService.Unsubscribe<TestClass>(handler);
}

// Calls the event handler directly with an "error" event whose payload is JSON text.
// TestFatalTolvarError, for example, sends code 0, fatal true and its message; the non-fatal
// command differs in the flag and the message.
void NewRelicDebugCommands::RaiseTolvarError(bool isFatal, const char* message) {
  const Json payload = JsonObject{{"code", 0}, {"fatal", isFatal}, {"message", message}};
  _tolvarEvents.EventCallbackHandler("error", payload.ToString());
}

}  // namespace qs::monitoring
