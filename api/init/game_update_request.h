#pragma once

#include <optional>
#include <string>
#include <vector>

namespace qs::api::init {

// Which parts of the player's state a game update asks for.
struct GameUpdateRequest {
  bool GlobalVault = false;
  bool User = false;
  bool Bonuses = false;
  bool Jackpots = false;
  bool GameCategories = false;
  std::vector<std::string> BonusTypes;
  bool ProgressionMeter = false;
  bool Levels = false;
  std::optional<int> GameId;
  bool UncollectedRewards = false;
  bool AllocatedItems = false;
  bool PiggyBank = false;
};

}  // namespace qs::api::init
