#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/details/impl/request_app_tracking_permission_command.h"
#include "client/features/crm/details/impl/sending_details_command.h"

namespace qs::crm {
namespace {

const CompositionStep kDetailsSteps[] = {
    {"RequestAppTrackingPermissionCommand",
     BindTransient<IRequestAppTrackingPermissionCommand, RequestAppTrackingPermissionCommand>},
    {"SendingDetailsCommand", [](Container& container) { container.Bind<SendingDetailsCommand>().Transient(); }},
};

}  // namespace
}  // namespace qs::crm
