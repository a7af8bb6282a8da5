/*
 * Fetches the journeys and then starts the tutorials. Execute starts them even if the fetch fails,
 * and a later CatchUp then starts them again with the journeys in place.
 */
#include "client/features/tutorials/impl/initialise_tutorials_command.h"

#include <utility>

#include "base/promise_bridge.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/tutorials/journeys_model.h"
#include "client/features/tutorials/startup_tutorial.h"

namespace qs::tutorials {

Task<> InitialiseTutorialsCommand::Execute() {
  _areJourneysMissing = false;
  try {
    co_await ToTask(_journeys.UpdateAllJourneys());
  } catch (...) {
    _areJourneysMissing = true;
    const auto error = errors::Error::GenericError().CloneWithException(std::current_exception());
    _errorReporter.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
  }
  StartTutorials();
}

Task<> InitialiseTutorialsCommand::CatchUp() {
  co_await ToTask(_journeys.UpdateAllJourneys());
  // The flag is cleared as it is read, so one failed Execute leads to one late start. If the fetch
  // above throws, the flag survives for the next call.
  if (!std::exchange(_areJourneysMissing, false)) co_return;
  StartTutorials();
  StartedLate();
}

void InitialiseTutorialsCommand::StartTutorials() {
  for (const auto& each : _tutorials) each->Startup();
}

}  // namespace qs::tutorials
