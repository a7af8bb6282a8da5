#pragma once

#include <memory>

#include "api/recurrent_rewards/forward.h"
#include "base/cancellation.h"
#include "base/task.h"

namespace qs::rewards {

// Rewards that come again and again, as long as the player has bought a package or a subscription.
class IRecurringRewardsService {
 public:
  virtual ~IRecurringRewardsService() = default;
  // Has the backend grant what is due. Its answer reaches the features through the data router before this ends.
  virtual Task<std::shared_ptr<api::recurrent_rewards::IRecurringRewardsUpdateResponse>> Update(
      CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::rewards
