/*
 * Gathers what the shop screen shows into plain values without logic: balances, the selected tab,
 * one payload per currency and the offers beside them. Nothing here keeps the parts consistent, so
 * whoever fills ShopViewModel has to set them together.
 */
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "base/time.h"
#include "client/features/shop/piggy_bank_panel_config.h"
#include "client/features/shop/shop_item_blueprint.h"
#include "client/features/shop/shop_tab.h"
#include "client/features/store/shop_currency.h"
#include "client/features/wallet/currency_type.h"

namespace qs::shop {

class IQsDripPackage;

struct ShopTabPayload {
  std::vector<ShopItemBlueprint> ShopItemBlueprints;
  bool ShouldShowInfoIcon = false;
  bool ShouldShowZappySection = false;  // only on the orbs tab
};

// Either may be null.
struct ShopViewDripPackageViewModel {
  std::shared_ptr<IQsDripPackage> CurrentDripPackage;                      // the player's own
  std::shared_ptr<const shop::DripPackageBlueprint> DripPackageBlueprint;  // on offer
};

struct ShopViewModel {
  std::map<wallet::CurrencyType, std::int64_t> Balances;
  ShopTab CurrentShopTab = ShopTab::Coins;
  // Look a payload up with find or at: operator[] adds an empty one for a currency that is
  // missing.
  std::map<store::ShopCurrency, ShopTabPayload> ShopTabPayloads;  // one for each currency
  shop::PiggyBankPanelConfig PiggyBankPanelConfig;
  ShopViewDripPackageViewModel DripPackage;
  DateTime SeasonEndTime;
};

}  // namespace qs::shop
