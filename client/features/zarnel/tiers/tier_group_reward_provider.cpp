/*
 * Instantiates the component registration for both template providers, whose members are all plain
 * fields.
 */
#include "client/features/zarnel/tiers/tier_group_reward_provider.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::zarnel::TierGroupRewardProvider>;
template class qs::KnownComponent<qs::zarnel::TierUpgradeRewardProvider>;
