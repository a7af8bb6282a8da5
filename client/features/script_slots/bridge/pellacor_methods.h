#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/features/slots/player/slot_game_logger.h"

namespace qs::script_slots {

class IPellacorPlatform;
struct PellacorGameConfiguration;

struct JackpotUpdatePayload {
  std::vector<std::int64_t> JackpotLevels;  // each list has one entry for each tier
  std::vector<std::int64_t> TickerValues;
  std::vector<std::int64_t> TickingIntervals;
};

// Offers the game a spin that an item of the player pays for.
struct FreeSpinOffer {
  std::int64_t Wager = 0;
  int BetIndex = 0;
  std::string GameCategory;
};

struct PellacorKeyboardResultPayload {
  std::string TokenName;
  std::string UserInput;
};

// The calls into a script game. Main thread only. While the game is disabled, SetBet and TriggerAutoPlay wait until it
// is enabled.
class IPellacorMethods {
 public:
  virtual ~IPellacorMethods() = default;

  virtual void SetBalance(std::int64_t balance) = 0;
  virtual void SetMuted(bool isMuted) = 0;
  virtual void SetEnabled(bool isEnabled) = 0;
  virtual void SetPaused(bool isPaused) = 0;
  virtual void Spin() = 0;
  virtual void TriggerAutoPlay(bool isEnabled) = 0;
  virtual void SetBet(std::int64_t betIndex) = 0;
  virtual void UpdateBetLevels(std::int64_t betIndex, int minLevelIndex, int maxLevelIndex) = 0;
  virtual void ReconnectSocket() = 0;
  virtual void UpdateJackpots(const JackpotUpdatePayload& jackpots) = 0;
  // Without an offer, the last one is withdrawn.
  virtual void SetPayloadData(const std::optional<FreeSpinOffer>& freeSpin) = 0;
  // Returns whether the game was accepted. It reports later whether it has loaded.
  virtual bool CreateGame(const PellacorGameConfiguration& configuration) = 0;
  virtual void DestroyGame() = 0;
  virtual void TriggerFeature(int featureId) = 0;
  virtual void SetKeyboardInputResult(const PellacorKeyboardResultPayload& result) = 0;
  virtual void CancelKeyboardInput(const std::string& tokenName) = 0;
};

std::shared_ptr<IPellacorMethods> MakePellacorMethods(std::shared_ptr<IPellacorPlatform> platform,
                                                      std::shared_ptr<slots::SlotGameLogger> logger);

}  // namespace qs::script_slots
