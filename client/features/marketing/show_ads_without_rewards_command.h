#pragma once

#include "client/features/marketing/show_ads_with_rewards_command.h"

namespace qs::marketing {

// Shows an ad whose only effect is the player's progress, then closes the current popup.
class IShowAdsWithoutRewardsCommand {
 public:
  virtual ~IShowAdsWithoutRewardsCommand() = default;
  virtual std::shared_ptr<IPromise<WatchAdResponse>> Execute(const std::string& placementName) = 0;
};

}  // namespace qs::marketing
