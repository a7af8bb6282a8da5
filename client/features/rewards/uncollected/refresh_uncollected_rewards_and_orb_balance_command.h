#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::rewards {

// Fetches the uncollected rewards and updates the orb counter.
class IRefreshUncollectedRewardsAndOrbBalanceCommand {
 public:
  virtual ~IRefreshUncollectedRewardsAndOrbBalanceCommand() = default;
  virtual std::shared_ptr<IPromise<>> Execute() = 0;
};

}  // namespace qs::rewards
