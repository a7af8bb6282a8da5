#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/lobby/impl/lobby_model.h"
#include "client/features/lobby/ui/lobby_presenter.h"

namespace qs::lobby {
namespace {

class LobbyInstaller final : public Installer {
  void BindModels() override { Model<ILobbyModel, LobbyModel>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LobbyView, LobbyPresenter>();
    binder.Bind<GameTilesView, views::BasePresenter<GameTilesView>>();
  }
};

const CompositionStep kSteps[] = {
    {"LobbyModel", Install<LobbyInstaller>},
};

}  // namespace
}  // namespace qs::lobby
