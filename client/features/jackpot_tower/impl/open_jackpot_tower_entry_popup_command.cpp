/*
 * Chooses between the free and the paid entry popup from the tower's status, after waiting for a
 * running unlock and, if a free run is due, fetching the tower again. Only a cancellation is
 * turned into false here; other exceptions reach the caller.
 */
#include "client/features/jackpot_tower/impl/open_jackpot_tower_entry_popup_command.h"

#include <utility>

#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/waits.h"

namespace qs::jackpot_tower {

Task<bool> OpenJackpotTowerEntryPopupCommand::Execute(CancellationToken token, std::string location) {
  try {
    // The player may have paid for a run and closed the popup before the answer.
    if (_tower.IsUnlocking()) co_await WaitUntil([this] { return !_tower.IsUnlocking(); }, token);
    const views::LoadingProcess loading(_interactions, false);
    if (_tower.IsFreeEntryDue()) co_await _tower.Refresh(std::move(token));
  } catch (const OperationCancelledException&) {
    co_return false;
  }
  // Read only now, since the unlock and the refresh above can both change the status, and an
  // earlier value could pick the wrong popup.
  const JackpotTowerStatus status = _tower.Status().Value();
  const bool isFree = status == JackpotTowerStatus::FreeAccessAvailable;
  if (!isFree && status != JackpotTowerStatus::PaidAccessAvailable) co_return false;
  _viewManager.OpenView(
      isFree ? views::ViewDefinitions::JackpotTowerFreeEntryPopup : views::ViewDefinitions::JackpotTowerPaidEntryPopup,
      {.Payload = views::Payload(std::move(location))});
  co_return true;
}

}  // namespace qs::jackpot_tower
