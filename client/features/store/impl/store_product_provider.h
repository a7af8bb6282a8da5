/*
 * Declares the provider that holds shop products by catalog and hands them out by reference. The
 * lists are empty until the first LoadProducts and again after Reset, so callers must allow for
 * empty ones.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/store/store_product_provider.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::payments {
class IPaymentsService;
}

namespace qs::store {

class StoreProductProvider final : public Model, public IStoreProductProvider {
 public:
  StoreProductProvider();

  void Reset() override;

  void LoadProducts() override;

  std::string GetCatalogTypeForProduct(api::payments::IProduct& product) const override;
  std::string GetCatalogTypeForProductId(const std::string& productId) const override;

  // A reference to the member itself: the next LoadProducts or Reset changes what its holder sees.
  const Products& GeneralCatalogueProducts() const override { return _generalProducts; }
  const Products& SecondaryCatalogueProducts() const override { return _secondaryProducts; }
  const OrderedMap<ShopCurrency, Products>& ShopProducts() const override { return _shopProducts; }
  const std::shared_ptr<payments::StoreProduct>& DripPackageProduct() const override { return _dripPackageProduct; }
  bool IsCatalogueForProductLoaded(ShopCurrency currency) const override;

 private:
  std::shared_ptr<payments::StoreProduct> FindDripPackage();

  payments::IPaymentsService& _paymentsService = Inject<payments::IPaymentsService>();
  app::IFeatureFlagsModel& _featureFlagsModel = Inject<app::IFeatureFlagsModel>();

  Products _generalProducts;
  Products _secondaryProducts;
  // All three keys exist from the start, because the lists are filled and cleared through at.
  OrderedMap<ShopCurrency, Products> _shopProducts{
      {ShopCurrency::Diamonds, {}}, {ShopCurrency::Orbs, {}}, {ShopCurrency::Shards, {}}};
  // Null until a load finds a drip package, and again after Reset.
  std::shared_ptr<payments::StoreProduct> _dripPackageProduct;
};

}  // namespace qs::store
