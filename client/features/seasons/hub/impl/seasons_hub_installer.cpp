/*
 * Wires the seasons hub together in two named steps: one binds the command that opens the screen,
 * the other installs the presenter bindings for the screen and its top bar.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/hub/impl/open_seasons_view_command.h"
#include "client/features/seasons/hub/ui/seasons_presenter.h"
#include "client/features/seasons/hub/ui/seasons_topbar.h"

namespace qs::seasons {
namespace {

class SeasonsHubInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<SeasonsView, SeasonsPresenter>();
    binder.Bind<SeasonsTopbarView, SeasonsTopbarPresenter>();
  }
};

// Transient means a new command for each resolve, which suits one that keeps no state.
const CompositionStep kHubSteps[] = {
    {"OpenSeasonsViewCommand", BindTransient<IOpenSeasonsViewCommand, OpenSeasonsViewCommand>},
    {"SeasonsHubInstaller", Install<SeasonsHubInstaller>},
};

}  // namespace
}  // namespace qs::seasons
