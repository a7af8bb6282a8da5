#pragma once

#include <cstdint>
#include <exception>
#include <memory>

#include "base/event.h"
#include "base/task.h"
#include "engine/math.h"

namespace qs::slots {

class IBetConfiguration;
class IFreeSpinProvider;

struct SpinStartedPayload {
  std::int64_t CoinsWithdrawn = 0;  // 0 for a free or a recovered round
};

struct SpinEndedPayload {
  std::int64_t WinAmount = 0;
};

// A running slot game. Each provider has its own implementation. Main thread only.
class ISlotPlayer {
 public:
  virtual ~ISlotPlayer() = default;

  Event<> PlayStarted;
  Event<> PlayEnded;           // after a cash-out, and after a round if no auto spin or next bet waits
  Event<> PlayFeatureStarted;  // a bonus round
  Event<> PlayFeatureEnded;
  Event<SpinStartedPayload> SpinStarted;
  Event<SpinEndedPayload> SpinEnded;       // its result has been shown
  Event<> BalanceInsufficient;             // the player tried a spin and cannot afford it
  Event<> HomeButtonPressed;               // the game's own button
  Event<bool> GameRulesToggled;            // true while the rules are shown
  Event<std::exception_ptr> ErrorOccured;  // see slot_exception.h
  Event<bool> AutoPlayToggled;

  // The area where the game draws, in screen pixels from the top left corner.
  virtual Rectangle RenderRect() const = 0;
  virtual bool IsAutoPlaying() const = 0;
  virtual void SetIsAutoPlaying(bool isAutoPlaying) = 0;
  virtual bool IsPlaying() const = 0;
  virtual bool IsPlayingFeature() const = 0;
  virtual bool Interactable() const = 0;
  virtual void SetInteractable(bool isInteractable) = 0;
  virtual bool IsPaused() const = 0;
  virtual void SetIsPaused(bool isPaused) = 0;
  virtual bool IsMuted() const = 0;
  virtual void SetIsMuted(bool isMuted) = 0;
  // Both may be null.
  virtual IFreeSpinProvider* FreeSpinEligibilityProvider() const = 0;
  virtual std::shared_ptr<IBetConfiguration> BetConfiguration() const = 0;

  virtual void Spin() = 0;
  virtual void SetBet(std::int64_t totalBet) = 0;
  // Limits the bets that the player can select.
  virtual void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) = 0;
  // Completes when the game is gone.
  virtual Task<> Destroy() = 0;
};

// What QA can do with a running game.
class ISlotTestPlayer {
 public:
  virtual ~ISlotTestPlayer() = default;

  virtual void TriggerFeature(int featureId) = 0;
  virtual void SetSpeed(float speed) = 0;
};

// What every provider's player implements.
class IUltimateSlotPlayer : public ISlotPlayer, public ISlotTestPlayer {};

// An optional role of a player whose game can open the on-screen keyboard.
class IKeyboardCanceller {
 public:
  virtual ~IKeyboardCanceller() = default;
  virtual void CancelKeyboardInput() = 0;
};

}  // namespace qs::slots
