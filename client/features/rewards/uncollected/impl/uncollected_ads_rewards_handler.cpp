/*
 * Handles uncollected rewards whose source is ads. The base class is given that one source type,
 * and the override here opens the ads popup with the list moved into its payload.
 */
#include "client/features/rewards/uncollected/impl/uncollected_ads_rewards_handler.h"

#include <utility>

#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::rewards {

UncollectedAdsRewardsHandler::UncollectedAdsRewardsHandler() : BaseUncollectedRewardsHandler({RewardSourceType::Ads}) {}

void UncollectedAdsRewardsHandler::ShowUncollectedRewardsPopup(UncollectedRewardList rewards) {
  _viewManager.OpenView(views::ViewDefinitions::UncollectedAdsRewards, {.Payload = views::Payload(std::move(rewards))});
}

}  // namespace qs::rewards
