#pragma once

#include <memory>

#include "client/gui/views/view_definition.h"

namespace qs::offers {

// Decides what to offer a player who has run out of coins.
class IOutOfCoinsAvailabilityHelper {
 public:
  virtual ~IOutOfCoinsAvailabilityHelper() = default;

  // Returns whether there are free coins. The popup to open is set either way.
  virtual bool IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>& popup) = 0;
  // Compares with the smallest bet of any game.
  virtual bool IsUserBalanceBellowServerMinBet() = 0;
  virtual bool UserHasUncollectedRewards() = 0;
};

}  // namespace qs::offers
