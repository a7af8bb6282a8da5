#pragma once

namespace qs::tutorials {

// Decides which popup of the oldest tutorial comes next.
class ITutorialManager {
 public:
  virtual ~ITutorialManager() = default;
  // The game that is about to open shows the tutorial.
  virtual void OpenTutorialGame() = 0;
};

}  // namespace qs::tutorials
