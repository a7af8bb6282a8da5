/*
 * Works out the state of the free spin bar from the token, the current game and the bet, and hands
 * it to the view's animator. Token and bet changes rerun the visibility rules, while time ticks
 * only renew the countdown.
 */
#include "client/features/offers/out_of_coins/ui/free_spin_top_bar.h"

#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/timing/time.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/unified_player.h"

namespace qs::offers {

void FreeSpinTopBarView::RefreshVisibility(bool isActive, bool isCorrectGame, bool isEnabled) {
  // Returns before the two bools are set, so Active and Disabled keep their last values when the
  // token doesn't fit this game.
  if (isActive && !isCorrectGame) return BarAnimator->SetTrigger(NoGame);
  BarAnimator->SetBool(Active, isActive);
  BarAnimator->SetBool(Disabled, !isEnabled);
}

void FreeSpinTopBarPresenter::Initialize() {
  _outOfCoins.OnFreeSpinTokenUpdated += {this, &FreeSpinTopBarPresenter::RefreshVisibility};
  // There may be no bet configuration, and then only token updates refresh the bar.
  if (const auto bets = _slotPlayer.BetConfiguration()) {
    bets->TotalBetChanged += {this, &FreeSpinTopBarPresenter::RefreshVisibility};
  }
  _timeManager.TimeChanged += {this, &FreeSpinTopBarPresenter::UpdateCountdown};
  RefreshVisibility();
}

void FreeSpinTopBarPresenter::RefreshVisibility() {
  const auto token = _outOfCoins.FreeSpinToken();
  const bool isActive = token && token->GetUsageType() == api::shared::UsageType::SingleUse;
  // The lobby has no game or bet to check, so there both checks pass. In a game, a missing
  // eligibility provider counts as not eligible.
  const bool isLobby = _outOfCoins.IsLobby();
  const auto* eligibility = _slotPlayer.FreeSpinEligibilityProvider();
  View().RefreshVisibility(isActive, isLobby || _outOfCoins.CanApplyFreeSpin(),
                           isLobby || (eligibility && eligibility->IsEligibleForFreeSpin()));
}

void FreeSpinTopBarPresenter::UpdateCountdown(float) {
  const auto token = _outOfCoins.FreeSpinToken();
  // The time left comes from the server's clock on each tick, not from adding up frames: an expiry
  // at 12:00:00 seen at 11:58:30 shows 90 seconds. Without an expiry the countdown isn't touched.
  const auto expiry = token ? token->GetExpireTime() : std::nullopt;
  if (expiry) View().UpdateCurrentTime(*expiry - _serverTime.Time().Now());
}

}  // namespace qs::offers
