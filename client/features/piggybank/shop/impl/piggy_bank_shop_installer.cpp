/*
 * Registers the shop's opening command and pairs its three popup views with their presenters. The
 * constant at the end adds the installer as a composition step while the program's statics are
 * initialised, so no other code has to name it.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/piggybank/shop/impl/open_piggy_bank_command.h"
#include "client/features/piggybank/shop/ui/piggy_bank_bonus_odds_popup.h"
#include "client/features/piggybank/shop/ui/piggy_bank_info_popup.h"
#include "client/features/piggybank/shop/ui/piggy_bank_shop_popup_presenter.h"

namespace qs::piggybank {
namespace {

class PiggyBankShopInstaller final : public Installer {
  // Callers depend on the interface alone, and a transient binding makes a new command for each
  // request.
  void BindCommands() override { Transient<IOpenPiggyBankCommand, OpenPiggyBankCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<PiggyBankShopPopupView, PiggyBankShopPopupPresenter>();
    binder.Bind<PiggyBankInfoPopupView, PiggyBankInfoPopupPresenter>();
    binder.Bind<PiggyBankBonusRewardPackDropRatesView, PiggyBankBonusRewardPackDropRatesPresenter>();
  }
};

const CompositionStep kShopStep("PiggyBankShopInstaller", Install<PiggyBankShopInstaller>);

}  // namespace
}  // namespace qs::piggybank
