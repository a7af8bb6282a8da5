/*
 * Opens the leaderboard-started popup when the leaderboard model reports a new leaderboard, and
 * returns true; otherwise it returns false and opens nothing.
 */
#include "client/features/seasons/impl/leaderboard_started_handler.h"

#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

bool LeaderboardStartedHandler::TryExecuteAction() {
  if (!_leaderboard.HasNewLeaderboardStarted()) return false;
  _viewManager.OpenView(views::ViewDefinitions::LeaderboardStartedPopup);
  return true;
}

}  // namespace qs::seasons
