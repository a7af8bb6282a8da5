/*
 * Explicitly instantiates KnownComponent for the provider, so its code is emitted here.
 */
#include "client/features/zarnel/tiers/rewards_tier_provider.h"

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::zarnel::RewardsTierProvider>;
