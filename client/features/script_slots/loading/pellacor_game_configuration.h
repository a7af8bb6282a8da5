#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/features/slots/player/canvas_strategy.h"
#include "client/features/slots/player/game_bet_levels.h"

namespace qs::script_slots {

// Each list has one entry for each tier.
struct PellacorJackpotConfiguration {
  std::vector<std::int64_t> JackpotLevels;
  std::vector<std::string> JackpotLevelTypes;
  std::vector<std::int64_t> JackpotTickerLevels;
  std::vector<std::int64_t> JackpotTickingIntervals;
};

// Everything that a script game learns about its session.
struct PellacorGameConfiguration {
  std::string GameName;
  std::int64_t Balance = 0;
  bool IsMuted = false;
  bool StartInTurboMode = false;
  std::string GameCategory;
  std::string MathVariant;
  std::string PellacorUrl;  // of the game's front end
  int GameId = 0;
  std::string GameSessionId;
  int PlayerId = 0;
  std::string ServiceUrl;
  std::string WssServiceUrl;
  std::string GameCachePath;
  std::string PlayerCachePath;
  int CameraDepth = 0;

  slots::GameCanvas GameCanvas;
  slots::GameBetLevels BetConfiguration;
  std::optional<PellacorJackpotConfiguration> JackpotConfiguration;

  // The game's form: one flat object.
  std::string ToJson() const;
};

}  // namespace qs::script_slots
