#pragma once

#include <memory>

#include "client/gui/views/view_definition.h"

namespace qs::offers {

// Decides what to offer a player who has run out of coins.
class IOutOfCoinsAvailabilityHelper {
 public:
  virtual ~IOutOfCoinsAvailabilityHelper() = default;

  // Returns whether the player can get free coins or a free spin. The popup to open is set either way.
  virtual bool IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>& popup) = 0;
  // Compares with the smallest bet that the player's level allows.
  virtual bool IsUserBalanceBellowServerMinBet() = 0;
  virtual bool UserHasUncollectedRewards() = 0;
};

}  // namespace qs::offers
