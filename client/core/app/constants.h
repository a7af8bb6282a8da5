/*
 * Gathers the backend's names for currencies, trade displays and jackpot tiers as compile-time
 * string views. Code compares received text with them, so changing a value breaks the match, while
 * renaming a constant affects only the client. The views point to string literals and stay valid
 * for the whole run.
 */
#pragma once

#include <string_view>

// Names as the backend writes them.
namespace qs::app::constants {

// Currencies in awards, costs and wallets.
struct CurrencyType {
  static constexpr std::string_view Coins = "coins";
  static constexpr std::string_view Gems = "gems";
  static constexpr std::string_view Diamonds = "diamonds";
  static constexpr std::string_view Zarnel = "zarnel";
  static constexpr std::string_view Orbs = "orbs";
  static constexpr std::string_view NormalShards = "normal_shards";
  static constexpr std::string_view SpecialShards = "special_shards";
  // Declared as an ending, not as the whole name of a currency like its neighbours.
  static constexpr std::string_view CharmFragmentSuffix = "fragment";
  static constexpr std::string_view TutorialZarnelCurrency = "tutorial_zarnel_currency";
  static constexpr std::string_view StarscapesCurrency = "starscapes_currency";
  static constexpr std::string_view JackpotTowerCurrency = "jackpot_tower_currency";
};

// The ways in which trades are shown.
struct TradingDisplayTypes {
  static constexpr std::string_view PremiumMission = "premium_mission";
  static constexpr std::string_view UrvRewardPack = "urv_reward_pack";
  // The text is shorter than the constant's name suggests, so search logs and data for
  // "mission_pack".
  static constexpr std::string_view MissionProgressPack = "mission_pack";
  static constexpr std::string_view JackpotTowerTrade = "jackpot_tower_trade";
};

// Jackpot tiers.
struct TierTypeNames {
  // Keep these values in lower case: TierTypeConfiguration lowers the received name and then looks
  // for an exact match.
  static constexpr std::string_view SuperGrandTierType = "super_grand";
  static constexpr std::string_view GrandTierType = "grand";
  static constexpr std::string_view MajorTierType = "major";
  static constexpr std::string_view MinorTierType = "minor";
  static constexpr std::string_view MiniTierType = "mini";
  static constexpr std::string_view MaxiTierType = "maxi";
  static constexpr std::string_view BonusTierType = "bonus";
  // This tier also has a banner of its own, which JackpotWinNotificationViewConfiguration selects
  // ahead of the theme's.
  static constexpr std::string_view SallowgateType = "sallowgate";
  static constexpr std::string_view SuperTierType = "super";
  static constexpr std::string_view MegaTierType = "mega";
  // Not "legendary", which would match no tier.
  static constexpr std::string_view LegendaryTierType = "legend";
};

}  // namespace qs::app::constants
