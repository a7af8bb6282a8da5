#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kRewards({
    .Bindings = {"RewardPackDropRatesApi", "RewardPackDropRatesModel", "WaitForDisplayAdsRewardsCommand",
                 "ShowRewardPackRevealCommand", "RewardsInstaller"},
    .Handlers = {"UncollectedAdsRewardsHandler"},  // the class exists, but the view that it opens does not
    .Views = {"RewardPacksRevealView", "UncollectedOrbsView", "UncollectedRewardsDisplayAdsView",
              "UncollectedPersistenceRewardPopupView"},
});

}  // namespace
}  // namespace qs::app
