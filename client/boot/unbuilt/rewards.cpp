#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kRewards({
    .Bindings = {"RewardsApi", "UncollectedRewardsModel", "RewardPackDropRatesApi", "RewardPackDropRatesModel",
                 "WaitForDisplayAdsRewardsCommand", "ShowRewardPackRevealCommand", "UncollectedRewardsCollectionHelper",
                 "CurrencyCollectionHelper", "RewardsInstaller"},
    .Views = {"RewardPacksRevealView", "UncollectedOrbsView", "UncollectedRewardsDisplayAdsView",
              "UncollectedPersistenceRewardPopupView"},
});

}  // namespace
}  // namespace qs::app
