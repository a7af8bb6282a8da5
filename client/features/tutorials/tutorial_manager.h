#pragma once

namespace qs::tutorials {

// Decides which popup of the oldest tutorial comes next.
class ITutorialManager {
 public:
  virtual ~ITutorialManager() = default;
  // Makes the game that is about to open show the tutorial.
  virtual void OpenTutorialGame() = 0;
};

}  // namespace qs::tutorials
