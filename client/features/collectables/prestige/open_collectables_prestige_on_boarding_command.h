#pragma once

#include "base/callback.h"

namespace qs::collectables {

// Invites the player to move up to the Prestige set.
class IOpenCollectablesPrestigeOnBoardingCommand {
 public:
  virtual ~IOpenCollectablesPrestigeOnBoardingCommand() = default;
  // `onAnswer` gets whether he has moved up, sometimes before the invitation closes. If another popup replaces the
  // invitation for a while, it returns and answers again.
  virtual void Execute(Callback<bool> onAnswer) = 0;
};

}  // namespace qs::collectables
