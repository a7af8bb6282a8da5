/*
 * Registers the consent service, its API client, the model and the command, and adds the consent
 * check to the loading steps.
 */
#include "api/gdpr/client.h"
#include "base/log/log.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/notices/gdpr/impl/check_gdpr_status_command.h"
#include "client/features/notices/gdpr/impl/gdpr_model.h"
#include "client/features/notices/gdpr/impl/gdpr_service.h"

namespace qs::notices::gdpr {
namespace {

// Not a coroutine: it logs and returns the command's own task, so the command has to live until
// that task is done.
Task<> CheckGdprStatus(ICheckGdprStatusCommand& command) {
  Log::Debug(nullptr, "Request GDPR Consent");
  return command.Execute();
}

// The command is transient because its popup and confirmation belong to a single run, while the
// service and the model keep state for longer.
const CompositionStep kSteps[] = {
    {"GdprService", BindModel<IGdprService, GdprService>},
    {"GDPRApi", BindSingle<api::gdpr::IGDPRApi, api::gdpr::GDPRApi>},
    {"CheckGdprStatusCommand", BindTransient<ICheckGdprStatusCommand, CheckGdprStatusCommand>},
    {"GdprModel", BindModel<IGdprModel, GdprModel>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"CheckGdprStatusCommand", preloader::With<ICheckGdprStatusCommand>(CheckGdprStatus)},
};

}  // namespace
}  // namespace qs::notices::gdpr
