/*
 * Leads from the notice about a paid spin to the spin screen. The payload names the bonus, which
 * selects the themed view and is passed on to it.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_payment_resumption_popup.h"

#include "client/features/zarnel/wheel/impl/zarnel_wheel_model.h"
#include "client/features/zarnel/zarnel_wheel_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::zarnel {

void ZarnelWheelPaymentResumptionPopupPresenter::Initialize() {
  View().ProceedButton->Clicked += {this, &ZarnelWheelPaymentResumptionPopupPresenter::OnProceedButtonClicked};
}

// The spin replaces this popup.
void ZarnelWheelPaymentResumptionPopupPresenter::OnProceedButtonClicked() {
  // Disabled first, so that a second tap cannot open another spin screen.
  View().ProceedButton->Interactable = false;
  _wheel.PendingSpinShown();
  const auto bonus = _wheel.GetBonus(_bonusSubType);
  _viewManager.OpenView(ZarnelWheelExtensions::GetZarnelWheelSpinViewDefinitionWithThemeCode(bonus),
                        {.Payload = views::Payload(ZarnelWheelSpinViewPayload{_bonusSubType, "PaymentResumption"})});
}

}  // namespace qs::zarnel
