/*
 * Decides what follows the loading screen. The entry command runs first, and if it returns true,
 * nothing more happens here. Otherwise the tower's status picks the home view or the no-access
 * popup, and any other status just closes the screen.
 */
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_loading_screen.h"

#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/open_jackpot_tower_entry_popup_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpot_tower {

Task<> JackpotTowerLoadingScreenPresenter::OpenTower() {
  using enum JackpotTowerStatus;
  const CancellationToken closed = Token();
  try {
    if (co_await _openEntryPopup.Execute(closed, _payload.OverrideLocation)) co_return;
  } catch (...) {
    const auto failure = std::current_exception();
    if (closed.IsCancelled()) co_return;
    CloseView();
    _errors.Report(JackpotTowerErrors::RewardTowerGetApiError().CloneWithException(failure));
    co_return;
  }
  // The wait can outlast the screen, and a view opened now would come up after the player has
  // left.
  if (closed.IsCancelled()) co_return;
  switch (_tower.Status().Value()) {
    case InProgress:
      _viewManager.OpenView(views::ViewDefinitions::JackpotTowerHomeView);
      break;
    case ReplayLimitReached:
      _viewManager.OpenView(views::ViewDefinitions::JackpotTowerNoAccessPopup);
      break;
    default:
      CloseView();
  }
}

}  // namespace qs::jackpot_tower
