/*
 * Registers the support chat with the container as named steps, which tests also bind one at a
 * time by these names.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/marketing/support_chat/impl/account_user.h"
#include "client/features/marketing/support_chat/impl/intercom.h"
#include "client/features/marketing/support_chat/impl/intercom_configurator.h"
#include "client/features/marketing/support_chat/impl/intercom_service.h"

namespace qs::marketing {
namespace {

// Intercom is bound under its own type, because IntercomService injects the class itself and not
// an interface.
void BindIntercomService(Container& container) {
  container.Bind<Intercom>();
  BindSingle<IIntercomService, IntercomService>(container);
}

const CompositionStep kSteps[] = {
    {"IntercomUser", BindSingle<IntercomUser, AccountUser>},
    {"IntercomService", BindIntercomService},
    {"IntercomConfigurator", BindAllInterfaces<IntercomConfigurator>},
};

}  // namespace
}  // namespace qs::marketing
