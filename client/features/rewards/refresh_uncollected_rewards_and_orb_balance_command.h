#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::rewards {

// Fetches what waits to be collected, and lets the counter of orbs show it.
class IRefreshUncollectedRewardsAndOrbBalanceCommand {
 public:
  virtual ~IRefreshUncollectedRewardsAndOrbBalanceCommand() = default;
  virtual std::shared_ptr<IPromise<>> Execute() = 0;
};

}  // namespace qs::rewards
