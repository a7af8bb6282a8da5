/*
 * Declares the composition steps for the action trigger service, the recurrent rewards client and
 * the service that uses this client.
 */
#include "api/recurrent_rewards/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/rewards/impl/action_trigger_service.h"
#include "client/features/rewards/impl/recurring_rewards_service.h"

namespace qs::rewards {
namespace {

// ActionTriggerService has an empty interface list, so it is bound by its class, while the other
// two are reached through an interface.
const CompositionStep kSteps[] = {
    {"ActionTriggerService", BindAllInterfaces<ActionTriggerService>},
    {"RecurrentRewardsApi",
     BindSingle<api::recurrent_rewards::IRecurrentRewardsApi, api::recurrent_rewards::RecurrentRewardsApi>},
    {"RecurringRewardsService", BindSingle<IRecurringRewardsService, RecurringRewardsService>},
};

}  // namespace
}  // namespace qs::rewards
