/*
 * Looks products up in the store and converts them to AppStoreProduct records. Both Fetch methods
 * go through the same conversion, which gives null for whatever cannot be sold. They turn an empty
 * request or an empty result into an exception, so a caller that gets a value has at least one
 * product.
 */
#include "client/features/payments/cards/impl/meridial_app_store_product_fetcher.h"

#include "api/payments/records.h"
#include "base/number_format.h"
#include "base/text.h"
#include "client/features/payments/store/store.h"

namespace qs::payments {
namespace {

// Null for a product without a price, which cannot be sold.
std::shared_ptr<const AppStoreProduct> ToAppStoreProduct(const std::shared_ptr<StoreProduct>& product) {
  // A null product gives null as well, so the callers need one check for unknown and priceless
  // products.
  const auto price = product ? product->Server().Price : nullptr;
  if (!price) return nullptr;
  const auto& localized = product->PriceLocalized();
  return std::make_shared<const AppStoreProduct>(AppStoreProduct{
      .ProductId = product->StoreProductId(),
      .LocalizedPrice = Decimal::Parse(FormatNumber((localized ? localized : price)->Amount, "G")),
      .LocalizedPriceString = product->LocalizedPriceString().value_or(price->DisplayString),
      .LocalizedCurrencyCode = localized && !localized->Currency.empty() ? localized->Currency : price->Currency,
      .LocalizedDescription = product->Server().Description,
      .AmountInMinorUnits = price->AmountMinorUnits,
  });
}

}  // namespace

std::shared_ptr<const AppStoreProduct> MeridialAppStoreProductFetcher::Fetch(const std::string& productId) const {
  if (productId.empty()) throw ArgumentException("ProductId is null or empty.");
  const auto product = ToAppStoreProduct(_store->GetStoreProduct(productId));
  if (!product) throw KeyNotFoundException("Product by id " + productId + " not found.");
  return product;
}

AppStoreProducts MeridialAppStoreProductFetcher::Fetch(const std::vector<std::string>& productIds) const {
  if (productIds.empty()) throw ArgumentException("ProductIds list is null or empty.");
  AppStoreProducts products;
  // Products that cannot be sold are skipped without an error: {missing, coins} gives one product,
  // while {missing, priceless} leaves none and throws with both ids in the message.
  for (const auto& each : _store->GetStoreProducts(productIds)) {
    if (auto product = ToAppStoreProduct(each)) products.push_back(std::move(product));
  }
  if (products.empty()) throw KeyNotFoundException("Products by ids: " + Join(productIds, ", ") + " were not found.");
  return products;
}

}  // namespace qs::payments
