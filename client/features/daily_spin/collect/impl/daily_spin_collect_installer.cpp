/*
 * Pairs the coin popup and the orb popup with their presenters, as one step of the client's
 * composition.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_collect_presenter.h"
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_orb_collect_presenter.h"

namespace qs::daily_spin {
namespace {

class DailySpinCollectInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DailySupremeSpinCollectView, DailySupremeSpinCollectPresenter>();
    binder.Bind<DailySupremeSpinOrbCollectView, DailySupremeSpinOrbCollectPresenter>();
  }
};

// The popup tests bind this step by the same string, so a new name has to be changed there too.
const CompositionStep kStep("DailySpinCollectInstaller", Install<DailySpinCollectInstaller>);

}  // namespace
}  // namespace qs::daily_spin
