#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/time.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_view.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/shop/catalog_product_information_data.h"

namespace qs::shop {

// What the popup shows of one product.
struct CatalogProductData {
  CatalogProduct Product;
  std::int64_t TotalRewardAmount = 0;
  api::shared::RewardType RewardType = {};          // of the amount
  rewards::RewardPackDropRatesList RewardPackData;  // null for an orb whose odds are not known
  std::optional<DateTime> ProductResetTime;
  bool ItResets = false;
  int IndexInCatalog = 0;

  // Sets the type and the amount to what describes the product best.
  void CountRewards(const rewards::RewardSeq& rewards, api::shared::RewardType defaultType);
};

// Shows a product with its amount, the odds of its orbs, and a button that buys it.
class CatalogProductRewardInfoView final : public rewards::RewardPackDropRatesItemView {
 public:
  // A purchase that begins later than this could end after the product's reset.
  static constexpr double InteractableUntilMinutesRemaining = 2;

  Event<const std::string&, int> PurchaseProduct;  // the product's id and its index in the catalog

  struct Amount {
    Ref<GameObject> Panel{"_panel"};
    Ref<Text> Label{"_text"};
  };
  Record<Amount> Coins{"_coins"};
  Record<Amount> Gems{"_gems"};
  Record<Amount> Diamonds{"_diamonds"};
  Record<Amount> Wildcards{"_wildcards"};
  Ref<Button> BuyButton{"_buyButton"};
  Ref<Text> PriceText{"_priceText"};

  // Call it once.
  void SetupView(const CatalogProductData& data);
  void UpdateTime(DateTime now);

 private:
  void OnBuyClicked() { PurchaseProduct(_productId, _index); }

  std::string _productId;
  int _index = 0;
  std::optional<DateTime> _resetTime;  // absent if the product never resets
};

// Compares the products of a catalog.
class CatalogProductInformationView : public rewards::RewardPackDropRatesView {
 public:
  Event<const std::string&, int> PurchaseProduct;  // the product's id and its index in the catalog

  void SetupView(const std::vector<CatalogProductData>& products, const std::optional<std::string>& selectedProductId);
  void UpdateTime(DateTime now);

 private:
  void OnPurchase(const std::string& productId, int index) { PurchaseProduct(productId, index); }

  std::vector<Handle<CatalogProductRewardInfoView>> _items;
};

}  // namespace qs::shop
