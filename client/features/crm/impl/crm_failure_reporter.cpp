/*
 * Passes failures that the CRM service announces to the log and the error reporter. They are
 * reported as silent, together with the restart action. Failures announced before Initialize has
 * subscribed are not handled here.
 */
#include "client/features/crm/impl/crm_failure_reporter.h"

#include <utility>

#include "base/log/log.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/new_relic_constants.h"
#include "client/features/crm/crm_service.h"

namespace qs::crm {

void CrmFailureReporter::Initialize() { _service.InvocationError += {this, &CrmFailureReporter::OnFailure}; }

void CrmFailureReporter::OnFailure(std::exception_ptr failure) {
  // Has to come before the report, which moves the exception away.
  Log::Warn(this, "Exception: {0}", failure);
  _errorReporter.Report(errors::Error::GenericError().CloneWithException(std::move(failure)),
                        monitoring::NewRelicConstants::CrmExceptionSource, errors::ErrorSeverity::Silent,
                        _restartManager.RestartAction());
}

}  // namespace qs::crm
