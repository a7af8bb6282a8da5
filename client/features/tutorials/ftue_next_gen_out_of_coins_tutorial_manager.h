#pragma once

namespace qs::tutorials {

// The step of a new player's journey that explains what to do when out of coins.
class IFtueNextGenOutOfCoinsTutorialManager {
 public:
  virtual ~IFtueNextGenOutOfCoinsTutorialManager() = default;

  virtual bool CanShowOutOfCoinsTutorialStep() const = 0;
  virtual void ShowOutOfCoinsTutorialStep() = 0;
};

}  // namespace qs::tutorials
