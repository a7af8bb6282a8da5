/*
 * Compares the current bet with the tiers from the model and has the view light the orbs that it
 * reaches. Initialize makes the view raise its two events; they bring the orb count and then the
 * tiers and the bet ladder. From then on each bet change shows the tooltip again and repaints the
 * orbs.
 */
#include "client/features/slots/game_screen/ui/bet_up_tooltip_presenter.h"

#include "api/event_tiers/records.h"
#include "base/log/log.h"
#include "client/core/app/time_manager.h"
#include "client/features/slots/bet_up_model.h"
#include "client/features/slots/game_screen/ui/bet_init_status.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"

namespace qs::slots {
namespace {

constexpr double kSecondsToHideTooltip = 1.5;

}  // namespace

void BetUpTooltipPresenter::Initialize() {
  if (_spinToWinNextGen.FeatureFlagEnabled()) return;
  View().DefineTierAmount += {this, &BetUpTooltipPresenter::OnDefineTierAmount};
  View().Configure += {this, &BetUpTooltipPresenter::OnConfigure};
  // Raises both events at once, so the handlers have to be attached by now.
  View().InitializeBeetUpTooltip();
  ShowTooltip();
}

void BetUpTooltipPresenter::OnConfigure() {
  const auto& tiers = _betUpModel.Tiers();
  if (std::ssize(tiers) != _tiersAmount) {
    Log::Warn(this, "{0} Bet up tiers are configured, but view is designed to handle {1}! Disabling the view",
              std::ssize(tiers), _tiersAmount);
    return View().ActivateObject(false);
  }
  _bets = _player.BetConfiguration();
  RecordBetInitStatus(_monitoring, _bets != nullptr);
  // A view without orbs matches an empty tier list above, and ApplyTotalBet could not take the
  // front or back of that list.
  if (!_bets || tiers.empty()) return View().ActivateObject(false);

  _bets->TotalBetChanged += {this, &BetUpTooltipPresenter::OnTotalBetChanged};
  _betBrackets.clear();
  for (const auto& each : tiers) _betBrackets.push_back(each->Value);
  View().ActivateObject(true);
  ApplyTotalBet();
}

void BetUpTooltipPresenter::OnTotalBetChanged() {
  ShowTooltip();
  ApplyTotalBet();
}

void BetUpTooltipPresenter::ShowTooltip() {
  View().DisplayBeetUpTooltip();
  // Drops the alarm still pending, so that the 1.5 seconds count from the latest bet change.
  _timeManager.RemoveAlarm(_hideTooltip);
  _timeManager.AddAlarm(TimeSpan::FromSeconds(kSecondsToHideTooltip), _hideTooltip);
}

void BetUpTooltipPresenter::ApplyTotalBet() {
  const std::int64_t totalBet = _bets->TotalBet();
  const std::int64_t maxBet = _betBrackets.back();
  for (int orb = 0; orb < _tiersAmount; ++orb) {
    // With tiers of 1,000 and 5,000, a bet of 1,000 makes the first orb active and locks the
    // second; 5,000 makes the second, as the top tier, max active.
    if (totalBet < _betBrackets[orb]) {
      View().SetImageEffect(orb, BetUpOrbState::Locked);
      continue;
    }
    View().AnimateOrb(orb);
    View().SetImageEffect(orb, _betBrackets[orb] == maxBet ? BetUpOrbState::MaxActive : BetUpOrbState::Active);
  }
  View().SetBetTexts(totalBet, maxBet, _betBrackets.front());
}

}  // namespace qs::slots
