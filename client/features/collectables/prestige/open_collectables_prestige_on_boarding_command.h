#pragma once

#include <memory>

#include "base/promise.h"

namespace qs::collectables {

// Invites the player to move up to the Prestige set.
class IOpenCollectablesPrestigeOnBoardingCommand {
 public:
  virtual ~IOpenCollectablesPrestigeOnBoardingCommand() = default;
  // Fulfilled when the invitation has closed, with whether he has moved up.
  virtual std::shared_ptr<IPromise<bool>> Execute() = 0;
};

}  // namespace qs::collectables
