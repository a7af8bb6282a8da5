#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/event.h"
#include "client/features/payments/store/store_product.h"

namespace qs::payments {

using StoreProducts = std::vector<std::shared_ptr<StoreProduct>>;

// What can be bought on this device. A missing product, poster or sale is null.
class IStoreReader {
 public:
  virtual ~IStoreReader() = default;

  Event<> ShopUpdated;
  Event<> CurrencyCodeUpdated;

  // Without a catalog id, any catalog will do.
  virtual std::shared_ptr<StoreProduct> GetProductWithStoreAndCatalogId(
      const std::string& storeProductId, const std::optional<std::string>& catalogId) const = 0;
  virtual std::shared_ptr<StoreProduct> GetProductWithProductAndCatalogId(
      const std::string& productId, const std::optional<std::string>& catalogId) const = 0;
  virtual std::shared_ptr<StoreProduct> GetProduct(const std::string& productId) const = 0;
  virtual std::shared_ptr<StoreProduct> GetStoreProduct(const std::string& storeProductId) const = 0;
  virtual StoreProducts GetStoreProducts(const std::vector<std::string>& storeProductIds) const = 0;
  virtual StoreProducts GetProductsFromCatalog(const std::string& catalogType) const = 0;
  virtual std::shared_ptr<api::payments::IPoster> GetPosterFromCatalog(const std::string& catalogType) const = 0;
  virtual std::shared_ptr<api::payments::ISale> GetSaleForCatalog(const std::string& catalogType) const = 0;
  // The products to ask the platform's store about.
  virtual const std::vector<std::string>& StoreProductsIds() const = 0;
  virtual const std::string& CurrencyCode() const = 0;
};

class IStoreWriter : public IStoreReader {
 public:
  // Replaces the catalogs of the response. Of the requested types, those that it lacks are removed. Each argument may
  // be absent.
  virtual void UpdateStore(const std::shared_ptr<api::payments::ICatalogData>& catalogData,
                           const std::optional<std::vector<std::string>>& catalogTypes) = 0;
  virtual void UpdateLocalizationForProduct(const std::string& storeProductId, const std::string& priceText,
                                            const std::string& currencyCode, const Decimal& price) = 0;
  virtual void UpdateUpsale(const std::string& productId,
                            const std::vector<std::shared_ptr<api::payments::IUpsaleOffer>>& offers) = 0;
};

}  // namespace qs::payments
