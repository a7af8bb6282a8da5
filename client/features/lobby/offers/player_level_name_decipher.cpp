/*
 * Tells which tier a loyalty level name belongs to by comparing it with a fixed list of names for
 * each tier.
 */
#include "client/features/lobby/offers/player_level_name_decipher.h"

#include <algorithm>
#include <span>

#include "base/text.h"

namespace qs::lobby {
namespace {

constexpr std::string_view kEliteLevelNames[] = {"V-Elite", "V-Elite-Plus", "Elite"};
constexpr std::string_view kDeluxeLevelNames[] = {"V-Deluxe", "V-Deluxe-Plus", "Deluxe"};
constexpr std::string_view kVipLevelNames[] = {"V-VIP", "VIP"};

// The whole name has to match: "v-elite" is found among the elite names, "Elite-Plus" is not, and
// an empty name matches none of the lists.
bool IsLevelAmong(std::string_view levelName, std::span<const std::string_view> names) {
  return std::ranges::any_of(names, [&](std::string_view each) { return EqualsIgnoreCase(each, levelName); });
}

}  // namespace

bool PlayerLevelNameDecipher::IsElite(std::string_view levelName) { return IsLevelAmong(levelName, kEliteLevelNames); }
bool PlayerLevelNameDecipher::IsDeluxe(std::string_view levelName) {
  return IsLevelAmong(levelName, kDeluxeLevelNames);
}
bool PlayerLevelNameDecipher::IsVip(std::string_view levelName) { return IsLevelAmong(levelName, kVipLevelNames); }

}  // namespace qs::lobby
