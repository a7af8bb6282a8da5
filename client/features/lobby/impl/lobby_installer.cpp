/*
 * Adds the lobby to the client in two composition steps. One binds the preload command as a
 * transient, and the other runs the installer, which binds the model and then connects views with
 * their presenters.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/lobby/impl/lobby_model.h"
#include "client/features/lobby/impl/lobby_preload_command.h"
#include "client/features/lobby/strip/strip_presenters.h"
#include "client/features/lobby/ui/lobby_preloader_presenter.h"
#include "client/features/lobby/ui/lobby_presenter.h"

namespace qs::lobby {
namespace {

class LobbyInstaller final : public Installer {
  void BindModels() override { Model<ILobbyModel, LobbyModel>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LobbyView, LobbyPresenter>();
    binder.Bind<LobbyPreloaderView, LobbyPreloaderPresenter>();
    // The strip has a binding function of its own, so its presenters are not listed here.
    BindStripPresenters(binder);
  }
};

const CompositionStep kSteps[] = {
    {"LobbyPreloadCommand", BindTransient<ILobbyPreloadCommand, LobbyPreloadCommand>},
    {"LobbyModel", Install<LobbyInstaller>},
};

}  // namespace
}  // namespace qs::lobby
