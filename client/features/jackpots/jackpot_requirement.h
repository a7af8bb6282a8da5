#pragma once

#include <string>

namespace qs::jackpots {

// A condition that a player must meet to win a jackpot.
struct JackpotRequirementAdapter {
  std::string Type;
  std::string RelationalOperator;  // ">=" and the like
  int TierId = 0;
};

}  // namespace qs::jackpots
