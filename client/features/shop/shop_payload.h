#pragma once

#include <optional>
#include <string>

#include "client/features/shop/shop_tab.h"

namespace qs::shop {

// How to open the shop. The view manager opens the shop again from the history with the same object, so the shop writes
// into it what it wants to find then.
struct ShopPayload {
  // After a purchase the player returns to where the shop was opened from.
  bool ShouldRedirectToOriginLocationAfterPurchaseSuccess = false;
  std::optional<ShopTab> ShopTabToOpen;  // the shop chooses if there is none
  std::optional<std::string> Location;   // where it was opened from, for analytics
  bool HasPurchasedDripPackage = false;  // just now
  bool DisplayShopNotification = true;

  void Reset() { *this = {}; }
};

}  // namespace qs::shop
