#pragma once

#include <string_view>

namespace qs::shop {

// A feature flag whose value names what the player's multipliers of coin purchases are.
struct SalesAndPerksRollout {
  static constexpr std::string_view Flag = "sales_and_tier_perks_rollout";
  static constexpr std::string_view SalesMigrationEnabled = "sales_migration_enabled";  // sales
  static constexpr std::string_view TierPerksEnabled = "tier_perks_enabled";            // perks of the reward tiers
};

}  // namespace qs::shop
