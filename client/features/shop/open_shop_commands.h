#pragma once

#include "client/features/shop/shop_tab.h"

namespace qs::shop {

class IOpenShopCommands {
 public:
  virtual ~IOpenShopCommands() = default;
  // Opens the shop on its first tab.
  virtual void OpenDefault() = 0;
  virtual void OpenInTab(ShopTab tab) = 0;
  // Returns to the current popup when the shop closes.
  virtual void OpenInTabWithHistory(ShopTab tab, bool closePopups) = 0;
};

}  // namespace qs::shop
