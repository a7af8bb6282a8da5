/*
 * Passes catalog reloads to the payments service at once, or collects them while reloading is
 * blocked. During a block, a request only adds to the deferred state, and its caller gets a
 * pending promise shared by the requests of the same kind. Unblocking starts one reload for what
 * was collected and lets the pending promises follow it. A deferred request for all catalogs wins
 * over one for chosen catalogs.
 */
#include "client/boot/impl/catalog_reload_manager.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/promise_utils.h"
#include "base/text.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/product_types.h"

namespace qs::app {
namespace {

using payments::CatalogType;

// Keeps the order of the first requests and drops repeats, also those within the new texts. With A
// and B in the list, adding B, C and C gives A, B, C.
void AddMissing(std::vector<std::string>& list, std::vector<std::string> texts) {
  for (std::string& each : texts) {
    if (std::find(list.begin(), list.end(), each) == list.end()) list.push_back(std::move(each));
  }
}

// The reference lets the first caller create the promise in the field itself. Later callers share
// it until an unblock or a reset empties the field.
std::shared_ptr<IPromise<>> Pending(std::shared_ptr<Promise<>>& promise) {
  if (!promise) promise = Make<Promise<>>();
  return promise;
}

// Drops the catalog data, since callers only learn when the reload has ended. Taking the task by
// value keeps it in the coroutine's frame while it is awaited.
Task<> WithoutValue(Task<std::shared_ptr<api::payments::ICatalogData>> reload) { co_await std::move(reload); }

}  // namespace

// Both the startup and a reload of all catalogs use this list, so a type added here takes part in
// both. ReloadCatalogs does not check its types against it.
const std::vector<std::string> CatalogReloadManager::SupportedCatalogTypes{CatalogType::General,
                                                                           CatalogType::Secondary,
                                                                           CatalogType::DripPackage,
                                                                           CatalogType::SpecialWheel,
                                                                           CatalogType::Diamonds,
                                                                           CatalogType::Orbs,
                                                                           CatalogType::Shards,
                                                                           CatalogType::RollingOffer,
                                                                           CatalogType::PremiumWheel,
                                                                           CatalogType::RewardChase,
                                                                           CatalogType::MissionPack,
                                                                           CatalogType::JackpotTower,
                                                                           CatalogType::NonIncrementalDialADeal};

// Does not look at the block, which holds back reloads but not this first initialization.
Task<> CatalogReloadManager::StartupAsync(CancellationToken token) {
  return _paymentsService.InitializeAsync(SupportedCatalogTypes, {}, std::move(token));
}

std::shared_ptr<IPromise<>> CatalogReloadManager::Reload(std::vector<std::string> catalogTypes,
                                                         std::vector<std::string> tags) {
  return ToPromise(WithoutValue(_paymentsService.ReloadCatalogsAsync(std::move(catalogTypes), std::move(tags))));
}

std::shared_ptr<IPromise<>> CatalogReloadManager::ReloadAllCatalogs() {
  if (_isReloadAvailable) return Reload(SupportedCatalogTypes, {});
  // The unblock decides by this flag and not by the promise, so both have to be set.
  _shouldReloadAllCatalogs = true;
  return Pending(_reloadAllCatalogsPromise);
}

std::shared_ptr<IPromise<>> CatalogReloadManager::ReloadCatalogs(std::vector<std::string> catalogTypes,
                                                                 std::vector<std::string> tags) {
  if (_isReloadAvailable) return Reload(std::move(catalogTypes), std::move(tags));
  AddMissing(_catalogsToReload, std::move(catalogTypes));
  AddMissing(_catalogsTags, std::move(tags));
  return Pending(_reloadCatalogPromise);
}

// The block is a switch and not a count: one unblock ends it, however often it was set. CatchUp
// also reads it to hold back a route.
void CatalogReloadManager::BlockCatalogReload() {
  _isReloadAvailable = false;
  Log::Debug(this, "Catalog reload blocked");
}

void CatalogReloadManager::UnBlockCatalogReload() {
  _isReloadAvailable = true;
  if (!_shouldReloadAllCatalogs && _catalogsToReload.empty()) {
    Log::Debug(this, "Catalog reload un-blocked; no catalog reload needed");
    return;
  }
  // Later requests get a new promise, because this reload may be too early for them.
  const auto partial = std::exchange(_reloadCatalogPromise, nullptr);
  const auto full = std::exchange(_reloadAllCatalogsPromise, nullptr);
  auto tags = std::exchange(_catalogsTags, {});
  // The exchange clears the flag while reading it, so the next unblock does not repeat this full
  // reload. Tags collected from partial requests go along with it.
  if (std::exchange(_shouldReloadAllCatalogs, false)) {
    Log::Debug(this, "Catalog reload un-blocked; reload all catalogs");
    _currentPromise = Reload(SupportedCatalogTypes, std::move(tags));
  } else {
    Log::Debug(this, "Catalog reload un-blocked; reload: " + Join(_catalogsToReload, ", "));
    // The exchange empties the list, so the names have to be logged before it.
    _currentPromise = Reload(std::exchange(_catalogsToReload, {}), std::move(tags));
  }
  // Both promises can be set. If one caller asked for General and another for everything during
  // the block, one full reload runs and both promises follow it.
  if (partial) Follow(partial, *_currentPromise);
  if (full) Follow(full, *_currentPromise);
}

// The restart loads all catalogs. What was held back may have been meant for another account.
void CatalogReloadManager::Reset() {
  // Lifting the block as well lets requests after the restart go straight to the payments service.
  _isReloadAvailable = true;
  _shouldReloadAllCatalogs = false;
  _catalogsToReload.clear();
  _catalogsTags.clear();
  _reloadCatalogPromise = nullptr;
  _reloadAllCatalogsPromise = nullptr;
}

}  // namespace qs::app
