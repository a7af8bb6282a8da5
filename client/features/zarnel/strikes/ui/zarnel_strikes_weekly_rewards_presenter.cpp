/*
 * Fills the weekly rewards screen from one snapshot of the week and refreshes its countdown as
 * time changes.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_weekly_rewards_presenter.h"

#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_model.h"

namespace qs::zarnel {

void ZarnelStrikesWeeklyRewardsPresenter::Initialize() {
  View().CloseClicked += {this, &ZarnelStrikesWeeklyRewardsPresenter::CloseView};
  _data = _strikes.ZarnelStrikesData();
  // Without a week the screen stays unfilled, but its close button already works.
  if (!_data) return;
  View().Configure(*_data);
  // Shows the countdown at once instead of at the first tick.
  OnTimeChanged(0);
  _time.TimeChanged += {this, &ZarnelStrikesWeeklyRewardsPresenter::OnTimeChanged};
}

void ZarnelStrikesWeeklyRewardsPresenter::OnTimeChanged(float) {
  View().SetTimeToZarnelStrikesWeekEnd(_data->EndOfWeekTime - _serverTime.Time().Now());
}

}  // namespace qs::zarnel
