/*
 * Extends the shop panel with banners and passes the piggy bank's clicks on through events of its
 * own. The overridden setters feed both the matching banner and the base class, so banners and
 * item badges follow the same data.
 */
#pragma once

#include <array>

#include "api/piggy_banks/forward.h"
#include "base/time.h"
#include "client/features/shop/items/piggy_bank_banner.h"
#include "client/features/shop/items/shop_panel_view.h"
#include "client/features/shop/items/shop_perk_banner.h"
#include "client/features/shop/items/shop_sale_poster.h"

namespace qs::shop {

// A tab with banners above its products: for the player's perk, a sale and a piggy bank.
class ShopPanelWithPiggyBankView : public ShopPanelView {
 public:
  Event<> PiggyBankInformationButtonClicked;
  Event<api::piggy_banks::ContributionType> PurchasePiggyBank;

  Ref<PiggyBankBanner> PiggyBank{"_piggyBankBanner"};
  Ref<ShopSalePoster> SalePoster{"_salePoster"};
  Ref<ShopPerkBanner> PerkBanner{"_shopPerkBanner"};
  Ref<GameObject> BannersPanel{"_bannersPanel"};

  // A repeated call changes the limit at once, but the perk and sale banners follow it only when
  // the next setter updates them.
  void Configure(bool isPortrait, bool isPiggyBankAvailable);

  void SetupPiggyBankPanel(const PiggyBankPanelConfig& config, bool showInformationIcon);
  // Leaves the other banners as they are, and the next banner update can show the piggy bank
  // again.
  void HidePiggyBankPanel() { PiggyBank->Hide(); }
  void UpdateCurrentTime(const PiggyBankPanelConfig& config, DateTime now) { PiggyBank->UpdateTime(config, now); }

  void SetShopPerkData(const ShopPerk& perk) override;
  void SetSaleData(std::shared_ptr<IShopTabSaleData> sale) override;
  void RemoveSaleData() override;

 private:
  // In the order in which they are shown.
  std::array<IShopBanner*, 3> Banners() const { return {&*PerkBanner, &*SalePoster, &*PiggyBank}; }
  void UpdateBanners();
  void OnPiggyBankInformation() { PiggyBankInformationButtonClicked(); }
  void OnPurchasePiggyBank(api::piggy_banks::ContributionType type) { PurchasePiggyBank(type); }

  int _maxBanners = 0;
};

}  // namespace qs::shop
