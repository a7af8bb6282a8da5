#pragma once

#include <string>

#include "base/event.h"

namespace qs::shop {

enum class ShopPerkState {
  Hidden,
  Active,
  ReachTier,   // used up, but a higher tier brings one again
  NextSeason,  // used up for this season
};

// A bonus on coin purchases that the player's reward tier has brought, for a limited number of purchases.
struct ShopPerk {
  bool Exists = false;  // whether the player has the item of a perk
  ShopPerkState State = ShopPerkState::Hidden;
  int CurrentTierIndex = 0;
  std::string CurrentTierName;
  bool HasNextPerkTier = false;
  std::string NextPerkTierName;
  int CurrentUses = 0;  // purchases left
  int MaxUses = 0;
  int PerkValue = 0;  // percent
};

class IShopPerksModel {
 public:
  virtual ~IShopPerksModel() = default;

  Event<> ShopPerkUpdated;

  // The object stays the same.
  virtual const ShopPerk& ShopPerk() const = 0;
  // Whether the player has yet to see that there is a new perk.
  virtual bool ShouldShowShopPerkTransition() const = 0;
  virtual void SetShopPerkTransitionSeen() = 0;
};

}  // namespace qs::shop
