#pragma once

namespace qs::tutorials {

// The tutorials of the first-time experience that start by themselves.
class IFtueNextGenTutorials {
 public:
  virtual ~IFtueNextGenTutorials() = default;
  // Starts the one that is due in the lobby or in a game. Returns false if there is none.
  virtual bool TryStartDueTutorial() = 0;
};

}  // namespace qs::tutorials
