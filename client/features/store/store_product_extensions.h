#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "api/shared/forward.h"

namespace qs::payments {
class StoreProduct;
class UpsaleOffer;
}  // namespace qs::payments

namespace qs::store {

// The texts of everything that is sold.
struct StoreProductExtensions {
  static std::string GetLocalizedPrice(const payments::StoreProduct& product);
  // Says that the shop is not available if payments are disabled.
  static std::string GetLocalizedPrice(const payments::StoreProduct& product, bool isPaymentDisabled);
  // Returns "-" if no price is known.
  static std::string GetLocalizedPrice(const payments::UpsaleOffer& offer);
  // Without a product of the platform's store, the price is the catalog's, in dollars.
  static std::string GetLocalizedPrice(const payments::StoreProduct* storeProduct, api::payments::IProduct& product);
  // The bonus on the coins, in words. The product may be null.
  static std::string GetGoodValuePercentage(const payments::StoreProduct* product);

  // Returns 0 if there is no such product.
  static int GetProductIndex(const std::vector<std::shared_ptr<api::payments::IProduct>>& products,
                             const std::string& productId);
  // The type of reward that describes the product best.
  static api::shared::RewardType GetProductRewardType(api::payments::IProduct& product,
                                                      api::shared::RewardType defaultType);
  static bool HasRewardPacks(const std::vector<std::shared_ptr<payments::StoreProduct>>& products);
};

}  // namespace qs::store
