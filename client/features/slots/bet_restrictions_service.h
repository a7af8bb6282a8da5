#pragma once

namespace qs::slots {

// Which bets of the open game the player's level allows.
class IBetRestrictionsService {
 public:
  virtual ~IBetRestrictionsService() = default;

  virtual bool WillUnlockNewMinBetLevel(int userLevel) const = 0;
  virtual bool WillUnlockNewMaxBetLevel(int userLevel) const = 0;
  // Passes the lowest and the highest bet of that level to the game.
  virtual void UnlockNewLevel(int userLevel) = 0;
};

}  // namespace qs::slots
