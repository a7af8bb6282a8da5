#pragma once

namespace qs::crash {

// Opens the popups that introduce the crash game. Each returns whether its popup was due.
class ICrashGameTutorial {
 public:
  virtual ~ICrashGameTutorial() = default;
  virtual bool TryShowLobbyTutorialIfIsFirstTime() = 0;
  virtual bool TryShowGameTutorialIfIsFirstTime(int gameId) = 0;
};

}  // namespace qs::crash
