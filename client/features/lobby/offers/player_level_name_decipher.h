#pragma once

#include <string_view>

namespace qs::lobby {

// Classifies the name of a loyalty level, ignoring case.
struct PlayerLevelNameDecipher {
  static bool IsElite(std::string_view levelName);
  static bool IsDeluxe(std::string_view levelName);
  static bool IsVip(std::string_view levelName);
  static bool IsSpecialPlayer(std::string_view levelName) {
    return IsElite(levelName) || IsDeluxe(levelName) || IsVip(levelName);
  }
};

}  // namespace qs::lobby
