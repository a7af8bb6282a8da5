/*
 * Declares the link between the deletion popup and the services it needs: the model with the
 * address, the navigation and the error reports. Initialize connects the popup's events, so
 * presses have no effect here before it has run.
 */
#pragma once

#include "client/features/account/settings/ui/account_deletion_popup_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::utils {
class IUrlNavigationService;
}

namespace qs::account {

// Leads to the web page on which the account is deleted.
class AccountDeletionPopupPresenter final : public views::BaseClosablePresenter<AccountDeletionPopupView> {
 public:
  void Initialize() override;

 private:
  void ContinueButtonClicked();
  void OpenAccountDeletionUrl();

  const IAccountDeletionModel& _deletion = Inject<IAccountDeletionModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  utils::IUrlNavigationService& _navigation = Inject<utils::IUrlNavigationService>();
};

}  // namespace qs::account
