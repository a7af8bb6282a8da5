#pragma once

#include "client/tutorials/tutorial_event.h"

namespace qs::tutorials {

// How far the player is in the oldest of the tutorials.
class ITutorialModel {
 public:
  virtual ~ITutorialModel() = default;

  // The tile of the game in which it begins.
  virtual int GameConfigurationId() const = 0;
  virtual bool IsTutorialSeen(TutorialEvent event) const = 0;
  virtual void ResetTutorial() = 0;
};

}  // namespace qs::tutorials
