/*
 * Wraps the exception in a generic error, adds the view's id if the definition is known, and
 * reports it together with the action that restarts the client.
 */
#include "client/gui/views/impl/view_failures.h"

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/view_definition.h"

namespace qs::views {

void ReportViewFailure(const std::exception_ptr& failure, const ViewDefinition* definition,
                       errors::IErrorReporter& errorReporter, app::IRestartManager& restartManager) {
  errors::Error error = errors::Error::GenericError().CloneWithException(failure);
  if (definition) error.AddMetadata(0, definition->ViewId);
  errorReporter.Report(error, restartManager.RestartAction());
}

}  // namespace qs::views
