#pragma once

#include "base/object.h"
#include "base/ordered_map.h"
#include "client/core/wiring/model.h"
#include "client/features/payments/store/store.h"

namespace qs::payments {

class Store final : public Object, public IStoreWriter, public IResettable {
 public:
  // The catalogs and sales belong to the player, unlike the currency.
  void Reset() override;

  std::shared_ptr<StoreProduct> GetProductWithStoreAndCatalogId(
      const std::string& storeProductId, const std::optional<std::string>& catalogId) const override;
  std::shared_ptr<StoreProduct> GetProductWithProductAndCatalogId(
      const std::string& productId, const std::optional<std::string>& catalogId) const override;
  std::shared_ptr<StoreProduct> GetProduct(const std::string& productId) const override;
  std::shared_ptr<StoreProduct> GetStoreProduct(const std::string& storeProductId) const override;
  StoreProducts GetStoreProducts(const std::vector<std::string>& storeProductIds) const override;
  StoreProducts GetProductsFromCatalog(const std::string& catalogType) const override;
  std::shared_ptr<api::payments::IPoster> GetPosterFromCatalog(const std::string& catalogType) const override;
  std::shared_ptr<api::payments::ISale> GetSaleForCatalog(const std::string& catalogType) const override;
  const std::vector<std::string>& StoreProductsIds() const override { return _storeProductsIds; }
  const std::string& CurrencyCode() const override { return _currencyCode; }

  void UpdateStore(const std::shared_ptr<api::payments::ICatalogData>& catalogData,
                   const std::optional<std::vector<std::string>>& catalogTypes) override;
  void UpdateLocalizationForProduct(const std::string& storeProductId, const std::string& priceText,
                                    const std::string& currencyCode, const Decimal& price) override;
  void UpdateUpsale(const std::string& productId,
                    const std::vector<std::shared_ptr<api::payments::IUpsaleOffer>>& offers) override;

 private:
  // The products that fulfil the condition. Goes through all catalogs; after each product come its upsale product and
  // its upsale offers.
  template <class Condition>
  StoreProducts Select(Condition isSelected) const;

  void UpdateCatalog(const std::shared_ptr<api::payments::ICatalog>& catalog,
                     const std::shared_ptr<api::payments::ICatalog>& upsaleCatalog);
  void UpdateSales(api::payments::ICatalogData& catalogData);
  void UpdateStoreProductsIds();
  // The platform's store is asked for the prices of the new products only after this update. Until then they keep those
  // of the former ones, so that an open shop can still sell them.
  void KeepPrices(const StoreProducts& former);

  // By catalog type.
  OrderedMap<std::string, StoreProducts> _products;
  OrderedMap<std::string, std::shared_ptr<api::payments::IPoster>> _posters;
  OrderedMap<std::string, std::shared_ptr<api::payments::ISale>> _sales;
  std::vector<std::string> _storeProductsIds;
  std::string _currencyCode = "USD";
};

}  // namespace qs::payments
