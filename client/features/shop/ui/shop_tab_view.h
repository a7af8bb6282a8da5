#pragma once

#include "base/event.h"
#include "client/features/shop/shop_tab.h"
#include "client/features/store/shop_currency.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::shop {

struct ShopCurrencyPanelView {
  Setting<store::ShopCurrency> Currency{"Currency"};
  Ref<GameObject> Panel{"Panel"};
};

// The looks of a button that leads to the drip package.
struct DripPackageButton {
  Ref<GameObject> Active{"Active"};  // the player owns a package
  Ref<GameObject> Inactive{"Inactive"};
  Ref<GameObject> RewardIsReady{"RewardIsReady"};
};

// Switches between the lists of products and the drip package.
class ShopTabView final : public Component {
 public:
  Event<ShopTab> TabClicked;

  RecordList<ShopCurrencyPanelView> ShopPanels{"_shopPanels"};
  Ref<GameObject> ShopRoot{"_shopTab"};
  Ref<GameObject> DripPackageRoot{"_dripPackageTab"};
  RefList<Button> ShopButtons{"_shopButtons"};
  RefList<Button> DripPackageButtons{"_dripPackageButtons"};
  RecordList<DripPackageButton> DripPackageButtonsState{"_dripPackageButtonsState"};
  Ref<GameObject> DripPackageTabButton{"_dripPackageTabButton"};

  void ShowTab(store::ShopCurrency currency);
  void ShowDripPackage() { ShowRoot(true); }
  void HideDripPackageTab();
  void UpdateDripPackageButtons(bool isOwned, bool isRewardReady);

 private:
  void OnCreated() override;
  void ShowRoot(bool isDripPackage);
};

}  // namespace qs::shop
