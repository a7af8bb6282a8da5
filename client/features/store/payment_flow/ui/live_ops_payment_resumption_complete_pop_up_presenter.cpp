/*
 * Fills the popup for event items from the purchase result and leads on to the event when the
 * player claims. The payload must be set before Initialize, which passes the icon and the number
 * to the view.
 */
#include "client/features/store/payment_flow/ui/live_ops_payment_resumption_complete_pop_up_presenter.h"

#include <utility>

#include "client/core/assets/texture_download_model.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/open_live_ops_command.h"
#include "client/features/store/transaction_result_extension.h"

namespace qs::store {

void LiveOpsPaymentResumptionCompletePopUpPresenter::SetPayload(std::shared_ptr<const TransactionResult> result) {
  _result = std::move(result);
  const auto bought = TransactionResultExtension::GetLiveOpsCollectible(_result->Awards);
  // Without the award or a valid event the name stays empty, so claiming only closes the popup.
  if (!bought) return;
  _numberOfItems = bought->Quantity;
  const auto event = _liveOps.GetValidEventByInternalName(bought->EventInternalName);
  if (!event) return;
  // Not awaited: the popup opens with the event as it is known now.
  Spawn(_liveOps.Refresh());
  _eventInternalName = event->InternalName;
  _eventIcon = _textures.GetCachedTexture(event->EventButtonUrl);
}

void LiveOpsPaymentResumptionCompletePopUpPresenter::Initialize() {
  View().Configure(_eventIcon, _numberOfItems);
  View().ClaimClicked += {this, &LiveOpsPaymentResumptionCompletePopUpPresenter::CloseView};
  IgnoreBackButton = true;
}

// The event's screen replaces this popup. It does not open if the event has ended meanwhile.
void LiveOpsPaymentResumptionCompletePopUpPresenter::CloseView() {
  // Looks the event up again, as it may have expired since the payload was set.
  const bool isRunning = !_eventInternalName.empty() && _liveOps.GetValidEventByInternalName(_eventInternalName);
  if (!isRunning) return BaseClosablePresenter::CloseView();
  _openLiveOps.Execute(_eventInternalName, _result);
}

}  // namespace qs::store
