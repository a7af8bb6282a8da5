/*
 * Registers a sample payload for the tier-upgrade view during static initialisation: a reward tier
 * with Id 2 and its other fields at their defaults.
 */
#include "client/features/rewards/tiers/reward_tier.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {
namespace {

const bool kTierIsAdded = views::ViewSample::Add(
    views::ViewDefinitions::TierUpgradeView,
    {.Payload = [] { return views::Payload(std::make_shared<rewards::RewardTier>(rewards::RewardTier{.Id = 2})); }});

}  // namespace
}  // namespace qs::zarnel
