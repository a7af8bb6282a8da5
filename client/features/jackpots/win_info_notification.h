#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace qs::jackpots {

class IJackpotTier;

// A jackpot win, as announced to all players.
struct WinInfoNotification {
  std::shared_ptr<IJackpotTier> Tier;  // may be null
  std::string Name;
  std::int64_t PlatformAccountId = 0;  // of the winner
  std::string ProfileName;             // the winner's public name
  std::string Type;
  int GameId = 0;
  std::int64_t Value = 0;
  int TierPosition = 0;
};

}  // namespace qs::jackpots
