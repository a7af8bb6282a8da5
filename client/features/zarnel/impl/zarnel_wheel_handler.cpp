/*
 * Reopens the wheel for a spin that is still pending, in the view that matches its bonus.
 */
#include "client/features/zarnel/impl/zarnel_wheel_handler.h"

#include "client/features/zarnel/zarnel_wheel_extensions.h"
#include "client/features/zarnel/zarnel_wheel_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::zarnel {

bool ZarnelWheelHandler::TryExecuteAction() {
  if (!_wheel.SpinResumptionPending()) return false;
  // Reads the subtype before PendingSpinShown, so the payload doesn't depend on what the model
  // keeps afterwards.
  const ZarnelWheelSpinViewPayload spin{_wheel.ResumptionBonusSubType(), "PaymentResumption"};
  _wheel.PendingSpinShown();
  const auto bonus = _wheel.GetBonus(spin.BonusSubType);
  _viewManager.OpenView(ZarnelWheelExtensions::GetZarnelWheelSpinViewDefinitionWithThemeCode(bonus),
                        {.Payload = views::Payload(spin)});
  return true;
}

}  // namespace qs::zarnel
