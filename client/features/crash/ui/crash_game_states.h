#pragma once

namespace qs::crash {

enum class CrashGameState {
  Paused,
  Starting,
  Running,
  Ended,
  CountdownForRestart,
  WaitingForRoundsDataOnGameStart,
  WaitingForRoundsDataOnGameEnd,
  WaitingForNetwork,
};

constexpr bool IsWaiting(CrashGameState state) {
  return state >= CrashGameState::WaitingForRoundsDataOnGameStart && state <= CrashGameState::WaitingForNetwork;
}

enum class BetPlacedState { None, PlacedForCurrentRound, AcceptedForCurrentRound, PlacedForNextRound };

// The player's bet. A free game that he could play now is one that isn't placed.
struct CrashGameBet {
  BetPlacedState State = BetPlacedState::None;
  bool IsFreeGame = false;
};

enum class CashOutState { None, Pressed, SentToServer, Confirmed };

}  // namespace qs::crash
