#pragma once

#include <array>
#include <vector>

#include "base/event.h"
#include "client/features/store/shop_currency.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::shop {

// A badge shows that the currency is on sale, or that a perk raises its amounts. The sale comes first, and the selected
// button shows neither.
class ShopViewCurrencyButton final : public Component {
 public:
  Event<> CurrencySelected;

  Ref<Button> CurrencyButton{"_currencyButton"};
  Ref<GameObject> SaleBadge{"_saleBadge"};
  Ref<GameObject> ShopPerkBadge{"_shopPerkBadge"};
  Ref<GameObject> SelectedCurrencyBackground{"_selectedCurrencyBackground"};

  void ShowSaleBadge(bool show);
  void ShowShopPerkBadge(bool show);
  void SetSelected(bool isSelected);

 private:
  void OnCreated() override;
  void ShowState();

  bool _showSaleBadge = false;
  bool _showShopPerkBadge = false;
  bool _isSelected = false;
};

// The row of buttons that switches between the lists of products.
class ShopCurrencyListView final : public Component {
 public:
  Event<store::ShopCurrency> CurrencySelected;

  Ref<ShopViewCurrencyButton> CoinsButton{"_coinsButton"};
  Ref<ShopViewCurrencyButton> GemsButton{"_gemsButton"};
  Ref<ShopViewCurrencyButton> DiamondButton{"_diamondButton"};
  Ref<ShopViewCurrencyButton> OrbsButton{"_orbsButton"};
  Ref<ShopViewCurrencyButton> ShardsButton{"_shardsButton", Presence::Optional};

  // Offers only these currencies.
  void Initialize(const std::vector<store::ShopCurrency>& availableCurrencies);
  // The button may be hidden.
  void SelectCurrency(store::ShopCurrency currency);
  void SetSaleOnCurrencyListView(store::ShopCurrency currency, bool isOnSale);
  void SetShopPerkOnCurrencyListView(store::ShopCurrency currency, bool hasPerk);

 private:
  void OnCreated() override;
  // Null if the template lacks the button.
  ShopViewCurrencyButton* ButtonOf(store::ShopCurrency currency) const;
};

}  // namespace qs::shop
