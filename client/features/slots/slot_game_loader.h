#pragma once

#include "base/event.h"
#include "base/task.h"

namespace qs::slots {

// Opens and exits slot games, whatever their provider. It shows the loading screen and reports its own failures.
class ISlotGameLoader {
 public:
  virtual ~ISlotGameLoader() = default;

  Event<> LoadingSuccessful;  // the game is shown
  Event<> LoadingFailed;      // a loading or running game failed, and the error was reported
  Event<> ExitFinished;

  // Returns to the lobby through the lobby's loading screen.
  virtual void ExitGame() = 0;
  // Returns to the lobby without a loading screen. Completes when the lobby is open.
  virtual Task<> ExitGameAndOpenLobby() = 0;
  // Opens the last game again.
  virtual void ReloadGame() = 0;
  virtual void OpenGame(int gameId) = 0;
  // Use while another loading screen is open: it stays until the game's artwork has arrived.
  virtual void OpenGameFromAnotherLoader(int gameId) = 0;
};

}  // namespace qs::slots
