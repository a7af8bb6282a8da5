#pragma once

#include <memory>

namespace qs::collectables {

class Set;

// Lets the player claim the reward of the jackpot set. Does nothing if he can't.
class ICollectablesJackpotCardsCompleteCommand {
 public:
  virtual ~ICollectablesJackpotCardsCompleteCommand() = default;
  virtual void Execute(std::shared_ptr<Set> jackpotSet) = 0;
};

}  // namespace qs::collectables
