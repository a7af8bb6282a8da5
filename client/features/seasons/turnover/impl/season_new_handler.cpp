/*
 * Opens the new-season view while the season is not marked as seen, then has the leftover rewards
 * of the last season gathered.
 */
#include "client/features/seasons/turnover/impl/season_new_handler.h"

#include "client/features/seasons/season_model.h"
#include "client/features/seasons/turnover/season_end_uncollected_rewards_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

bool SeasonNewHandler::TryExecuteAction() {
  const auto season = _seasons.CurrentSeason().Value();
  if (!season || season->IsPopUpSeen) return false;
  _viewManager.OpenView(views::ViewDefinitions::NewSeasonView);
  // The season was still unseen just above, so with a delay configured this sets the alarm instead
  // of offering the rewards now.
  _uncollectedRewards.UpdateAvailableSeasonEndUncollectedRewards();
  return true;
}

}  // namespace qs::seasons
