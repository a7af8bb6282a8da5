/*
 * Binds the wildcard commands to their interfaces and the presenters to the views they drive. The
 * installer is handed over when the constant kWildcardsStep is initialised, so no function here
 * has to call it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/wildcards/impl/open_collectables_wildcards_cards_selection_command.h"
#include "client/features/collectables/wildcards/impl/open_wild_cards_collection_command.h"
#include "client/features/collectables/wildcards/ui/collectables_wild_cards_congrats_presenter.h"
#include "client/features/collectables/wildcards/ui/collectables_wildcards_cards_selection_presenter.h"
#include "client/features/collectables/wildcards/ui/collectables_wildcards_home_presenter.h"

namespace qs::collectables {
namespace {

class WildcardsInstaller final : public Installer {
  void BindCommands() override {
    // The congratulation presenter hands a reference to this command to a callback that can run
    // after the presenter has closed, so the instance must outlive the presenter.
    Single<IOpenCollectablesWildcardsCardsSelectionCommand, OpenCollectablesWildcardsCardsSelectionCommand>();
    Transient<IOpenWildCardsCollectionCommand, OpenWildCardsCollectionCommand>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesWildCardsCongratsView, CollectablesWildCardsCongratsPresenter>();
    binder.Bind<CollectablesWildcardsCardsSelectionView, CollectablesWildcardsCardsSelectionPresenter>();
    binder.Bind<CollectablesWildcardsHomeView, CollectablesWildcardsHomePresenter>();
  }
};

const CompositionStep kWildcardsStep("CollectablesWildcardsInstaller", Install<WildcardsInstaller>);

}  // namespace
}  // namespace qs::collectables
