#pragma once

#include <memory>
#include <string>

#include "base/promise.h"

namespace qs::marketing {

enum class WatchAdResponse { Complete, Cancelled, Failed, NoAdsAvailable };

// Shows an ad, then waits for its rewards and offers them to the player.
class IShowAdsWithRewardsCommand {
 public:
  virtual ~IShowAdsWithRewardsCommand() = default;
  // Fulfilled when the ad is over; the wait for the rewards goes on.
  virtual std::shared_ptr<IPromise<WatchAdResponse>> Execute(const std::string& placementName) = 0;
};

}  // namespace qs::marketing
