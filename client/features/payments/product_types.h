/*
 * Gives names to the texts by which catalogs and products are told apart. They are plain strings
 * and not an enum, so a text that is missing here can still be carried and compared. A constant
 * may be renamed freely, but a changed text no longer matches what the backend sends. Compare them
 * with a std::string, because == between two const char* compares addresses and not letters.
 */
#pragma once

// The names that the backend gives to catalogs and products. It may also send others.
namespace qs::payments {

// What a catalog is for.
struct CatalogType {
  // An ordinary text like the others. Nothing here turns an unlisted name into it, so code has to
  // handle both this value and names it does not know.
  static constexpr const char* Unknown = "unknown";
  static constexpr const char* Crm = "crm";
  static constexpr const char* Displayad = "displayad";
  static constexpr const char* Collectables = "collectables";
  static constexpr const char* External = "external";
  static constexpr const char* General = "general";
  static constexpr const char* PiggyBank = "piggy_bank";
  // Begins with the whole text of PiggyBank, as MergeShop does with Merge, so a prefix test would
  // confuse the two.
  static constexpr const char* PiggyBankBundle = "piggy_bank_bundle";
  static constexpr const char* Promo = "promo";
  static constexpr const char* Test = "test";
  static constexpr const char* Upsale = "upsale";
  static constexpr const char* Vip = "vip";
  static constexpr const char* Subscription = "subscription";
  static constexpr const char* DripPackage = "drip_package";
  static constexpr const char* Liveops = "liveops";
  static constexpr const char* BattlePass = "battle_pass";
  static constexpr const char* Secondary = "secondary";
  static constexpr const char* SpecialWheel = "special_wheel";
  static constexpr const char* HighRoller = "high_roller";
  static constexpr const char* Diamonds = "diamonds";
  static constexpr const char* Shards = "shards";
  static constexpr const char* RollingOffer = "rolling_offer";
  static constexpr const char* Orbs = "orbs";
  static constexpr const char* PremiumWheel = "premium_wheel";
  static constexpr const char* Merge = "merge";
  static constexpr const char* MergeShop = "merge_shop";
  static constexpr const char* EndlessOffer = "endless_offer";
  static constexpr const char* ConditionalSale = "conditional_sale";
  static constexpr const char* MissionPack = "mission_pack";
  // This text is also the end of "non_incremental_dial_a_deal". A substring search for it finds
  // both types, so compare the whole text.
  static constexpr const char* IncrementalDialADeal = "incremental_dial_a_deal";
  static constexpr const char* NonIncrementalDialADeal = "non_incremental_dial_a_deal";
  static constexpr const char* RewardChase = "reward_chase";
  static constexpr const char* JackpotTower = "jackpot_tower";
};

// What a product is.
struct ProductType {
  // Six texts occur in both structs: "unknown", "drip_package", "subscription", "piggy_bank",
  // "displayad" and "premium_wheel". The text alone therefore does not tell whether a catalog or a
  // product is meant.
  static constexpr const char* Unknown = "unknown";
  static constexpr const char* AllocatedItem = "allocated_item";
  static constexpr const char* Bundle = "bundle";
  static constexpr const char* Coins = "coins";
  static constexpr const char* Token = "token";
  static constexpr const char* UpsaleWheel = "upsale_wheel";
  static constexpr const char* UpsaleOffer = "upsale_offer";
  static constexpr const char* DripPackage = "drip_package";
  static constexpr const char* Subscription = "subscription";
  static constexpr const char* PiggyBank = "piggy_bank";
  static constexpr const char* PiggyBankGems = "piggy_bank_gems";
  static constexpr const char* PiggyBankZarnel = "piggy_bank_zarnel";
  static constexpr const char* Displayad = "displayad";
  static constexpr const char* LiveopsCollectible = "liveops_collectible";
  static constexpr const char* Gems = "gems";
  static constexpr const char* PremiumWheel = "premium_wheel";
  static constexpr const char* Currency = "currency";
};

}  // namespace qs::payments
