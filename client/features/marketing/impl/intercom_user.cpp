#include "client/features/marketing/intercom_user.h"

#include "client/core/account/user_service.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"

namespace qs::marketing {
namespace {

// Captures the account id when the chat first asks for its user.
struct AccountUser final : Object, IntercomUser {
  AccountUser() { UserId = Inject<account::IUserService>().GameAccountId(); }
};

const CompositionStep kIntercomUserStep("IntercomUser",
                                        BindWhereBound<BindSingle<IntercomUser, AccountUser>, account::IUserService>);

}  // namespace
}  // namespace qs::marketing
