/*
 * Loads the catalogs that sell the piggy banks into the store, then maps each product type to the
 * store product that may be offered. LoadStoreProducts wraps the coroutine Load, which gathers the
 * catalogs, hands them merged to the payments service and only then replaces _catalogs and
 * rebuilds _products through FindProducts. GetStoreTransactionProcessor reads both, so it needs a
 * finished load. Reset empties them and cancels the loads still running.
 */
#include "client/features/piggybank/impl/piggy_bank_store_model.h"

#include <algorithm>
#include <utility>

#include "api/payments/client.h"
#include "api/payments/records.h"
#include "base/exception.h"
#include "base/promise_bridge.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store.h"
#include "client/features/piggybank/impl/piggy_banks_data.h"
#include "client/features/store/base_transaction_processor.h"
#include "client/features/store/catalog_extensions.h"

namespace qs::piggybank {
namespace {

using api::payments::ICatalog;
using payments::CatalogType;

// The store keeps one catalog of each type, but every bank has its own.
std::shared_ptr<api::payments::ICatalogData> MergeByType(const std::vector<std::shared_ptr<ICatalog>>& catalogs) {
  // The first catalog of a type lends the merged one everything but its products. Two catalogs of
  // the same type with one product each become one catalog with two products.
  OrderedMap<std::string, std::pair<std::shared_ptr<ICatalog>, store::CatalogExtensions::Products>> merged;
  for (const auto& each : catalogs) {
    auto& [first, products] = merged[each->Type];
    if (!first) first = each;
    if (each->Products) products.insert(products.end(), each->Products->begin(), each->Products->end());
  }
  auto data = std::make_shared<api::payments::CatalogData>();
  for (const auto& [type, catalog] : merged) {
    data->Catalogs.push_back(store::CatalogExtensions::WithProducts(*catalog.first, catalog.second));
  }
  return data;
}

}  // namespace

void PiggyBankStoreModel::Reset() {
  _catalogs.clear();
  _products.clear();
  // The old source is swapped for a fresh one, so a load that starts after the reset gets a token
  // that this cancellation does not touch.
  std::exchange(_run, {}).Cancel();
}

std::shared_ptr<IPromise<>> PiggyBankStoreModel::LoadStoreProducts(bool includeBundleCatalog) {
  return ToPromise(Load(includeBundleCatalog));
}

Task<> PiggyBankStoreModel::Load(bool includeBundleCatalog) {
  // Taken before the first co_await. A token taken later could belong to the run after a Reset,
  // and the outdated load would then go on to overwrite the new data.
  const CancellationToken run = _run.Token();
  Catalogs catalogs;
  if (includeBundleCatalog) {
    const auto answer = co_await _api.LoadCatalogs({CatalogType::PiggyBankBundle}, {});
    // Only the first catalog of the answer counts. An empty answer drops the bundle of an earlier
    // load, because nothing is carried over below when the bundle was asked for.
    if (!answer->Catalogs.empty()) catalogs.push_back(answer->Catalogs.front());
  }
  std::ranges::copy_if(_banks.PiggyBankCatalogs(), std::back_inserter(catalogs),
                       [](const auto& catalog) { return catalog != nullptr; });
  co_await _payments.LoadCatalogAsync(MergeByType(catalogs), {}, {}, run);
  run.ThrowIfCancelled();  // the store's prices can arrive after a restart into another game account
  if (!includeBundleCatalog) {
    // The assignment below replaces the whole list, so a bundle catalog that was not fetched again
    // is carried over from the previous load. Without it FindProducts would drop the bundle.
    std::ranges::copy_if(_catalogs, std::back_inserter(catalogs),
                         [](const auto& each) { return each->Type == CatalogType::PiggyBankBundle; });
  }
  _catalogs = std::move(catalogs);
  FindProducts();
}

// The store still lists what only earlier catalogs sold, such as the bundle of a season that has ended. The player must
// not be offered it.
void PiggyBankStoreModel::FindProducts() {
  _products.clear();
  const auto keep = [this](const std::shared_ptr<payments::StoreProduct>& product) {
    const std::string& type = product->Server().ProductType;
    if (FindCatalog(type)) _products[type] = product;
  };
  const auto sold = _payments.StoreReader().GetProductsFromCatalog(CatalogType::PiggyBank);
  for (const auto& bank : _banks.PiggyBanks()) {
    const std::string type = PiggyBankExtensions::ToProductType(bank->ContributionType());
    // A bank whose product the store does not list gets no entry, and GetStoreTransactionProcessor
    // then throws for its type.
    const auto found = std::ranges::find(sold, type, [](const auto& each) { return each->Server().ProductType; });
    if (found != sold.end()) keep(*found);
  }
  const auto bundles = _payments.StoreReader().GetProductsFromCatalog(CatalogType::PiggyBankBundle);
  if (!bundles.empty()) keep(bundles.front());
}

std::shared_ptr<store::IStoreTransactionProcessor> PiggyBankStoreModel::GetStoreTransactionProcessor(
    const std::string& productType) {
  if (!_products.contains(productType)) {
    throw KeyNotFoundException("Unable to find Store Transaction Processor for ProductType: " + productType +
                               ".Make sure to execute LoadStoreProducts first.");
  }
  // Not null here: FindProducts keeps only products that have a catalog, and Load replaces the
  // catalogs and the products without suspending in between.
  const auto catalog = FindCatalog(productType);
  return Make<store::CatalogTransactionProcessor>(
      _payments, catalog->BaseProduct, catalog,
      [this, type = PiggyBankExtensions::ToPiggyBankType(productType)] { _banks.ResetPiggyBank(type); });
}

std::shared_ptr<ICatalog> PiggyBankStoreModel::FindCatalog(const std::string& productType) const {
  const auto found = std::ranges::find_if(
      _catalogs, [&](const auto& each) { return each->BaseProduct && each->BaseProduct->ProductType == productType; });
  return found == _catalogs.end() ? nullptr : *found;
}

}  // namespace qs::piggybank
