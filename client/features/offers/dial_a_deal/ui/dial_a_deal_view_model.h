#pragma once

#include <memory>
#include <vector>

namespace qs::payments {
class StoreProduct;
}

namespace qs::offers {

struct DialADealProduct {
  static constexpr int kTiers = 6;

  std::shared_ptr<payments::StoreProduct> Product;
  int RelativeTier = 0;  // which of the six looks it has, by its price among the others
};

struct DialADealViewModel {
  // Takes the products in the catalog's order.
  static DialADealViewModel Of(const std::vector<std::shared_ptr<payments::StoreProduct>>& products);

  std::vector<DialADealProduct> Products;  // the cheapest first
  int DefaultProductIndex = 0;
  bool HasRewardPacks = false;
  bool HasExpiry = false;
  bool PurchasesDisabled = false;
};

}  // namespace qs::offers
