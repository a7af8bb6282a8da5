/*
 * Sets which piggy bank the posters of the coins and gems tabs sell, and holds what the shards and
 * orbs tabs do beyond their base classes.
 */
#include "client/features/shop/items/catalog_tabs.h"

#include "api/piggy_banks/records.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::shop {
namespace {

using api::piggy_banks::ContributionType;

template <class Tab>
bool SellsPiggyBank(ContributionType type) {
  return FinishSkeleton<Tab>([type](Tab& tab) {
    for (auto* each : tab.PiggyBank->Properties->Posters()) each->ContributionType = type;
  });
}
// Nothing reads this variable: it exists so that its initialiser makes the two calls. The second
// is made only if the first returns true.
[[maybe_unused]] const bool kHaveTabsPiggyBanks =
    SellsPiggyBank<CoinsShopTab>(ContributionType::Coins) && SellsPiggyBank<GemsShopTab>(ContributionType::Gems);

}  // namespace

void ShardsShopTab::OnInformationButtonClick(const ShopItemView&) {
  // The popup is optional, and without it the click does nothing.
  if (!CatalogInfoPopup) return;
  CatalogInfoPopup->Owner().SetActive(true);
  CatalogInfoPopup->Open();
}

void OrbsShopTab::Configure(bool isPortrait, bool showZappySection) {
  UseTemplatesFor(isPortrait);
  ZappySection->SetActive(showZappySection);
}

}  // namespace qs::shop
