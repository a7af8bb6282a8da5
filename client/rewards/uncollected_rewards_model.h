#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::rewards {

// What was granted to the player and waits to be collected.
class IUncollectedRewardsModel {
 public:
  virtual ~IUncollectedRewardsModel() = default;
  // Fetches the list anew.
  virtual std::shared_ptr<IPromise<>> GetUncollectedRewards() = 0;
};

}  // namespace qs::rewards
