#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace qs::jackpots {

class IJackpotTier;
using JackpotTierList = std::vector<std::shared_ptr<IJackpotTier>>;

// The jackpots of one slot game.
class IJackpotGame {
 public:
  virtual ~IJackpotGame() = default;

  // 1 or 2. Decides which endpoints serve the game.
  virtual int ApiVersion() const = 0;
  // True if the game has a template (version 1) or a wager bracket (version 2), even one without tiers.
  virtual bool HasTiers() const = 0;
  virtual int GameId() const = 0;
  // One entry for each template.
  virtual std::vector<std::string> Types() const = 0;
  virtual std::vector<int> TemplateIds() const = 0;

  // The tiers that apply at this bet or, without a bet, at the highest wagers. A tier that the bet multiplies is a new
  // object on every call; any other tier is always the same object.
  virtual JackpotTierList GetTiers(std::optional<std::int64_t> totalBet = {}) const = 0;
  // The tiers that this bet can win. A version-2 game returns them without their multipliers.
  virtual JackpotTierList GetQualifiedTiers(std::int64_t totalBet) const = 0;
};

}  // namespace qs::jackpots
