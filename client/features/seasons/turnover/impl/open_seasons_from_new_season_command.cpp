/*
 * Opens the seasons screen on the rewards or on the missions.
 */
#include "client/features/seasons/turnover/impl/open_seasons_from_new_season_command.h"

#include "client/core/analytics/qs_analytics_model.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/seasons/open_seasons_view_command.h"

namespace qs::seasons {

// The false is closePopups. The state it comes from and the location are left to their defaults.
void OpenSeasonsFromNewSeasonCommand::OpenRewards() { _openSeasons.Execute(app::UIState::Rewards, false); }

void OpenSeasonsFromNewSeasonCommand::OpenMissions() {
  // The redirect goes first, before the visit is logged and the screen opens; the command's test
  // checks this order.
  _links.CancelMissionsRedirect();
  _analytics.LogMissionsFromNewSeason();
  _openSeasons.Execute(app::UIState::Missions, false);
}

}  // namespace qs::seasons
