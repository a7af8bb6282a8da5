/*
 * Turns the catalog's products into the dial's model: sorted by price, each with a tier, and with
 * a product to start on. HasExpiry and PurchasesDisabled stay false here and are left to the
 * caller.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_view_model.h"

#include <algorithm>

#include "api/payments/records.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/store_product_extensions.h"
#include "client/gui/widgets/asset_mapping_by_rank_generator.h"

namespace qs::offers {
namespace {

// A product without a price counts as 0, both in the tiers and in the order.
float PriceOf(const std::shared_ptr<payments::StoreProduct>& product) {
  const auto& price = product->Server().Price;
  return price ? price->Amount : 0;
}

}  // namespace

DialADealViewModel DialADealViewModel::Of(const std::vector<std::shared_ptr<payments::StoreProduct>>& products) {
  std::vector<widgets::AssetMappingRankEntry<float>> prices;
  for (const auto& each : products) prices.push_back({each->Server().Id, PriceOf(each)});
  const auto tiers =
      widgets::AssetMappingByRankGenerator::GenerateAssetMappingByRank(std::move(prices), DialADealProduct::kTiers);

  auto sorted = products;
  // The sort is stable, so products of equal price keep the catalog's order.
  std::ranges::stable_sort(sorted, {}, PriceOf);
  const auto best = std::ranges::find_if(sorted, [](const auto& each) { return each->Server().BestValue; });

  DialADealViewModel model;
  for (const auto& each : sorted) model.Products.push_back({each, tiers.at(each->Server().Id)});
  // The cheapest product marked as best value wins. Without one it is the middle: index 2 of
  // either 4 or 5 products, and 0 for none.
  model.DefaultProductIndex = static_cast<int>(best == sorted.end() ? sorted.size() / 2 : best - sorted.begin());
  model.HasRewardPacks = store::StoreProductExtensions::HasRewardPacks(products);
  return model;
}

}  // namespace qs::offers
