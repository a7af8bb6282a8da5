#pragma once

#include <string>

namespace qs::jackpots {

// What a player has to be to win a jackpot.
struct JackpotRequirementAdapter {
  std::string Type;
  std::string RelationalOperator;  // ">=" and the like
  int TierId = 0;
};
using IJackpotRequirement = const JackpotRequirementAdapter;

}  // namespace qs::jackpots
