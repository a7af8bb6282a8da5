#pragma once

#include <cstdint>

namespace qs::crash {

// Of one round. The backend learns all three.
struct CrashGameMultiplierPayload {
  float CurrentMultiplier = 0;  // where the player cashed out; 0 if he didn't
  float TargetMultiplier = 0;   // where the round crashes
  float GrandMultiplier = 0;    // the highest that a round can reach
};

// What the screen tells the player's object about a round. The timestamp identifies the bet, and also names it to the
// backend: seconds since 1970.

struct BetPlacedPayload {
  std::int64_t Wager = 0;
  bool IsFreeGame = false;
  std::int64_t Timestamp = 0;
};

struct CashOutPayload {
  CrashGameMultiplierPayload Multiplier;
  std::int64_t WinAmount = 0;
  std::int64_t Wager = 0;
  bool UseFreeGame = false;
  std::int64_t Timestamp = 0;

  bool DidPlayerParticipate() const { return Wager > 0; }
};

struct GrandMultiplierReachedPayload : CashOutPayload {
  bool HasCashedOutInCurrentRound = false;
};

struct CrashPayload {
  CrashGameMultiplierPayload Multiplier;
  std::int64_t Wager = 0;
  bool PlayerCashedOutBeforeCrash = false;
  bool UseFreeGame = false;
  std::int64_t Timestamp = 0;

  bool PlayerDidNotBet() const { return Wager == 0; }
};

struct RoundStartedPayload {
  std::int64_t Wager = 0;

  bool HasBetForRound() const { return Wager > 0; }
};

struct RoundEndedPayload {
  std::int64_t Win = 0;
  bool HasBetForRound = false;
  bool HasBetForNextRound = false;
  bool DidPlayerCashOut = false;
  CrashGameMultiplierPayload MultiplierPayload;
};

}  // namespace qs::crash
