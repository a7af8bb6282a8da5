/*
 * Binds the top bar widgets view to its presenter. The installer is handed to a composition step
 * at namespace scope, so no function here has to call it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/piggybank/topbar/ui/piggy_bank_top_bar_widgets_presenter.h"

namespace qs::piggybank {
namespace {

class PiggyBankTopBarInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PiggyBankTopBarWidgetsView, PiggyBankTopBarWidgetsPresenter>();
  }
};

const CompositionStep kTopBarStep("PiggyBankTopBarInstaller", Install<PiggyBankTopBarInstaller>);

}  // namespace
}  // namespace qs::piggybank
