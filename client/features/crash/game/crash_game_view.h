#pragma once

#include <cstdint>
#include <memory>

#include "base/event.h"
#include "client/features/crash/game/crash_game_payloads.h"

namespace qs::crash {

class CrashGameViewModel;

// The screen of the crash game. It runs the rounds by itself, decides what the player wins, and tells it to
// CrashGamePlayer, which settles it with the backend.
class ICrashGameView {
 public:
  virtual ~ICrashGameView() = default;

  Event<> HomePressed;
  Event<> InfoButtonPressed;
  Event<std::int64_t> BetChanged;

  Event<> CountdownStarted;  // for the next round
  Event<BetPlacedPayload> BetPlaced;
  Event<std::int64_t, bool> BetForNextRoundPressed;  // the wager, and whether it is a free game
  Event<BetPlacedPayload> BetPlacedForNextRound;     // the countdown to that round begins

  Event<RoundStartedPayload> RoundStarted;
  Event<CashOutPayload> CashOutPressed;
  Event<GrandMultiplierReachedPayload> GrandMultiplierReached;
  Event<CrashPayload> PlayerCrashed;
  Event<std::int64_t> PlayerWin;
  Event<RoundEndedPayload> RoundEnded;

  Event<> RequestRounds;          // there are no other players for the next round
  Event<> RoundsDataUnavailable;  // and none came in time

  virtual void Initialize(std::shared_ptr<CrashGameViewModel> viewModel) = 0;
  virtual void Dispose() = 0;

  virtual void SetBet(std::int64_t bet) = 0;
  virtual void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) = 0;
  virtual void ReportBalanceStatus(std::int64_t balance) = 0;
  virtual void SetFreeGameAvailability(bool hasFreeGame) = 0;
  virtual void RoundsDataFetchSuccessful() = 0;
  virtual void NetworkAvailabilityChanged(bool isAvailable) = 0;
  virtual void Pause() = 0;
  virtual void UnPause() = 0;
  virtual void PlayBackgroundMusic() = 0;
  virtual void StopBackgroundMusic() = 0;

  // The backend's answers.
  virtual void PlaceBetSuccessful(bool isFreeGame) = 0;
  virtual void PlaceBetFailure(bool isFreeGame) = 0;
  virtual void PlaceBetForNextRoundSuccessful(bool isFreeGame) = 0;
  virtual void PlaceBetForNextRoundFailure(bool isFreeGame) = 0;
  virtual void CashOutSuccessful() = 0;
  virtual void CashOutFailure() = 0;
  virtual void CrashReportSuccessful() = 0;
  virtual void CrashReportFailure() = 0;
};

// The help above it.
class ICrashGameTutorialView {
 public:
  virtual ~ICrashGameTutorialView() = default;

  Event<> OnInfoViewClosed;
  Event<> TutorialViewed;

  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
};

}  // namespace qs::crash
