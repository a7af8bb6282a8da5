/*
 * Binds the lobby's views to their presenters in an installer that a static composition step
 * registers. The game tiles view uses the base presenter directly, without a class of its own.
 */
#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/lobby/ui/lobby_presenter.h"

namespace qs::lobby {
namespace {

class LobbyInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LobbyView, LobbyPresenter>();
    binder.Bind<GameTilesView, views::BasePresenter<GameTilesView>>();
  }
};

const CompositionStep kStep("LobbyModel", Install<LobbyInstaller>);

}  // namespace
}  // namespace qs::lobby
