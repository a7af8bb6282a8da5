/*
 * Turns button presses into TabClicked and switches game objects on and off; a press alone shows
 * nothing until the listener answers with ShowTab or ShowDripPackage.
 */
#include "client/features/shop/ui/shop_tab_view.h"

#include "engine/scene/game_object.h"

namespace qs::shop {

void ShopTabView::OnCreated() {
  for (const auto& each : ShopButtons) each->Clicked += {this, [this] { TabClicked(ShopTab::Coins); }};
  for (const auto& each : DripPackageButtons) each->Clicked += {this, [this] { TabClicked(ShopTab::DripPackage); }};
}

// Every panel is set by comparison, so a currency without an entry in ShopPanels leaves them all
// off.
void ShopTabView::ShowTab(store::ShopCurrency currency) {
  ShowRoot(false);
  for (const auto& each : ShopPanels) each->Panel->SetActive(each->Currency == currency);
}

void ShopTabView::ShowRoot(bool isDripPackage) {
  ShopRoot->SetActive(!isDripPackage);
  DripPackageRoot->SetActive(isDripPackage);
}

// ShopRoot is left as it was, so the caller must open another tab if the package was showing.
void ShopTabView::HideDripPackageTab() {
  DripPackageRoot->SetActive(false);
  DripPackageTabButton->SetActive(false);
}

void ShopTabView::UpdateDripPackageButtons(bool isOwned, bool isRewardReady) {
  DripPackageTabButton->SetActive(true);  // a package can arrive while the shop is open
  for (const auto& each : DripPackageButtonsState) {
    each->Active->SetActive(isOwned);
    each->Inactive->SetActive(!isOwned);
    each->RewardIsReady->SetActive(isOwned && isRewardReady);
  }
}

}  // namespace qs::shop
