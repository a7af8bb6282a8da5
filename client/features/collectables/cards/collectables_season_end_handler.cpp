/*
 * Opens the popup for the end of the season once the season is over and the popup can be shown.
 * Either condition may be the last to come true, so Subscribe() registers a signal for both, and
 * TryExecuteAction() checks them together.
 */
#include "client/features/collectables/cards/collectables_season_end_handler.h"

#include "client/core/network/api_exception.h"
#include "client/features/collectables/collectables_season_end_model.h"
#include "client/features/collectables/service/collectables_exceptions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

bool CollectablesSeasonEndHandler::TryExecuteAction() {
  // False means that nothing was opened.
  if (!_seasonEnd.SeasonEnded() || !_seasonEnd.IsAssetsAvailableAndCanShowSeasonEndPopUp().Value()) return false;
  _viewManager.OpenView(views::ViewDefinitions::CollectablesSeasonEndedPopup);
  return true;
}

void CollectablesSeasonEndHandler::Subscribe() {
  TryOn(_seasonEnd.OnSeasonEnd);
  TryWhenTrue(_seasonEnd.IsAssetsAvailableAndCanShowSeasonEndPopUp().OnChange);
}

bool IsRefusedAfterSeason(const std::exception_ptr& failure) {
  // Gives null for a failure of another type, which then does not count as a refusal.
  const auto* const refusal = As<network::ApiException>(failure);
  return refusal && refusal->ErrorCode == ServerErrorCodes::NoActiveSeason;
}

}  // namespace qs::collectables
