/*
 * Supplies the composition step that binds CrmFailureReporter, a model that declares no interfaces
 * of its own.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/impl/crm_failure_reporter.h"

namespace qs::crm {
namespace {

const CompositionStep kSteps[] = {
    {"CrmFailureReporter", BindAllInterfaces<CrmFailureReporter>},
};

}  // namespace
}  // namespace qs::crm
