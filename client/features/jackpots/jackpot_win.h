#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace qs::jackpots {

// A jackpot that the player has won.
struct JackpotWin {
  int Id = 0;  // identifies the win when it is collected
  std::string Type;
  std::int64_t Value = 0;
  bool IsCollected = false;
  int TierPosition = 0;
  int TemplateId = 0;
};
using JackpotWinList = std::vector<std::shared_ptr<const JackpotWin>>;

}  // namespace qs::jackpots
