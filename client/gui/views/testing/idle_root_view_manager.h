/*
 * Answers navigation requests with finished tasks or nothing, so awaiting code carries on without
 * any view.
 */
#pragma once

#include "client/gui/views/root_view_manager.h"

namespace qs::views {

// Opens nothing, and stays in the state that the test sets.
struct IdleRootViewManager : IRootViewManager {
  RootViewState CurrentState() const override { return State; }
  Task<> OpenLobby() override { return Task<>::FromResult(); }
  void OpenGame() override {}
  void OpenApplicationPreloader(std::string) override {}
  void OpenPreloaderTransition() override {}
  Task<> OpenGamePreloader(std::shared_ptr<const slots::GamePreloaderPayload>, bool) override {
    return Task<>::FromResult();
  }
  Task<> ExitGameWithoutPreloader() override { return Task<>::FromResult(); }
  Task<> OpenLobbyPreloader() override { return Task<>::FromResult(); }

  // No method here writes it: after OpenLobby(), CurrentState() still returns what the test put
  // in, or the value-initialised state.
  RootViewState State = {};
};

}  // namespace qs::views
