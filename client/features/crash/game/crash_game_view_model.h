#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "base/time.h"
#include "client/features/crash/game/crash_game_payloads.h"
#include "client/features/crash/game/crash_game_round.h"
#include "client/features/slots/player/bet_configuration.h"
#include "engine/math.h"

namespace qs::crash {

class CrashGameMultiplierGenerator;

// One opened crash game. The screen reads it, and the player's object changes it.
class CrashGameViewModel final {
 public:
  static constexpr int MaxPreviousResultCount = 10;
  // After a cash-out, each second shortens the last part of the multiplier's curve by this many seconds.
  static constexpr float MultiplierIncrementRateAfterCashOut = 1.5f;
  static constexpr float SecondsToRestartGameCounter = 4;
  static constexpr float SecondsToRunGame = 1;
  static constexpr float SecondsToShowWin = 1;
  static constexpr float WaitForRoundsDataDuration = 10;
  static constexpr const char* PlayerName = "YOU";

  // These stay as the game was loaded.
  std::shared_ptr<slots::ISlotBetConfiguration> BetConfiguration;
  std::shared_ptr<CrashGameMultiplierGenerator> MultiplierGenerator;
  float MinMultiplier = 0;
  float GrandMultiplier = 0;
  int DelayBetweenRoundsInSeconds = 0;
  std::int64_t LoadGameTimestamp = 0;  // a bet's timestamp must be later
  Rectangle RenderRect;

  std::function<std::int64_t()> FreeGameBet;  // the bet that a free game pays for; 0 without a free game
  std::function<bool()> IsNetworkConnected;
  std::function<DateTime()> ServerTime;

  std::vector<float> PreviousMultipliers;  // where earlier rounds crashed

  // Null if no round is known.
  std::shared_ptr<CrashGameRound> CurrentRound() const { return _rounds.empty() ? nullptr : _rounds.front(); }
  bool ShouldRequestForMoreRounds() const { return _rounds.size() < 3; }
  void SetRoundsData(const CrashGameRounds& rounds) { _rounds.assign(rounds.begin(), rounds.end()); }
  void QueueRounds(const CrashGameRounds& rounds) { _rounds.insert(_rounds.end(), rounds.begin(), rounds.end()); }
  void QueueNextRound() {
    if (!_rounds.empty()) _rounds.pop_front();
  }

  // For a bet whose round never begins.
  CashOutPayload RefundOf(const BetPlacedPayload& bet) const {
    return {.Multiplier = {1, MinMultiplier, GrandMultiplier},
            .WinAmount = bet.Wager,
            .Wager = bet.Wager,
            .Timestamp = bet.Timestamp};
  }

 private:
  std::deque<std::shared_ptr<CrashGameRound>> _rounds;  // the current one first
};

}  // namespace qs::crash
