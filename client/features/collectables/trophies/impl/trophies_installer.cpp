/*
 * Binds the views of the trophies popup and the trophy showcase to their presenters. No other code
 * has to name the installer: the constant at namespace scope is what passes it to the composition.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/trophies/ui/collectables_trophies_popup_presenter.h"
#include "client/features/collectables/trophies/ui/collectables_trophy_showcase_presenter.h"

namespace qs::collectables {
namespace {

class CollectablesTrophiesInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesTrophiesPopupView, CollectablesTrophiesPopupPresenter>();
    binder.Bind<CollectablesTrophyShowcaseView, CollectablesTrophyShowcasePresenter>();
  }
};

const CompositionStep kTrophiesStep("CollectablesTrophiesInstaller", Install<CollectablesTrophiesInstaller>);

}  // namespace
}  // namespace qs::collectables
