/*
 * Plain data that describes one game launch to the native slot engine. The structs for session,
 * sound and jackpots group the values on the C++ side only, since ToJson writes them as one flat
 * object. Most fields have a default, so a value that is not filled in goes unnoticed.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/features/slots/player/canvas_strategy.h"
#include "client/features/slots/player/game_bet_levels.h"

namespace qs::native_slots {

struct TolvarSessionConfiguration {
  std::string PlayerId;
  std::int64_t Balance = 0;
  std::optional<std::string> SessionId;
  std::int64_t RoundToken = 0;
  bool ClearRecoveryData = false;
  int RecoveryRetries = 0;
  std::string MathVariant;
};

struct TolvarSoundConfiguration {
  bool IsMuted = false;
  // Starts at 0 while IsMuted starts as false, so sound that is merely not muted still has no
  // volume until this is set.
  float Volume = 0;
};

struct TolvarJackpotConfiguration {
  std::vector<std::int64_t> JackpotLevels;
  std::vector<std::string> JackpotLevelTypes;
  float JackpotUpdateInterval = 0;  // seconds
};

// Everything that the native slot engine needs to create a game.
struct TolvarConfiguration {
  std::string Name;
  std::string RecoveryPath;
  std::string Locale = "en-us";
  std::string GlobalPersistentData;
  std::string GamePersistentData;
  int DeviceWidth = 0;
  int DeviceHeight = 0;
  bool StartInTurboMode = false;
  std::string GameCategory;
  std::vector<std::string> AssetPaths;
  bool LocalServer = true;
  bool OptionalAssetsAvailable = true;

  slots::GameCanvas GameCanvas;
  TolvarSessionConfiguration Session;
  TolvarSoundConfiguration Sound;
  slots::GameBetLevels Bet;
  // Empty unless it is set, whereas Session and Sound exist in each configuration with their
  // defaults.
  std::optional<TolvarJackpotConfiguration> Jackpot;

  // The engine's form: one flat object.
  std::string ToJson() const;
};

}  // namespace qs::native_slots
