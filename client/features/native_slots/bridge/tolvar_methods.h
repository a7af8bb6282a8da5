#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/slots/player/slot_game_logger.h"
#include "engine/input/touches.h"

namespace qs::native_slots {

class ITolvarPlatform;
struct TolvarConfiguration;

// A finger on the game, in pixels from the top left corner.
struct TolvarTouch {
  int Id = 0;
  float X = 0;
  float Y = 0;
  TouchPhase Phase = TouchPhase::Began;
};

struct JackpotWinPayload {
  int WinId = 0;
  int TierPosition = 0;  // from 0
  std::int64_t WinAmount = 0;
};

struct JackpotUpdatePayload {
  std::vector<std::int64_t> Values;  // one for each tier
};

// The calls into the native slot engine. Main thread only. An event that the engine sends during a call on the main
// thread is delivered before the call returns.
class ITolvarMethods {
 public:
  virtual ~ITolvarMethods() = default;

  // Lets the engine draw its frame.
  virtual void Render() = 0;
  virtual void SetBalance(std::int64_t balance) = 0;
  virtual void SetMuted(bool isMuted) = 0;
  virtual void SetVolume(float volume) = 0;
  virtual void SetEnabled(bool isEnabled) = 0;
  virtual void SetBetIndex(std::int64_t betIndex) = 0;
  virtual void SetOptionalAssetsAvailable(bool areAvailable) = 0;
  virtual void SetPaused(bool isPaused) = 0;
  // Sends the call that belongs to the touch's phase.
  virtual void ProcessTouch(const TolvarTouch& touch) = 0;
  virtual void TouchStart(const TolvarTouch& touch) = 0;
  virtual void TouchMove(const TolvarTouch& touch) = 0;
  virtual void TouchEnd(const TolvarTouch& touch) = 0;
  virtual void GameCoordinateTouchStart(const TolvarTouch& touch) = 0;
  virtual void GameCoordinateTouchMove(const TolvarTouch& touch) = 0;
  virtual void GameCoordinateTouchEnd(const TolvarTouch& touch) = 0;
  virtual void IncrementBet() = 0;
  virtual void DecrementBet() = 0;
  virtual void MaxBet() = 0;
  virtual void Spin() = 0;
  virtual void NotifyAutoPlay(bool isEnabled) = 0;
  virtual void TriggerFeature(int featureId) = 0;
  virtual void SetTimerModifier(float speed) = 0;
  virtual void JackpotWinAvailable(const JackpotWinPayload& win) = 0;
  virtual void UpdateJackpots(const JackpotUpdatePayload& jackpots) = 0;
  virtual void ClearRecoveryData() = 0;
  virtual void RecoverySaved() = 0;
  // Returns whether the engine accepted the game. It reports later whether the game has loaded.
  virtual bool CreateGame(const TolvarConfiguration& configuration) = 0;
  virtual void DestroyGame() = 0;
  virtual void UpdateMinBetLevel(int level) = 0;
  virtual void UpdateMaxBetLevel(int level) = 0;
};

std::shared_ptr<ITolvarMethods> MakeTolvarMethods(std::shared_ptr<ITolvarPlatform> platform,
                                                  std::shared_ptr<slots::SlotGameLogger> logger);

}  // namespace qs::native_slots
