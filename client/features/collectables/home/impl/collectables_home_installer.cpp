/*
 * Registers a composition step, during static initialisation, that installs the binding of the
 * home's view to its presenter, so no other code here has to call it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/home/ui/collectables_home_presenter.h"

namespace qs::collectables {
namespace {

class CollectablesHomeInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesHomeView, CollectablesHomePresenter>();
  }
};

const CompositionStep kHomeStep("CollectablesHomeInstaller", Install<CollectablesHomeInstaller>);

}  // namespace
}  // namespace qs::collectables
