#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "api/games/forward.h"

namespace qs::slots {

// The lowest and the highest total bet that each player level allows.
class BetRestrictionProvider {
 public:
  // Throws ArgumentException if the restrictions are null or lack one of their lists.
  explicit BetRestrictionProvider(const std::shared_ptr<api::games::IBetRestrictionsData>& restrictions);

  std::int64_t GetMinBet(int level) const;  // 0 if no row applies
  std::int64_t GetMaxBet(int level) const;  // the largest number if no row applies

 private:
  // By the level from which they apply.
  std::map<int, std::int64_t> _highestBets;
  std::map<int, std::int64_t> _lowestBets;
};

}  // namespace qs::slots
