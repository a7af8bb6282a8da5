/*
 * Holds back the deletion of an account until the player has switched on the confirmation toggle,
 * whose state enables the continue button; a press on that button is passed on as
 * DeleteAccountButtonPressed.
 */
#include "client/features/account/settings/ui/account_deletion_popup_view.h"

#include "client/features/account/settings/account_deletion_model.h"

namespace qs::account {
namespace {

constexpr widgets::LocalizableKey kAndroidBodyText("POPUP:ACCOUNT_ANDROID_DELETION_MESSAGE");
constexpr widgets::LocalizableKey kIOSBodyText("POPUP:ACCOUNT_DELETION_MESSAGE");

}  // namespace

void AccountDeletionPopupView::Initialize() {
  BaseClosableView::Initialize();
  ConfirmationToggle->Changed += {this, &AccountDeletionPopupView::SetContinueButtonVisibility};
  ContinueButton->Clicked += {this, [this] { DeleteAccountButtonPressed(); }};
}

void AccountDeletionPopupView::Configure(const IAccountDeletionModel& model) {
  ConfirmationToggle->SetOn(false);
  // Set here as well, since a toggle that was already off need not raise Changed.
  SetContinueButtonVisibility(false);
  SetBodyText(model.IsIOSPlatform());
}

void AccountDeletionPopupView::SetBodyText(bool isIOSPlatform) {
  BodyText->Translate(isIOSPlatform ? kIOSBodyText : kAndroidBodyText);
}

}  // namespace qs::account
