/*
 * Shows the win that is on offer when the popup opens and collects it when the player clicks the
 * claim button.
 */
#include "client/features/jackpots/ui/claim_top_tier_jackpot_presenter.h"

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::jackpots {

void ClaimTopTierJackpotPresenter::Initialize() {
  View().ClaimButtonClicked += {this, [this] { Spawn(Collect()); }};
  // Kept here because the model clears its property as soon as collection starts.
  _win = _jackpot.LastJackpotWinData().Value();
  View().Configure(_win ? _win->Value : 0);
}

Task<> ClaimTopTierJackpotPresenter::Collect() {
  if (!_win) {
    CloseView();
    co_return;
  }
  try {
    co_await _jackpot.Collect(_win);
  } catch (...) {
    // The popup stays open after a failure, and the report carries the restart action.
    _errorReporter.Report(errors::GameError::CollectJackpotFailed().CloneWithException(std::current_exception()),
                          _restartManager.RestartAction());
    co_return;
  }
  // Reached only after a successful collection, so the shown balance is not updated for a failed
  // one.
  _coins.SynchronizeDisplayBalance();
  CloseView();
}

}  // namespace qs::jackpots
