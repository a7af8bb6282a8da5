/*
 * Opens the season-end popup once the end time of the current season has passed on the server
 * clock. The check runs at construction, on SeasonUpdated and when called from outside, and gives
 * true just when it has opened the popup.
 */
#include "client/features/seasons/turnover/impl/season_end_handler.h"

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/seasons/season_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

SeasonEndHandler::SeasonEndHandler() {
  _seasons.SeasonUpdated += {this, &SeasonEndHandler::TryExecuteAction};
  // Catches a season that ended before the handler subscribed.
  TryExecuteAction();
}

bool SeasonEndHandler::TryExecuteAction() {
  if (_seasons.SeasonAlreadyEnded().Value()) return false;
  if (_viewManager.IsViewOpen(*views::ViewDefinitions::StarscapesOnBoadingIntro)) return false;
  const auto season = _seasons.CurrentSeason().Value();
  if (!season || season->IsSpinLocked) return false;
  // An end time equal to now counts as passed.
  if (_seasons.EndOfSeasonTime().Value() > _serverTime.Time().Now()) return false;
  if (!IsEnabled) {
    // While disabled it opens nothing but ends the auto-spin; false leaves the popup to a later
    // call.
    StopAutoSpin();
    return false;
  }
  _viewManager.OpenView(views::ViewDefinitions::SeasonEndPopup);
  return true;
}

}  // namespace qs::seasons
