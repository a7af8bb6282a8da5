#pragma once

#include "base/callback.h"

namespace qs::collectables {

// Invites the player to move up to the Prestige set.
class IOpenCollectablesPrestigeOnBoardingCommand {
 public:
  virtual ~IOpenCollectablesPrestigeOnBoardingCommand() = default;
  // Called when the invitation has closed, with whether he has moved up. Another popup can take its place for a while:
  // it then returns, and there is a second answer.
  virtual void Execute(Callback<bool> onAnswer) = 0;
};

}  // namespace qs::collectables
