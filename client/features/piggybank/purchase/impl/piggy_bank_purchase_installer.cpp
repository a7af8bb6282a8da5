/*
 * Ties the popup that follows a piggy bank purchase to its presenter, through a composition step
 * that registers itself under a name when the program's static objects are constructed.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_popup_presenter.h"

namespace qs::piggybank {
namespace {

class PiggyBankPurchaseInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PiggyBankPurchaseCompletePopupView, PiggyBankPurchaseCompletePopupPresenter>();
  }
};

const CompositionStep kPurchaseStep("PiggyBankPurchaseInstaller", Install<PiggyBankPurchaseInstaller>);

}  // namespace
}  // namespace qs::piggybank
