#pragma once

#include "client/features/lobby/lobby_preload_command.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"

namespace qs::lobby {

// The loading screen between a game and the lobby.
class LobbyPreloaderView final : public views::RootView {};

class LobbyPreloaderPresenter final : public views::BasePresenter<LobbyPreloaderView> {
  void OnTransitionInFinished() override { Spawn(_lobbyPreloadCommand.Execute(false)); }

  ILobbyPreloadCommand& _lobbyPreloadCommand = Inject<ILobbyPreloadCommand>();
};

}  // namespace qs::lobby
