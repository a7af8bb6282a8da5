#pragma once

#include <memory>

namespace qs::slots {

class BetRestrictionProvider;

// Which bets of the open game the player's level allows.
class IBetRestrictionsService {
 public:
  virtual ~IBetRestrictionsService() = default;

  // Called at every load, with the restrictions of that game.
  virtual void SetBetRestrictions(std::shared_ptr<const BetRestrictionProvider> provider) = 0;

  // Both return false while no game is open.
  virtual bool WillUnlockNewMinBetLevel(int userLevel) const = 0;
  virtual bool WillUnlockNewMaxBetLevel(int userLevel) const = 0;
  // Passes the lowest and the highest bet of that level to the game.
  virtual void UnlockNewLevel(int userLevel) = 0;
};

}  // namespace qs::slots
