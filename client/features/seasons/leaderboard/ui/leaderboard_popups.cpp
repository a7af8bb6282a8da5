/*
 * Handles the popup that announces a tournament: it records the announcement as seen, and closes
 * the popup before leading to the leaderboard tab.
 */
#include "client/features/seasons/leaderboard/ui/leaderboard_popups.h"

#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"

namespace qs::seasons {

void LeaderboardStartedPresenter::Initialize() {
  // Done on opening and not on closing, so the announcement counts as seen whichever button is
  // used.
  _leaderboard.NotifyLeaderboardStartedSeen();
  View().CloseClicked += {this, &LeaderboardStartedPresenter::CloseView};
  View().LeaderboardButton->Clicked += {this, &LeaderboardStartedPresenter::OpenLeaderboard};
}

void LeaderboardStartedPresenter::OpenLeaderboard() {
  CloseView();
  _analytics.LogOpenLeaderboardsRequested(zarnel::LeaderboardNavigationSources::LeaderboardPopup);
  _openSeasons.Execute(app::UIState::Leaderboard, false);
}

}  // namespace qs::seasons
