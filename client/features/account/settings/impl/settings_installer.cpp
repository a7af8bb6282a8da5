/*
 * Wires up the settings feature by binding the account deletion model to its interface and two
 * views to their presenters.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/account/settings/impl/account_deletion_model.h"
#include "client/features/account/settings/ui/account_deletion_popup_presenter.h"
#include "client/features/account/settings/ui/settings_presenter.h"

namespace qs::account {
namespace {

class SettingsInstaller final : public Installer {
  void BindModels() override { Model<IAccountDeletionModel, AccountDeletionModel>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<AccountDeletionPopupView, AccountDeletionPopupPresenter>();
    binder.Bind<SettingsView, SettingsPresenter>();
  }
};

// Constructed during static initialisation, so no other code has to name the installer, which the
// unnamed namespace hides.
const CompositionStep kStep("AccountDeletionModel", Install<SettingsInstaller>);

}  // namespace
}  // namespace qs::account
