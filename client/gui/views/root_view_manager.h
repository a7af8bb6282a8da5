#pragma once

#include <memory>
#include <string>

#include "base/task.h"

namespace qs::slots {
struct GamePreloaderPayload;
}

namespace qs::views {

enum class RootViewState { ApplicationPreloader, Lobby, GamePreloader, Game, LobbyPreloader };

// Switches between the loading screen, the lobby and the games.
class IRootViewManager {
 public:
  virtual ~IRootViewManager() = default;

  virtual RootViewState CurrentState() const = 0;

  // The tasks complete when the views are open.
  virtual Task<> OpenLobby() = 0;
  virtual void OpenGame() = 0;
  virtual void OpenApplicationPreloader(std::string themeCode) = 0;
  virtual void OpenPreloaderTransition() = 0;
  virtual Task<> OpenGamePreloader(std::shared_ptr<const slots::GamePreloaderPayload> payload, bool isLandscape) = 0;
  virtual Task<> ExitGameWithoutPreloader() = 0;
  virtual Task<> OpenLobbyPreloader() = 0;
};

}  // namespace qs::views
