/*
 * Decides which of a tab's banners are visible and in which form. The setters hand new data to
 * their own banner first and call UpdateBanners last, since that asks every banner for its
 * availability. Configure has to come before them, because the banner limit is 0 until then and no
 * banner would be shown.
 */
#include "client/features/shop/items/shop_panel_with_piggy_bank_view.h"

#include <algorithm>

#include "engine/scene/game_object.h"

namespace qs::shop {
namespace {

constexpr int kMaxLandscapeBannersAmount = 2;
constexpr int kMaxPortraitBannersAmount = 1;
constexpr int kActiveBannersForBigBanner = 1;

// Listens once, however often it is called.
template <class... Args>
void Listen(Event<Args...>& event, const Callback<Args...>& listener) {
  // Configure can run repeatedly, and without the removal each run would add one more call per
  // click.
  event -= listener;
  event += listener;
}

}  // namespace

void ShopPanelWithPiggyBankView::Configure(bool isPortrait, bool isPiggyBankAvailable) {
  UseTemplatesFor(isPortrait);
  _maxBanners = isPortrait ? kMaxPortraitBannersAmount : kMaxLandscapeBannersAmount;
  Listen(PiggyBank->OddsInfoButtonClicked, {this, &ShopPanelWithPiggyBankView::OnPiggyBankInformation});
  Listen(PiggyBank->PurchasePiggyBank, {this, &ShopPanelWithPiggyBankView::OnPurchasePiggyBank});
  PiggyBank->SetIsAvailable(isPiggyBankAvailable);
  BannersPanel->SetActive(isPiggyBankAvailable);
  PiggyBank->Hide();
}

void ShopPanelWithPiggyBankView::SetupPiggyBankPanel(const PiggyBankPanelConfig& config, bool showInformationIcon) {
  PiggyBank->Setup(config, showInformationIcon);
  UpdateBanners();
}

void ShopPanelWithPiggyBankView::SetShopPerkData(const ShopPerk& perk) {
  PerkBanner->UpdateBanner(perk);
  ShopPanelView::SetShopPerkData(perk);
  UpdateBanners();
}

void ShopPanelWithPiggyBankView::SetSaleData(std::shared_ptr<IShopTabSaleData> sale) {
  // Copied here because the base class still needs the pointer below. It must not be null, since
  // SetupPosters reads from it.
  SalePoster->SetupPosters(sale);
  ShopPanelView::SetSaleData(std::move(sale));
  UpdateBanners();
}

void ShopPanelWithPiggyBankView::RemoveSaleData() {
  SalePoster->RemoveSale();
  ShopPanelView::RemoveSaleData();
  UpdateBanners();
}

void ShopPanelWithPiggyBankView::UpdateBanners() {
  const auto banners = Banners();
  const auto available =
      std::count_if(banners.begin(), banners.end(), [](const IShopBanner* each) { return each->IsAvailable(); });
  int shown = 0;
  for (IShopBanner* each : banners) {
    each->Hide();
    // Counts the available banners, not the visible ones: in portrait with two available, one is
    // shown, but not in its big form.
    each->SetCurrentBannerState(available == kActiveBannersForBigBanner);
    // An unavailable banner does not use up a place. With a limit of 2 and all three available,
    // the perk and the sale are shown and the piggy bank stays hidden.
    if (each->IsAvailable() && shown++ < _maxBanners) each->Show();
  }
  BannersPanel->SetActive(available > 0);
  RebuildLayout();
}

}  // namespace qs::shop
