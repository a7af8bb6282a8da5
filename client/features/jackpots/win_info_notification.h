#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace qs::jackpots {

class IJackpotTier;

// A jackpot that somebody has won, as all players hear of it.
struct WinInfoNotification {
  std::shared_ptr<IJackpotTier> Tier;  // or none
  std::string Name;
  std::int64_t PlatformAccountId = 0;  // of the winner
  std::string ProfileName;             // as others see him
  std::string Type;
  int GameId = 0;
  std::int64_t Value = 0;
  int TierPosition = 0;
};
using IWinInfoNotification = const WinInfoNotification;

}  // namespace qs::jackpots
