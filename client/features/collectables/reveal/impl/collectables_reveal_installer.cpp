/*
 * Tells the view system which presenter belongs to each view of the card reveal: the reveal
 * itself, the details of items and the summary of level upgrades.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/reveal/ui/collectables_cards_reveal_presenter.h"
#include "client/features/collectables/reveal/ui/collectables_item_level_upgrade_summary_presenter.h"
#include "client/features/collectables/reveal/ui/collectables_items_detail_presenter.h"

namespace qs::collectables {
namespace {

class CollectablesRevealInstaller final : public Installer {
  // The pairs are made by type, so a new reveal view needs its own line here.
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesCardsRevealView, CollectablesCardsRevealPresenter>();
    binder.Bind<CollectablesItemsDetailView, CollectablesItemsDetailPresenter>();
    binder.Bind<CollectablesItemLevelUpgradeSummaryView, CollectablesItemLevelUpgradeSummaryPresenter>();
  }
};

// A constant at namespace scope, so it is constructed during static initialisation without a call
// from elsewhere in this code.
const CompositionStep kRevealStep("CollectablesRevealInstaller", Install<CollectablesRevealInstaller>);

}  // namespace
}  // namespace qs::collectables
