/*
 * Connects the popups for sets to the client by binding the jackpot command to its interface and
 * pairing three views with their presenters. The installer is private to its file and reaches the
 * composition only through the constant at the end.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/sets/impl/collectables_jackpot_cards_complete_command.h"
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_complete_presenter.h"
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_popup_presenter.h"
#include "client/features/collectables/sets/ui/collectables_set_complete_popup_presenter.h"

namespace qs::collectables {
namespace {

class CollectablesSetsInstaller final : public Installer {
  void BindCommands() override {
    Single<ICollectablesJackpotCardsCompleteCommand, CollectablesJackpotCardsCompleteCommand>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesSetCompletePopupView, CollectablesSetCompletePopupPresenter>();
    binder.Bind<CollectablesJackpotCardsPopupView, CollectablesJackpotCardsPopupPresenter>();
    binder.Bind<CollectablesJackpotCardsCompleteView, CollectablesJackpotCardsCompletePresenter>();
  }
};

// Registers through its initialisation at start-up. If this code is linked from a static library,
// its object file has to be kept, or the bindings are lost without an error.
const CompositionStep kSetsStep("CollectablesSetsInstaller", Install<CollectablesSetsInstaller>);

}  // namespace
}  // namespace qs::collectables
