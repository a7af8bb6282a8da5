/*
 * Lists the step that binds the tier model to its interface, and the loading step that copies the
 * server tier into the tier that screens show.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/rewards/tiers/impl/tier_rewards_model.h"

namespace qs::rewards {
namespace {

const CompositionStep kSteps[] = {
    {"TierRewardsModel", BindModel<ITierRewardsModel, TierRewardsModel>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"TierRewardsModel", preloader::With<ITierRewardsModel>(&ITierRewardsModel::SynchroniseCurrentTier)},
};

}  // namespace
}  // namespace qs::rewards
