#pragma once

#include "base/task.h"

namespace qs::zarnel {

// Explains the player's first frenzy before it starts. Its ticket is collected when the tutorial is over.
class IExtraTiersFrenzyTutorialManager {
 public:
  virtual ~IExtraTiersFrenzyTutorialManager() = default;

  virtual bool CanShowFrenzyTutorial() const = 0;
  virtual void StartTutorial() = 0;
  // The player has redeemed a ticket, which is the journey's first step.
  virtual Task<> TicketSequenceSeen() = 0;
};

}  // namespace qs::zarnel
