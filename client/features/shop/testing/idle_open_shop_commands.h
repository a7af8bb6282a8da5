#pragma once

#include "client/features/shop/open_shop_commands.h"

namespace qs::shop {

// Opens nothing. A test overrides what it watches.
class IdleOpenShopCommands : public IOpenShopCommands {
 public:
  void OpenDefault() override {}
  void OpenInTab(ShopTab) override {}
  void OpenInTabWithHistory(ShopTab, bool) override {}
  void OpenWithLocation(const std::string&) override {}
  void OpenAfterDripPackagePurchase() override {}
  void OpenFromCharms(bool) override {}
  void OpenFromCharmsSummary() override {}
};

}  // namespace qs::shop
