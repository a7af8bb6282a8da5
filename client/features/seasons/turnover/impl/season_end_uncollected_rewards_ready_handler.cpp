/*
 * Opens the popup with the rewards left from the last season, if the feature is on and the model
 * has some to offer. Closing it takes exactly the offered rewards out of the model, so the next
 * call does not find them there.
 */
#include "client/features/seasons/turnover/impl/season_end_uncollected_rewards_ready_handler.h"

#include "client/features/seasons/turnover/season_change_uncollected_rewards.h"
#include "client/features/seasons/turnover/season_end_uncollected_rewards_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

bool SeasonEndUncollectedRewardsReadyHandler::TryExecuteAction() {
  if (!_rewards.AreUncollectedRewardsEnabled() || !_rewards.HasUncollectedRewardsFromLastSeason()) return false;
  SeasonChangeUncollectedRewardsViewModel payload;
  payload.UncollectedRewards = _rewards.SeasonChangeUncollectedRewards();
  // Holds its own copy of the list, as the payload is moved away below. The model is a plain
  // pointer and has to outlive the popup.
  payload.OnPopupClosed =
      Action([model = &_rewards, offered = payload.UncollectedRewards] { model->ConsumeSeasonEndRewards(offered); });
  _viewManager.OpenView(views::ViewDefinitions::AsyncSeasonChangeUncollectedRewardsPopup,
                        {.Payload = views::Payload(std::move(payload))});
  return true;
}

}  // namespace qs::seasons
