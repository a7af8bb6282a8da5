/*
 * Declares the handler for rewards from ads, which supplies a source type and a popup to its base.
 */
#pragma once

#include "client/features/rewards/uncollected/uncollected_rewards_handler.h"

namespace qs::rewards {

class UncollectedAdsRewardsHandler final : public BaseUncollectedRewardsHandler {
 public:
  UncollectedAdsRewardsHandler();

 private:
  void ShowUncollectedRewardsPopup(UncollectedRewardList rewards) override;
};

}  // namespace qs::rewards
