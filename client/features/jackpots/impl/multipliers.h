#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "api/jackpots/forward.h"

namespace qs::jackpots {

// How a bet multiplies a game's tiers. A bet must match an entry exactly; any other bet has the multiplier 1.

struct JackpotV1Multiplier {
  std::map<std::int64_t, std::int64_t> ByBet;

  // Without a bet, returns the highest multiplier.
  std::int64_t GetMultiplier(std::optional<std::int64_t> totalBet) const;
};

struct JackpotV2Multiplier {
  std::vector<std::shared_ptr<api::jackpots::IJackpotScalableMultiplierV2>> Levels;

  // Without a bet, uses the highest bet level.
  std::int64_t GetMultiplier(int tierPosition, std::optional<std::int64_t> totalBet) const;
};

}  // namespace qs::jackpots
