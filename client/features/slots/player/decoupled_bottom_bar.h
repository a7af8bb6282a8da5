#pragma once

#include <memory>

namespace qs::slots {

struct SlotBottomBarState;

// An optional role of a player whose spin, bet and rules buttons are drawn by the client instead of the game.
class IDecoupledBottomBar {
 public:
  virtual ~IDecoupledBottomBar() = default;

  // Returns null if the game draws its own bar.
  virtual std::shared_ptr<const SlotBottomBarState> TryGetSlotBottomBar() const = 0;

  virtual void ToggleGameRules(bool enabled) = 0;
  virtual void IncreaseBet() = 0;
  virtual void DecreaseBet() = 0;
  virtual void SetMaxBet() = 0;
};

}  // namespace qs::slots
