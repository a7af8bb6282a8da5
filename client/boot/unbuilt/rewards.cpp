#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kRewards({
    .Bindings = {"WaitForDisplayAdsRewardsCommand", "RewardsInstaller"},
    // This handler is built, but its popup is not: see features/rewards/testing/ads_handler_slot.h.
    .Handlers = {"UncollectedAdsRewardsHandler"},
    .Views = {"UncollectedOrbsView", "UncollectedRewardsDisplayAdsView", "UncollectedPersistenceRewardPopupView"},
});

}  // namespace
}  // namespace qs::app
