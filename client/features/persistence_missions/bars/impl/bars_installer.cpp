/*
 * Pairs each view of the persistence bars, and those of the lab overdrive panel and the completion
 * popup, with the presenter that drives it. The pairs are handed over through an installer that a
 * named composition step runs.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_selector.h"
#include "client/features/persistence_missions/bars/ui/persistence_completed_popup.h"
#include "client/features/persistence_missions/bars/ui/persistence_lab_overdrive.h"
#include "client/features/persistence_missions/bars/ui/persistence_milestone_bar_presenters.h"
#include "client/features/persistence_missions/bars/ui/persistence_v4_bar_presenter.h"

namespace qs::persistence_missions {
namespace {

class BarsInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PersistenceBarSelectorView, PersistenceBarSelectorPresenter>();
    binder.Bind<PersistenceV3BarView, PersistenceV3BarPresenter>();
    binder.Bind<PersistenceV4BarView, PersistenceV4BarPresenter>();
    binder.Bind<PersistencePortraitBarView, PersistencePortraitBarPresenter>();
    binder.Bind<PersistenceLabOverdriveView, PersistenceLabOverdrivePresenter>();
    binder.Bind<PersistenceCompletedPopupView, PersistenceCompletedPopupPresenter>();
  }
};

// Nothing else in this translation unit refers to the object, so it can only take effect through
// its construction. Without it the installer would never be named anywhere, and the views above
// would get no presenters from here.
const CompositionStep kBarsStep("PersistenceBarsInstaller", Install<BarsInstaller>);

}  // namespace
}  // namespace qs::persistence_missions
