#include "client/features/tutorials/initialise_tutorials_command.h"

#include "base/promise_bridge.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/tutorials/startup_tutorial.h"

namespace qs::tutorials {
namespace {

class InitialiseTutorialsCommand final : public Object, public IInitialiseTutorialsCommand {
 public:
  Task<> Execute() override {
    if (!_journeys) co_return;
    try {
      co_await ToTask(_journeys->UpdateAllJourneys());
    } catch (...) {
      const auto error = errors::Error::GenericError().CloneWithException(std::current_exception());
      _errorReporter.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
    }
  }

 private:
  const std::vector<std::shared_ptr<IStartupTutorial>> _tutorials = Inject<Container>().All<IStartupTutorial>();
  const std::shared_ptr<IJourneysModel> _journeys = InjectOptional<IJourneysModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

const CompositionStep kInitialiseTutorialsCommandStep(
    "InitialiseTutorialsCommand", BindTransient<IInitialiseTutorialsCommand, InitialiseTutorialsCommand>);
const preloader::LoadingStep kInitialiseTutorialsCommandLoadingStep(
    "InitialiseTutorialsCommand", preloader::With<IInitialiseTutorialsCommand>(&IInitialiseTutorialsCommand::Execute));

}  // namespace
}  // namespace qs::tutorials
