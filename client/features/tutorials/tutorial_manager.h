#pragma once

#include "base/event.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

// Leads a new player through the tutorial game. Part of the legacy tutorials.
class ITutorialManager {
 public:
  virtual ~ITutorialManager() = default;

  Event<TutorialEvent> RequestClose;  // closes the popup of that tutorial

  // Makes the game that is about to open show the tutorial.
  virtual void OpenTutorialGame() = 0;
};

}  // namespace qs::tutorials
