#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "base/ordered_map.h"
#include "client/features/store/shop_currency.h"

namespace qs::payments {
class StoreProduct;
}

namespace qs::store {

// The loaded products as the shop groups them. The lists are refilled in place, so a reference to one stays current.
class IStoreProductProvider {
 public:
  using Products = std::vector<std::shared_ptr<payments::StoreProduct>>;

  virtual ~IStoreProductProvider() = default;

  virtual void LoadProducts() = 0;

  // Returns "unknown" for a product that is neither a coin, an orb nor a gem product.
  virtual std::string GetCatalogTypeForProduct(api::payments::IProduct& product) const = 0;
  virtual std::string GetCatalogTypeForProductId(const std::string& productId) const = 0;

  virtual const Products& GeneralCatalogueProducts() const = 0;    // coins
  virtual const Products& SecondaryCatalogueProducts() const = 0;  // gems
  // Diamonds, orbs and shards. Each list is empty while its feature is off.
  virtual const OrderedMap<ShopCurrency, Products>& ShopProducts() const = 0;
  virtual const std::shared_ptr<payments::StoreProduct>& DripPackageProduct() const = 0;  // may be null
  // Only for the currencies of ShopProducts.
  virtual bool IsCatalogueForProductLoaded(ShopCurrency currency) const = 0;
};

}  // namespace qs::store
