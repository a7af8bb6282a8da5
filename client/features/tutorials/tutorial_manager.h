#pragma once

#include "base/event.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

// Decides which popup of the oldest tutorial comes next.
class ITutorialManager {
 public:
  virtual ~ITutorialManager() = default;

  Event<TutorialEvent> RequestClose;  // closes the popup of that tutorial

  // Makes the game that is about to open show the tutorial.
  virtual void OpenTutorialGame() = 0;
};

}  // namespace qs::tutorials
