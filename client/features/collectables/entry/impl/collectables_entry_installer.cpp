/*
 * Joins the collectables entry screens to the rest of the client. One hook registers the command
 * that opens the collectables home, and the other pairs the loading screen and the entry popups
 * with the presenters that drive them. The installer class is local to this file, so the constant
 * at the end is what hands it to the client's composition.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/entry/impl/open_collectables_command.h"
#include "client/features/collectables/entry/ui/collectables_loading_screen_presenter.h"
#include "client/features/collectables/entry/ui/collectables_season_ended_popup.h"
#include "client/features/collectables/entry/ui/collectables_tutorial_popups.h"
#include "client/features/collectables/entry/ui/collectables_uncollected_rewards_popup.h"
#include "client/features/collectables/entry/ui/uncollected_collectable_gift_rewards_popup.h"

namespace qs::collectables {
namespace {

class CollectablesEntryInstaller final : public Installer {
  // Transient rather than shared, because a run of the command lives on in its own callback until
  // the loading screen is done.
  void BindCommands() override { Transient<IOpenCollectablesCommand, OpenCollectablesCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesLoadingScreenView, CollectablesLoadingScreenPresenter>();
    binder.Bind<CollectablesSeasonEndedPopupView, CollectablesSeasonEndedPopupPresenter>();
    binder.Bind<CollectablesWelcomeTutorialPopupView, CollectablesWelcomeTutorialPopupPresenter>();
    binder.Bind<CollectablesMainTutorialPopupView, CollectablesMainTutorialPopupPresenter>();
    binder.Bind<CollectablesTrophiesTutorialPopupView, CollectablesTrophiesTutorialPopupPresenter>();
    binder.Bind<CollectablesTrophiesIntroPopupView, CollectablesTrophiesIntroPopupPresenter>();
    binder.Bind<UncollectedCollectableGiftRewardsPopupView, UncollectedCollectableGiftRewardsPopupPresenter>();
    binder.Bind<CollectablesUncollectedRewardsPopupView, CollectablesUncollectedRewardsPopupPresenter>();
  }
};

// Nothing refers to this constant, so its effect comes from its construction, and the object file
// must be linked in for the bindings to exist.
const CompositionStep kEntryStep("CollectablesEntryInstaller", Install<CollectablesEntryInstaller>);

}  // namespace
}  // namespace qs::collectables
