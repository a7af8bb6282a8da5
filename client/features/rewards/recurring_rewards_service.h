#pragma once

#include <memory>

#include "api/recurrent_rewards/forward.h"
#include "base/cancellation.h"
#include "base/task.h"

namespace qs::rewards {

// Rewards that are granted repeatedly while the player owns a package or a subscription.
class IRecurringRewardsService {
 public:
  virtual ~IRecurringRewardsService() = default;
  // Asks the backend to grant what is due. The data router publishes the response before the task completes.
  virtual Task<std::shared_ptr<api::recurrent_rewards::IRecurringRewardsUpdateResponse>> Update(
      CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::rewards
