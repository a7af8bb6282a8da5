/*
 * Runs commands of the client's start against fakes that count calls. Each test fills a container
 * with the fakes and then gets the command from it, either created directly or resolved by its
 * interface after BindSlot has bound its slot. The order matters, because the command finds its
 * services in the container.
 */
#include <gtest/gtest.h>

#include "base/promise_utils.h"
#include "client/core/app/disposable_command.h"
#include "client/core/app/startup_services_command.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/marketing/facebook_mediator_service.h"
#include "client/features/tutorials/initialise_tutorials_command.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/tutorials/startup_tutorial.h"

namespace qs::app {
namespace {

// Counts its disposals instead of releasing anything.
class ListeningCommand final : public DisposableCommand {
 public:
  void Dispose() override { ++Disposals; }

  int Disposals = 0;
};

TEST(StartupCommandsTest, DisposesCommandsOnEachSoftRestart) {
  const auto container = Make<Container>();
  const auto restarts = Make<FakeRestartManager>();
  container->Instance(restarts).As<IRestartNotifier>();
  // The test never subscribes the command itself: creating it in a container that holds the
  // notifier is enough. Two restarts give two disposals, so the command goes on listening after
  // the first.
  const auto command = container->Create<ListeningCommand>();
  restarts->Restart();
  restarts->Restart();
  EXPECT_EQ(command->Disposals, 2);
}

// One object stands behind both interfaces, so Initialisations adds up the calls that arrive
// through either.
class FakeTracking final : public Object,
                           public marketing::IAppTrackingService,
                           public marketing::IFacebookMediatorService {
 public:
  void Initialise() override { ++Initialisations; }
  device::AppTrackingStatus AppTrackingStatus() const override { return {}; }
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override { co_return {}; }
  int Initialisations = 0;
};

TEST(StartupCommandsTest, StartsTrackingOnce) {
  const auto container = Make<Container>();
  const auto tracking = Make<FakeTracking>();
  container->Instance(tracking).As<marketing::IAppTrackingService, marketing::IFacebookMediatorService>();
  BindSlot(*container, "StartupServicesCommand");
  const auto command = container->Resolve<IStartupServicesCommand>();
  command->Execute();
  command->Execute();
  EXPECT_EQ(tracking->Initialisations, 2);
}

// Every promise it returns has already failed with "no journeys", since the other methods pass on
// to UpdateAllJourneys. The container makes the instance, so the counters are static for the test
// to read them. Nothing resets them, and a second test that used this class would start from the
// old counts.
class FakeJourneys final : public Object, public tutorials::IJourneysModel, public tutorials::IStartupTutorial {
 public:
  FakeJourneys() { ++Made; }
  std::shared_ptr<IPromise<>> UpdateJourneys(std::vector<std::string>) override { return UpdateAllJourneys(); }
  std::shared_ptr<IPromise<>> UpdateAllJourneys() override { return FailedPromise("no journeys"); }
  std::shared_ptr<IPromise<>> SkipTutorial(const std::string&, int) override { return UpdateAllJourneys(); }
  int GetCurrentStepIndex(const api::journeys::IJourney&) const override { return 0; }
  bool IsStepCompleted(const std::string&, const std::string&) const override { return true; }
  std::shared_ptr<api::journeys::IJourney> GetJourney(const std::string&) const override { return nullptr; }
  std::shared_ptr<IPromise<>> AdvanceStep(const std::string&) override { return UpdateAllJourneys(); }
  std::shared_ptr<IPromise<>> AdvanceFinalStepAndEndJourney(const std::string&) override { return UpdateAllJourneys(); }
  void Startup() override { ++Startups; }
  static inline int Made = 0;
  static inline int Startups = 0;
};

TEST(StartupCommandsTest, StartsTutorialsAlsoIfTheJourneysAreMissingAndReportsThatToNobodyButUs) {
  const auto container = Make<Container>();
  const auto errors = Make<errors::RecordingErrorReporter>();
  container->Instance(errors).As<errors::IErrorReporter>();
  container->Bind<FakeJourneys>().As<tutorials::IJourneysModel, tutorials::IStartupTutorial>();
  BindSlot(*container, "InitialiseTutorialsCommand");
  const auto command = container->Resolve<tutorials::IInitialiseTutorialsCommand>();
  // Both interfaces must lead to the same instance, made by the time the command is resolved.
  EXPECT_EQ(FakeJourneys::Made, 1);

  const auto task = command->Execute();
  // The promise has failed before the command waits for it, so the task is done at once. The
  // failure must not become the task's own, and Startup still runs once.
  EXPECT_TRUE(task.IsDone() && !task.IsFailed());
  EXPECT_EQ(FakeJourneys::Startups, 1);
  // Stops the test here if there is no report, before the lines below read the first one.
  ASSERT_EQ(errors->Reports.size(), 1u);
  EXPECT_EQ(errors->Reports[0].Severity, errors::ErrorSeverity::Silent);
  EXPECT_EQ(MessageOf(errors->Reports[0].Reported.Exception()), "no journeys");
}

}  // namespace
}  // namespace qs::app
