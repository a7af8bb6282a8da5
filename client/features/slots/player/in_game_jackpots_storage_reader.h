#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"

namespace qs::slots {

// Each list has one entry per jackpot tier.
struct InGameJackpotTiers {
  std::vector<std::int64_t> TickerValues;  // what to show
  std::vector<std::int64_t> CurrentValues;
  std::vector<std::int64_t> Intervals;  // seconds until the value changes
};

// The jackpots of the open game.
class IInGameJackpotsStorageReader {
 public:
  virtual ~IInGameJackpotsStorageReader() = default;

  virtual Event<>& Updated() = 0;

  // These return nothing if the game has no jackpot tiers to show.
  virtual std::optional<InGameJackpotTiers> TryGetTiers(std::int64_t totalBet) = 0;
  virtual std::optional<std::vector<std::string>> TryGetTiersTypeNames(std::int64_t totalBet) const = 0;

  virtual bool AreJackpotsSame(std::int64_t previousBet, std::int64_t newBet) const = 0;
};

}  // namespace qs::slots
