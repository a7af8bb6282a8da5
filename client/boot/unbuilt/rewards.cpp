#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kRewards({
    .Bindings = {"UpdateSeenApi", "AllocatedItemsModel", "AllocatedItemsService", "RewardsApi",
                 "UncollectedRewardsModel", "TierRewardsModel", "ZarnelBoostsModel", "RewardPackDropRatesApi",
                 "RewardPackDropRatesModel", "WaitForDisplayAdsRewardsCommand", "ShowRewardPackRevealCommand",
                 "UncollectedRewardsCollectionHelper", "CurrencyCollectionHelper", "RewardsInstaller"},
    .LoadingSteps = {"TierRewardsModel"},
    .Views = {"RewardPacksRevealView", "UncollectedOrbsView", "UncollectedRewardsDisplayAdsView",
              "UncollectedPersistenceRewardPopupView"},
});

}  // namespace
}  // namespace qs::app
