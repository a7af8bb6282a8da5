#pragma once

#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

// The third version of the single-popup tutorials.
class ITutorialV3Model {
 public:
  virtual ~ITutorialV3Model() = default;

  virtual bool CanOpenOutOfCoinsTutorial() const = 0;

  // These tell the backend that the player has seen a tutorial. The first one ignores those without a user flag.
  virtual void SetCollectablesTutorialSeenFlag(TutorialEvent tutorial) = 0;
  virtual void SetPigletBankIntroSeenFlag() = 0;
};

}  // namespace qs::tutorials
