/*
 * Opens the popups for a leaderboard that has started and for one that has ended. Each handler
 * asks its own model first, and returns true if it has opened a view, false if there was nothing
 * to show.
 */
#include "client/features/seasons/leaderboard/impl/leaderboard_handlers.h"

#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

using views::ViewDefinitions;

bool LeaderboardStartedHandler::TryExecuteAction() {
  if (!_leaderboard.HasNewLeaderboardStarted()) return false;
  _viewManager.OpenView(ViewDefinitions::LeaderboardStartedPopup);
  return true;
}

bool LeaderboardWinHandler::TryExecuteAction() {
  if (!_prizes.GetLatestPendingTournamentResult()) return false;
  _viewManager.OpenView(ViewDefinitions::LeaderboardEndedPopup);
  return true;
}

}  // namespace qs::seasons
