/*
 * Keeps the shop's catalogs, posters and sales by catalog type and answers lookups from them. An
 * update notes the priced products, drops the requested types, stores the new catalogs, rebuilds
 * the id list, carries old prices over, assigns the sales and at last raises ShopUpdated. Lookups
 * by id, the id list and the price steps go through Select, so they cover upsale products and
 * offers too. Prices and upsale offers arrive through separate calls, which change the stored
 * products in place.
 */
#include "client/features/payments/store/impl/store.h"

#include <algorithm>
#include <unordered_set>
#include <utility>

#include "api/payments/records.h"
#include "base/exception.h"
#include "base/log/log.h"

namespace qs::payments {
namespace {

// Where several products match, the one that Select visits first wins.
std::shared_ptr<StoreProduct> FirstOf(const StoreProducts& products) {
  return products.empty() ? nullptr : products.front();
}

template <class T>
std::shared_ptr<T> Find(const OrderedMap<std::string, std::shared_ptr<T>>& map, const std::string& catalogType) {
  const auto found = map.find(catalogType);
  return found == map.end() ? nullptr : found->second;
}

}  // namespace

// Goes one level deep: the upsale product and offers of an upsale product are not followed. The
// condition runs once per visited entry, in visiting order, so it may carry state, as the one in
// UpdateStoreProductsIds does.
template <class Condition>
StoreProducts Store::Select(Condition isSelected) const {
  StoreProducts selected;
  const auto consider = [&](const std::shared_ptr<StoreProduct>& product) {
    if (isSelected(*product)) selected.push_back(product);
  };
  for (const auto& [type, products] : _products) {
    for (const auto& product : products) {
      consider(product);
      if (product->UpsaleProduct()) consider(product->UpsaleProduct());
      for (const auto& offer : product->UpsaleOffers) consider(offer);
    }
  }
  return selected;
}

std::shared_ptr<StoreProduct> Store::GetProductWithStoreAndCatalogId(
    const std::string& storeProductId, const std::optional<std::string>& catalogId) const {
  return FirstOf(Select([&](const StoreProduct& product) {
    return product.StoreProductId() == storeProductId && (!catalogId || product.CatalogId() == catalogId);
  }));
}

std::shared_ptr<StoreProduct> Store::GetProductWithProductAndCatalogId(
    const std::string& productId, const std::optional<std::string>& catalogId) const {
  return FirstOf(Select([&](const StoreProduct& product) {
    return product.ProductId() == productId && (!catalogId || product.CatalogId() == catalogId);
  }));
}

std::shared_ptr<StoreProduct> Store::GetProduct(const std::string& productId) const {
  return GetProductWithProductAndCatalogId(productId, std::nullopt);
}

std::shared_ptr<StoreProduct> Store::GetStoreProduct(const std::string& storeProductId) const {
  return GetProductWithStoreAndCatalogId(storeProductId, std::nullopt);
}

StoreProducts Store::GetStoreProducts(const std::vector<std::string>& storeProductIds) const {
  return Select([&](const StoreProduct& product) {
    return std::ranges::find(storeProductIds, product.StoreProductId()) != storeProductIds.end();
  });
}

// Returns only the catalog's own products. Their upsale products and offers have to be reached
// through each product.
StoreProducts Store::GetProductsFromCatalog(const std::string& catalogType) const {
  const auto found = _products.find(catalogType);
  if (found != _products.end()) return found->second;
  Log::Warn(this, "Unknown CatalogType type: {0}", catalogType);
  return {};
}

std::shared_ptr<api::payments::IPoster> Store::GetPosterFromCatalog(const std::string& catalogType) const {
  return Find(_posters, catalogType);
}

std::shared_ptr<api::payments::ISale> Store::GetSaleForCatalog(const std::string& catalogType) const {
  return Find(_sales, catalogType);
}

// Raises no event, so listeners of ShopUpdated hear nothing until the next update.
void Store::Reset() {
  _products.clear();
  _posters.clear();
  _sales.clear();
  _storeProductsIds.clear();
}

void Store::UpdateStore(const std::shared_ptr<api::payments::ICatalogData>& catalogData,
                        const std::optional<std::vector<std::string>>& catalogTypes) {
  if (!catalogData && !catalogTypes) {
    Log::Warn(this, "Catalog data and requested catalogTypes were null - aborting store update.");
    return;
  }
  // Has to come before the erasing below. The shared pointers keep the former products alive for
  // KeepPrices once their catalogs are gone.
  const StoreProducts former = Select([](const StoreProduct& each) { return each.IsProductAvailable(); });
  for (const std::string& type : catalogTypes.value_or(std::vector<std::string>())) {
    _products.erase(type);
    // UpdateCatalog inserts a poster only where there is none, so this is what lets a new one in.
    // Sales are not erased here; UpdateSales decides about them.
    _posters.erase(type);
  }
  if (catalogData && catalogData->Catalog) {
    UpdateCatalog(catalogData->Catalog, catalogData->UpsaleCatalog);
  } else if (catalogData) {
    // A null entry gets a null upsale catalog here, so that UpdateCatalog can reject it with its
    // own exception.
    for (const auto& catalog : catalogData->Catalogs)
      UpdateCatalog(catalog, catalog ? catalog->UpsaleCatalog : nullptr);
  }
  UpdateStoreProductsIds();
  KeepPrices(former);
  if (catalogData) UpdateSales(*catalogData);
  // Comes last so that listeners find the new products with prices and sales in place. An
  // exception in an earlier step skips it.
  ShopUpdated();
}

void Store::UpdateCatalog(const std::shared_ptr<api::payments::ICatalog>& catalog,
                          const std::shared_ptr<api::payments::ICatalog>& upsaleCatalog) {
  if (!catalog) throw ArgumentException("Expected not null: catalog");
  _posters.insert({catalog->Type, catalog->Poster});  // keeps an earlier poster
  // An absent list leaves the stored products as they are, whereas an empty list replaces them
  // with none.
  if (!catalog->Products) return;

  // The upsale of a product is at the same position in the other catalog.
  const auto upsaleAt = [&](std::size_t position) -> std::shared_ptr<StoreProduct> {
    // The upsale catalog may be shorter. With three products and one upsale product, only position
    // 0 gets an upsale.
    if (!upsaleCatalog || !upsaleCatalog->Products || position >= upsaleCatalog->Products->size()) return nullptr;
    return Make<StoreProduct>(upsaleCatalog->Products->at(position), upsaleCatalog->CatalogId);
  };
  StoreProducts products;
  for (const auto& product : *catalog->Products) {
    // The size before the push is the position of this product: 0 for the first, 1 for the second.
    products.push_back(Make<StoreProduct>(product, catalog->CatalogId, upsaleAt(products.size())));
  }
  _products[catalog->Type] = std::move(products);
}

void Store::UpdateSales(api::payments::ICatalogData& catalogData) {
  // Absent sales change nothing. An empty list still passes and clears the sales of the catalogs
  // sent.
  if (catalogData.Catalogs.empty() || !catalogData.Sales) return;
  for (const auto& catalog : catalogData.Catalogs) _sales.erase(catalog->Type);
  for (const auto& sale : *catalogData.Sales) {
    const auto catalog =
        std::ranges::find_if(catalogData.Catalogs, [&](const auto& each) { return each->SaleId == sale->Id; });
    if (catalog == catalogData.Catalogs.end()) {
      throw InvalidOperationException("No catalog has the sale " + std::to_string(sale->Id));
    }
    _sales[(*catalog)->Type] = sale;
  }
}

// The insertion succeeds only for an id not seen before, so an id shared by two catalogs is listed
// once, at its first place.
void Store::UpdateStoreProductsIds() {
  _storeProductsIds.clear();
  std::unordered_set<std::string> known;
  for (const auto& product :
       Select([&](const StoreProduct& each) { return known.insert(each.StoreProductId()).second; })) {
    _storeProductsIds.push_back(product->StoreProductId());
  }
}

// Products of catalogs that were not replaced are already available if priced, so the condition
// passes over them. A new product without a former one of the same store id stays unavailable.
void Store::KeepPrices(const StoreProducts& former) {
  for (const auto& product : Select([](const StoreProduct& each) { return !each.IsProductAvailable(); })) {
    const auto found =
        std::ranges::find(former, product->StoreProductId(), [](auto& each) { return each->StoreProductId(); });
    if (found != former.end()) product->KeepPriceOf(**found);
  }
}

void Store::UpdateLocalizationForProduct(const std::string& storeProductId, const std::string& priceText,
                                         const std::string& currencyCode, const Decimal& price) {
  // The same store id can occur in several catalogs, and each of those products gets the price.
  for (const auto& product : GetStoreProducts({storeProductId})) product->Update(priceText, currencyCode, price);
  // The currency is handled even if no product matched. An empty or unchanged code raises no
  // event.
  if (currencyCode.empty() || currencyCode == _currencyCode) return;
  _currencyCode = currencyCode;
  CurrencyCodeUpdated();
}

void Store::UpdateUpsale(const std::string& productId,
                         const std::vector<std::shared_ptr<api::payments::IUpsaleOffer>>& offers) {
  const auto product = GetProduct(productId);
  if (!product) {
    Log::Warn(this, "Can not find product with Id: {0} when updating upsale", productId);
    return;
  }
  // The new list replaces the old one, so an empty list removes the offers.
  product->UpsaleOffers.clear();
  for (const auto& offer : offers) product->UpsaleOffers.push_back(Make<UpsaleOffer>(offer));
}

}  // namespace qs::payments
