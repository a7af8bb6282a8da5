#pragma once

#include <vector>

#include "client/features/piggybank/shop/piggy_bank_shop_popup_stamps_view.h"
#include "client/features/piggybank/shop/ui/piggy_bank_shop_items.h"
#include "client/gui/views/closable_view.h"

namespace qs::piggybank {

// The shop of the piggy banks: an item for each bank, one for all of them, and the card of stamps.
class PiggyBankShopPopupView final : public views::BaseClosableView {
 public:
  Event<> PiggyBankInfoButtonPressed;
  Event<> StampsRewardInfoButtonPressed;
  Event<PiggyBankType> PurchasePiggyBankItem;

  TemplateRef<CoinPiggyBankShopPopupItemView> CoinsItemTemplate{"_coinsItemTemplate"};
  TemplateRef<StellarPointsPiggyBankShopPopupItemView> GemsItemTemplate{"_stellarPointsItemTemplate"};
  TemplateRef<ZarnelPiggyBankShopPopupItemView> ZarnelItemTemplate{"_zarnelItemTemplate"};
  TemplateRef<BundlePiggyBankShopPopupItemView> BundleItemTemplate{"_bundleItemTemplate"};
  Ref<GameObject> ItemContainer{"_itemContainer"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<GameObject> MainPanel{"_mainPanel"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<PiggyBankShopPopupStampsView> StampsPanel{"_stampsPanel"};

  void Initialize() override;

  void SetLoadingStatus(bool isLoading);
  // The items show themselves in the next frame, when the main panel is visible.
  void SetView(const PiggyBankShopContent& content);
  // Null hides the panel.
  void SetStampsPanel(const IPiggyBankStampsReader* stamps, bool animatesCompletion);
  void SetCurrentTime(DateTime now);

 private:
  template <class Item>
  void AddItem(const TemplateRef<Item>& itemTemplate, const PiggyBankShopContent& content);
  Routine InitialiseItems();

  std::vector<Handle<PiggyBankBaseShopPopupItemView>> _items;
};

}  // namespace qs::piggybank
