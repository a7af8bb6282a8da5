/*
 * Waits until the game is left and the lobby is open, then opens the view of the ready bonus. A
 * failure on the way is reported silently with its cause, and is not passed on to whoever started
 * the command.
 */
#include "client/features/offers/engagement/impl/open_bonus_ready_from_slot_command.h"

#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {

Task<> OpenBonusReadyFromSlotCommand::Run() {
  // Kept in the coroutine, so it can still be asked after the wait, when the command may have
  // ended.
  const CancellationToken token = Token();
  const views::LoadingProcess loading(_interactions, true);
  try {
    co_await _gameLoader.ExitGameAndOpenLobby();
    if (!token.IsCancelled()) OpenBonus();
  } catch (...) {
    const auto error = errors::EngagementExtensionError::OpenLobbyError();
    _errors.ReportNewRelicHandledException(error.CloneWithException(std::current_exception()),
                                           errors::ErrorSeverity::Silent);
  }
}

void OpenBonusReadyFromSlotCommand::OpenBonus() {
  using views::ViewDefinitions;
  // Without the extra tiers there is no transition; with them, the transition gets the opening of
  // the next view as its payload.
  if (!_extraTiers.IsFeatureEnabled()) return _viewManager.OpenView(ViewDefinitions::HoldAndSpinBonusView);
  // Does not refer to this command, which is gone by the time that the transition ends.
  const Action openBonus = [&viewManager = _viewManager] {
    viewManager.OpenView(ViewDefinitions::HoldAndSpinBonusTiersView);
  };
  _viewManager.OpenView(ViewDefinitions::BonusReadyTransitionView, {.Payload = views::Payload(openBonus)});
}

}  // namespace qs::offers
