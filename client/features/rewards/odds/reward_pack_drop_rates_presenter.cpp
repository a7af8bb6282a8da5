/*
 * Takes an odds popup from opening to filled view. Initialize shows the loading panel, asks the
 * derived presenter for its pack ids and starts Fetch, which waits for the model, calls Configure
 * and only then hides the panel. Without ids the error's callback closes the popup; after a failed
 * request it restarts the app. In both cases the panel stays up.
 */
#include "client/features/rewards/odds/reward_pack_drop_rates_presenter.h"

#include "base/log/log.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_model.h"

namespace qs::rewards {

void BaseRewardPackDropRatesPresenter::Initialize() {
  View().CloseClicked += {this, &BaseRewardPackDropRatesPresenter::CloseView};
  View().SetLoadingStatus(true);
  auto rewardPackIds = GetRewardPackIds();
  if (rewardPackIds.empty()) {
    Log::Warn(this, "Reward Pack Ids provided is null or empty");
    return _errorReporter.Report(errors::Error::GenericError(), {this, &BaseRewardPackDropRatesPresenter::CloseView});
  }
  Spawn(Fetch(std::move(rewardPackIds), Token()));
}

const RewardPackDropRatesList& BaseRewardPackDropRatesPresenter::RewardPackRewardDropRatesList() const {
  return _dropRates.DropRates();
}

Task<> BaseRewardPackDropRatesPresenter::Fetch(std::vector<int> rewardPackIds, CancellationToken closed) {
  const auto fetch = _dropRates.GetRewardPackDropRates(std::move(rewardPackIds));
  fetch.Ignore();
  // Waits for the end of the fetch without taking its result, so that a failure can be looked at
  // below, after the check for a closed popup.
  co_await fetch.Ended();
  // Has to come first: once the popup is closed, a late answer must not touch the view, and a late
  // failure must not offer a restart.
  if (closed.IsCancelled()) co_return;
  if (fetch.IsFailed()) {
    _errorReporter.Report(errors::Error::GenericError(), _restartManager.RestartAction());
    co_return;
  }
  Configure();
  View().SetLoadingStatus(false);
}

}  // namespace qs::rewards
