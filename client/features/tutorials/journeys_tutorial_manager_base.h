#pragma once

#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

// A tutorial whose progress the backend keeps as a journey.
class IJourneysTutorialManagerBase {
 public:
  virtual ~IJourneysTutorialManagerBase() = default;

  virtual bool IsTutorialStepActive(TutorialEvent step) const = 0;
};

}  // namespace qs::tutorials
