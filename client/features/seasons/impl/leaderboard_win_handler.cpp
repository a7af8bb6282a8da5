/*
 * Opens the leaderboard-ended popup if the prize model has a pending tournament result, and
 * returns true; with none it returns false and opens nothing.
 */
#include "client/features/seasons/impl/leaderboard_win_handler.h"

#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

bool LeaderboardWinHandler::TryExecuteAction() {
  if (!_prizes.GetLatestPendingTournamentResult()) return false;
  _viewManager.OpenView(views::ViewDefinitions::LeaderboardEndedPopup);
  return true;
}

}  // namespace qs::seasons
