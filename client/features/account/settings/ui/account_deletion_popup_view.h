#pragma once

#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/toggle.h"

namespace qs::account {

class IAccountDeletionModel;

// Tells what deleting the account means. The player must confirm that before going on.
class AccountDeletionPopupView final : public views::BaseClosableView {
 public:
  Event<> DeleteAccountButtonPressed;

  Ref<Button> ContinueButton{"_continueButton"};
  Ref<widgets::Localizable> BodyText{"_bodyText"};
  Ref<Toggle> ConfirmationToggle{"_confirmationToggle"};

  void Initialize() override;
  void Configure(const IAccountDeletionModel& model);

 private:
  void SetBodyText(bool isIOSPlatform);
  void SetContinueButtonVisibility(bool isConfirmed) { ContinueButton->Interactable = isConfirmed; }
};

}  // namespace qs::account
