/*
 * Declares the object that switches the client between its root screens and remembers which one
 * was requested last. The state changes before the views of the new screen have opened, so
 * CurrentState() can be ahead of what the player sees.
 */
#pragma once

#include <exception>
#include <memory>
#include <string>

#include "base/container.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view_manager.h"
#include "client/gui/views/view_definition.h"

namespace qs::app {
class IRestartManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}

namespace qs::views {

class IQuellstarOrientationManager;
class IViewManager;

class RootViewManager final : public Object, public IRootViewManager {
 public:
  RootViewState CurrentState() const override { return _state; }

  Task<> OpenLobby() override;
  void OpenGame() override;
  void OpenApplicationPreloader(std::string themeCode) override;
  void OpenPreloaderTransition() override;
  Task<> OpenGamePreloader(std::shared_ptr<const slots::GamePreloaderPayload> payload, bool isLandscape) override;
  // Leaves the state as it is until OpenLobby sets it to Lobby. Unlike OpenLobbyPreloader, it does
  // not change the UI state model itself.
  Task<> ExitGameWithoutPreloader() override;
  Task<> OpenLobbyPreloader() override;

 private:
  // Completes when the view has opened.
  Task<> Open(std::shared_ptr<const ViewDefinition> definition, std::shared_ptr<IPayloadInjector> payload = nullptr);
  Task<> OpenAlone(std::shared_ptr<const ViewDefinition> definition);  // without the lobby's games behind it
  void Clear3dLayer();
  void CloseTopLayers();
  void OnGameScreenFailed(std::exception_ptr failure);

  IViewManager& _viewManager = Inject<IViewManager>();
  IQuellstarOrientationManager& _orientationManager = Inject<IQuellstarOrientationManager>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  // Already ApplicationPreloader before a view has been requested, so this value alone does not
  // prove that a preloader is open.
  RootViewState _state = RootViewState::ApplicationPreloader;
};

}  // namespace qs::views
