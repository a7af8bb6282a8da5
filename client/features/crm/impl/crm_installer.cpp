#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/crm_service.h"
#include "client/features/crm/impl/crm_failure_reporter.h"

namespace qs::crm {
namespace {

const CompositionStep kSteps[] = {
    {"CrmFailureReporter", BindWhereBound<BindAllInterfaces<CrmFailureReporter>, ICrmService>},
};

}  // namespace
}  // namespace qs::crm
