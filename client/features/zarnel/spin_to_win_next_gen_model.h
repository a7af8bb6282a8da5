#pragma once

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::zarnel {

// The rewards that a game gives for spins at certain bets.
class ISpinToWinNextGenModel {
 public:
  virtual ~ISpinToWinNextGenModel() = default;

  virtual bool FeatureFlagEnabled() const = 0;
  // Fetches and stores the tooltip's settings for one game.
  virtual Task<> RequestToolTipSettings(int gameId, CancellationToken cancellation) = 0;
};

}  // namespace qs::zarnel
