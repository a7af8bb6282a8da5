/*
 * Keeps the shop's products sorted by catalog, as last read from the payments service's store
 * reader. LoadProducts replaces the lists, and lookups by id or currency then read these lists,
 * not the reader. A currency group whose feature flag is off at loading stays empty even if the
 * store has products for it.
 */
#include "client/features/store/impl/store_product_provider.h"

#include <algorithm>

#include "api/payments/records.h"
#include "base/log/log.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store.h"
#include "engine/device/device.h"

namespace qs::store {
namespace {

using payments::CatalogType;

struct ShopGroup {
  ShopCurrency Currency;
  const char* CatalogType;
  std::string_view FeatureFlag;
};
// Each currency here must also have an entry in _shopProducts, since the loops look it up with at,
// which expects the key to exist.
constexpr ShopGroup kShopGroups[] = {
    {ShopCurrency::Diamonds, CatalogType::Diamonds, app::FeatureFlags::ShowDiamonds},
    {ShopCurrency::Orbs, CatalogType::Orbs, app::FeatureFlags::ShowOrbsInShop},
    {ShopCurrency::Shards, CatalogType::Shards, "feature_charms"},
};

bool Contains(const IStoreProductProvider::Products& products, const std::string& productId) {
  return std::ranges::any_of(products, [&](const auto& each) { return each->ProductId() == productId; });
}

}  // namespace

StoreProductProvider::StoreProductProvider() {
  // The editor has no store, so no load ever completes there.
  if (Inject<IDevice>().Facts.IsEditor) {
    _paymentsService.StoreReader().ShopUpdated += {this, &StoreProductProvider::LoadProducts};
  }
}

void StoreProductProvider::Reset() {
  _generalProducts.clear();
  _secondaryProducts.clear();
  // Empties the lists but keeps their keys, which LoadProducts and the lookup of orbs rely on.
  for (const ShopGroup& each : kShopGroups) _shopProducts.at(each.Currency).clear();
  _dripPackageProduct = nullptr;
}

void StoreProductProvider::LoadProducts() {
  payments::IStoreReader& store = _paymentsService.StoreReader();
  _generalProducts = store.GetProductsFromCatalog(CatalogType::General);
  _secondaryProducts = store.GetProductsFromCatalog(CatalogType::Secondary);
  for (const ShopGroup& each : kShopGroups) {
    const bool isEnabled = _featureFlagsModel.IsFeatureEnabled(each.FeatureFlag);
    // A disabled group gets an empty list, so products from an earlier load go away once its flag
    // is off.
    _shopProducts.at(each.Currency) = isEnabled ? store.GetProductsFromCatalog(each.CatalogType) : Products();
  }
  _dripPackageProduct = FindDripPackage();
}

std::shared_ptr<payments::StoreProduct> StoreProductProvider::FindDripPackage() {
  // A failure is logged and gives null, so that a missing catalog does not break off LoadProducts.
  // Of several products the first is taken.
  try {
    const Products products = _paymentsService.StoreReader().GetProductsFromCatalog(CatalogType::DripPackage);
    return products.empty() ? nullptr : products.front();
  } catch (...) {
    Log::Warn(this, "Error occured during a trivial operation. We hope it's just a catalogue not configured");
    return nullptr;
  }
}

std::string StoreProductProvider::GetCatalogTypeForProduct(api::payments::IProduct& product) const {
  return GetCatalogTypeForProductId(product.ProductId);
}

std::string StoreProductProvider::GetCatalogTypeForProductId(const std::string& productId) const {
  // The first match decides: an id found in both the general and the secondary products gives
  // General.
  if (Contains(_generalProducts, productId)) return CatalogType::General;
  if (Contains(_shopProducts.at(ShopCurrency::Orbs), productId)) return CatalogType::Orbs;
  if (Contains(_secondaryProducts, productId)) return CatalogType::Secondary;
  return CatalogType::Unknown;
}

bool StoreProductProvider::IsCatalogueForProductLoaded(ShopCurrency currency) const {
  // Uses find, so a currency with no entry gives false, as one with an empty list does.
  const auto products = _shopProducts.find(currency);
  return products != _shopProducts.end() && !products->second.empty();
}

}  // namespace qs::store
