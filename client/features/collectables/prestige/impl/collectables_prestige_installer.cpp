/*
 * Wires the prestige feature into the container: the command that opens the invitation, and the
 * presenter for its view.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/prestige/ui/collectables_prestige_on_boarding_presenter.h"

namespace qs::collectables {
namespace {

class CollectablesPrestigeInstaller final : public Installer {
  void BindCommands() override {
    // Transient, so each resolve gets its own command; it keeps no state between calls.
    Transient<IOpenCollectablesPrestigeOnBoardingCommand, OpenCollectablesPrestigeOnBoardingCommand>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesPrestigeOnBoardingView, CollectablesPrestigeOnBoardingPresenter>();
  }
};

// Constructed during static initialisation, so no other code here has to call the installer.
const CompositionStep kPrestigeStep("CollectablesPrestigeInstaller", Install<CollectablesPrestigeInstaller>);

}  // namespace
}  // namespace qs::collectables
