#pragma once

#include <string>

#include "client/features/shop/shop_tab.h"

namespace qs::shop {

// All ways into the shop. While a purchase is unfinished, the first five open nothing, and have the player asked again
// to finish it.
class IOpenShopCommands {
 public:
  virtual ~IOpenShopCommands() = default;

  virtual void OpenDefault() = 0;  // on the tab that the shop chooses
  virtual void OpenInTab(ShopTab tab) = 0;
  // Returns to the current popup when the shop closes.
  virtual void OpenInTabWithHistory(ShopTab tab, bool closePopups) = 0;
  virtual void OpenWithLocation(const std::string& location) = 0;
  virtual void OpenAfterDripPackagePurchase() = 0;

  // Both open the shards tab. The first returns to the current popup, the second to the screen of shards.
  virtual void OpenFromCharms(bool closePopups) = 0;
  virtual void OpenFromCharmsSummary() = 0;
};

}  // namespace qs::shop
