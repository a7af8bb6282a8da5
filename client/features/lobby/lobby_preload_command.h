#pragma once

#include "base/task.h"

namespace qs::lobby {

// The way back from a slot game: destroys the game, refreshes what playing has changed and opens the lobby.
class ILobbyPreloadCommand {
 public:
  virtual ~ILobbyPreloadCommand() = default;
  // Pass false only from the lobby's loading screen. Completes when the lobby is open; the refresh may still run.
  virtual Task<> Execute(bool withoutPreloader) = 0;
};

}  // namespace qs::lobby
