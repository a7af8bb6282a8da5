/*
 * Leads the player from the popup to the deletion page. A press on the button gets the address
 * from the model, passes it to the navigation service and closes the popup, whether or not the
 * page could be opened.
 */
#include "client/features/account/settings/ui/account_deletion_popup_presenter.h"

#include "base/log/log.h"
#include "base/text.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/account/settings/account_deletion_model.h"
#include "client/features/web/url_navigation_service.h"

namespace qs::account {

void AccountDeletionPopupPresenter::Initialize() {
  View().CloseClicked += {this, &AccountDeletionPopupPresenter::CloseView};
  View().DeleteAccountButtonPressed += {this, &AccountDeletionPopupPresenter::ContinueButtonClicked};
  View().Configure(_deletion);
}

// The popup closes after a failure too, because OpenAccountDeletionUrl catches what the navigation
// throws.
void AccountDeletionPopupPresenter::ContinueButtonClicked() {
  OpenAccountDeletionUrl();
  CloseView();
}

void AccountDeletionPopupPresenter::OpenAccountDeletionUrl() {
  const auto url = _deletion.DeleteAccountUrl();
  // An address of blanks counts as missing, like nullopt.
  if (!url || Trim(*url).empty()) {
    Log::Warn(this, "Invalid Account Deletion URL");
    return _errorReporter.Report(errors::Error::GenericError());
  }
  try {
    _navigation.OpenURL(*url);
  } catch (...) {
    // The platform's message can quote the address, which holds the player's token, so it goes no further.
    Log::Warn(this, "The account deletion page could not be opened");
    _errorReporter.Report(errors::Error::GenericError());
  }
}

}  // namespace qs::account
