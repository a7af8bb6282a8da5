#pragma once

#include "client/gui/views/root_view_manager.h"

namespace qs::views {

// While switching between the lobby and a game, the player is in neither.
struct RootViewManagerExtensions {
  static bool IsPlayerInLobby(const IRootViewManager& rootViewManager) {
    return rootViewManager.CurrentState() == RootViewState::Lobby;
  }
  static bool IsPlayerInGame(const IRootViewManager& rootViewManager) {
    return rootViewManager.CurrentState() == RootViewState::Game;
  }
};

}  // namespace qs::views
