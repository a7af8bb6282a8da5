/*
 * Binds each of the four wheel views to the presenter that drives it. The installer holds no
 * state; a constant at namespace scope passes it to the composition under a name.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_presenter.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_return_bonus_presenter.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_presenter.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_wheel_purchase_presenter.h"

namespace qs::daily_spin {
namespace {

class DailySupremeSpinWheelInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DailySupremeSpinView, DailySupremeSpinPresenter>();
    binder.Bind<DailySupremeSpinReturnBonusSubview, DailySupremeSpinReturnBonusPresenter>();
    binder.Bind<DailySupremeSpinWheelSubview, DailySupremeSpinWheelPresenter>();
    binder.Bind<DailySupremeSpinWheelPurchaseSubView, DailySupremeSpinWheelPurchasePresenter>();
  }
};

// Constructing this constant is all that hands the installer over, and no other code here refers
// to it, so it must not be removed as unused.
const CompositionStep kWheelStep("DailySupremeSpinWheelInstaller", Install<DailySupremeSpinWheelInstaller>);

}  // namespace
}  // namespace qs::daily_spin
