#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace qs::collectables {

// A trophy, as the player's currencies hold it: "collectables_2_summer-a_gold".
struct TrophyCurrency {
  // Logs a warning and returns nothing if the name is not that of a trophy, or there is no value.
  static std::optional<TrophyCurrency> Read(const std::string& type, std::optional<std::int64_t> value);

  std::string Position;  // of the season, a number
  std::string Season;
  std::string Rarity;
  bool IsAchieved = false;
};

}  // namespace qs::collectables
