/*
 * Drives one round frame by frame. RunGame limits a random target, then walks through the fixed
 * speeds and one accelerating speed; Advance rounds what the curve gives and either shows it or
 * ends the round. Showing a multiplier updates the win amount and announces other players, and a
 * pressed cash-out is sent after that, so that its payload matches the screen. The cash-out state
 * is set from outside and outlives a round, so it must be reset before RunGame starts.
 */
#include "client/features/crash/ui/crash_game_running_view.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/format.h"
#include "client/features/crash/game/crash_game_multiplier_generator.h"
#include "client/features/crash/game/crash_game_view_model.h"
#include "client/features/crash/ui/multiplier_speed_configuration.h"
#include "engine/engine.h"

namespace qs::crash {
namespace {

float ValueAt(const CrashGameMultiplierSpeedConfiguration& speed, float share) {
#pragma STDC FP_CONTRACT OFF  // so that a round runs alike on all processors
  return speed.StartValue + std::min(share, 1.0f) * (speed.EndValue - speed.StartValue);
}

}  // namespace

float CrashGameRunningView::TruncateMultiplier(float multiplier) { return std::nearbyint(multiplier * 100) / 100; }

Routine CrashGameRunningView::RunGame(std::int64_t bet, bool isFreeGame, std::vector<float> playerMultipliers) {
  const float lowest = _viewModel->MinMultiplier;
  const float highest = _viewModel->GrandMultiplier;
  _bet = bet;
  _isFreeGame = isFreeGame;
  _hasCashedOut = false;
  _target = std::min(std::max(_viewModel->MultiplierGenerator->GetRandomMultiplier(), lowest), highest);
  _winAmount = CrashGameWinAmountCalculator::CalculateWinAmount(lowest, bet);
  _playerMultipliers = std::move(playerMultipliers);
  // Those above the target do not cash out before the crash, so they must not be announced.
  std::erase_if(_playerMultipliers, [this](float each) { return each > _target; });
  MultiplierView->ResetMultiplier();
  ShowMultiplier(lowest);
  if (_target <= lowest) {
    GameCrashed(lowest, _target);
    co_return;
  }

  for (const auto& speed : kFixedMultiplierSpeeds) {
    // Read once for each speed, so a cash-out changes the duration from the next speed on.
    const float duration = DurationOf(speed);
    for (float elapsed = 0; elapsed < duration;) {
      if (!Advance(ValueAt(speed, elapsed / duration))) co_return;
      elapsed += SecondsOfFrame();
      co_yield Wait::NextFrame();
    }
  }

  const auto speed = AcceleratingSpeed(highest);
  float duration = DurationOf(speed);
  for (float elapsed = 0; elapsed <= duration;) {
    const float share = elapsed / duration;
    // The square makes the growth accelerate: halfway through the time, a curve from 10 to 110 has
    // reached 35.
    if (!Advance(ValueAt(speed, share * share))) co_return;
    // Both ends now move towards each other: with frames of 0.02 s and a rate of 2, duration loses
    // 0.04 while elapsed gains 0.02.
    if (_hasCashedOut) duration -= SecondsOfFrame() * CrashGameViewModel::MultiplierIncrementRateAfterCashOut;
    elapsed += SecondsOfFrame();
    co_yield Wait::NextFrame();
  }
  End(_target);  // the last rounded multiplier can be below the target
}

// While the connection is lost, a popup covers the button to cash out. A bet's flight waits until it has gone.
float CrashGameRunningView::SecondsOfFrame() const {
  const bool isWaiting = _bet > 0 && !IsCashedOut() && !_viewModel->IsNetworkConnected();
  return isWaiting ? 0 : Engine::Current().Time().Delta;
}

float CrashGameRunningView::DurationOf(const CrashGameMultiplierSpeedConfiguration& speed) const {
  return _hasCashedOut || _bet == 0 ? speed.DurationWithoutBet : speed.Duration;
}

bool CrashGameRunningView::Advance(float value) {
  // Rounding can end the round slightly early: with a target of 2, a value of 1.996 becomes 2.
  const float multiplier = TruncateMultiplier(std::min(value, _target));
  if (multiplier >= _target) {
    End(multiplier);
    return false;
  }
  ShowMultiplier(multiplier);
  CheckForCashOut();
  return true;
}

// The player may have pressed the button since the last frame. Then he gets what that frame showed, or the grand
// multiplier if the round has reached it.
void CrashGameRunningView::End(float multiplier) {
  if (multiplier < _viewModel->GrandMultiplier) CheckForCashOut();
  // If the cash-out was just sent, _winAmount is frozen and this no longer raises it.
  ShowMultiplier(multiplier);
  CheckForGrandMultiplierReached(multiplier);
  GameCrashed(multiplier, _target);
}

void CrashGameRunningView::ShowMultiplier(float multiplier) {
  _multiplier = multiplier;
  if (!IsCashedOut()) {
    _winAmount = CrashGameWinAmountCalculator::CalculateWinAmount(multiplier, _bet);
    WinAmountText->SetText(Format("{0:N0}", _winAmount));
  }
  MultiplierView->UpdateMultiplier(multiplier);
  // Announces one player a call: with 1.5 and 1.2 left, a jump to 1.6 announces 1.2 now and 1.5 at
  // the next call.
  if (!_playerMultipliers.empty() && multiplier > _playerMultipliers.back()) AnnounceNextPlayer();
}

void CrashGameRunningView::AnnounceNextPlayer() {
  const float reached = _playerMultipliers.back();
  _playerMultipliers.pop_back();
  MultiplierReached(reached);
}

CashOutPayload CrashGameRunningView::PayloadAt(float multiplier) const {
  return {.Multiplier = {multiplier, _target, _viewModel->GrandMultiplier},
          .WinAmount = _winAmount,
          .Wager = _bet,
          .UseFreeGame = _isFreeGame};
}

void CrashGameRunningView::CheckForCashOut() {
  if (_cashOut != CashOutState::Pressed) return;
  // Set before the event, so that an answer given within it is not overwritten.
  _cashOut = CashOutState::SentToServer;
  CashOutPressed(PayloadAt(_multiplier));
}

void CrashGameRunningView::CashOutAtOnce() {
  if (_bet == 0 || IsCashedOut()) return;
  _cashOut = CashOutState::Pressed;
  CheckForCashOut();
}

void CrashGameRunningView::CheckForGrandMultiplierReached(float multiplier) {
  const float grand = _viewModel->GrandMultiplier;
  if (multiplier < grand) return;
  // Takes IsCashedOut() before the next line can change the state, so that it tells an earlier
  // cash-out from a win by the grand multiplier.
  const GrandMultiplierReachedPayload reached{PayloadAt(grand), IsCashedOut()};
  if (reached.DidPlayerParticipate() && _cashOut != CashOutState::Confirmed) _cashOut = CashOutState::SentToServer;
  // ShowMultiplier announces only multipliers that are exceeded, so one equal to the grand
  // multiplier is still left here.
  if (!_playerMultipliers.empty()) AnnounceNextPlayer();
  GrandMultiplierReached(reached);
}

}  // namespace qs::crash
