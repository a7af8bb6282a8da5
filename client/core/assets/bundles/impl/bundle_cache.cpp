/*
 * Loads bundles by name, keeps the loaded ones and lets concurrent callers share one running load.
 * Prefetch and Fetch first look in the cache, then join a running load, and otherwise call Start,
 * which registers a new load and runs RunPrefetch or RunFetch. Those bodies remove their own entry
 * when they end, and RunFetch puts the finished bundle into the cache. Dispose cancels the token
 * that is linked into each load.
 */
#include "client/core/assets/bundles/impl/bundle_cache.h"

#include <utility>

#include "base/progress/progress_aggregator.h"
#include "base/scope_guard.h"
#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/assets/bundles/asset_source_repository.h"
#include "client/core/assets/bundles/bundle.h"
#include "client/core/assets/bundles/bundle_source.h"
#include "client/core/assets/bundles/impl/bundle_fetchers.h"

namespace qs::assets {

std::shared_ptr<IBundle> BundleCache::Get(const std::string& bundleName) const {
  const auto found = _cachedBundles.find(bundleName);
  if (found == _cachedBundles.end()) throw BundleNotCachedException(bundleName);
  return found->second;
}

std::shared_ptr<IBundle> BundleCache::LoadEmbedded(const std::string& bundleName) {
  const auto source = _sourceReader.TryGetSource<BundleSource>(bundleName);
  // Checked before the cache, so a remote source is refused even if its bundle is already loaded.
  // A name without a bundle source passes here, and the fetcher throws for it unless the bundle is
  // cached.
  if (source && !source->IsLocal()) throw NonEmbeddedBundleException(bundleName);
  if (!IsCached(bundleName)) _cachedBundles.emplace(bundleName, _bundleFetcher.LoadEmbedded(bundleName));
  return Get(bundleName);
}

Task<> BundleCache::Prefetch(std::string bundleName, ProgressSink progress, CancellationToken token) {
  token.ThrowIfCancelled();
  if (IsCached(bundleName)) co_return progress(1);
  // While a fetch waits for a prefetch, both maps hold the name. The prefetch comes first, so the
  // caller waits for the download only and not for the whole fetch.
  if (_prefetchTasks.contains(bundleName)) {
    co_await JoinLoad(_prefetchTasks.at(bundleName), std::move(progress));
  } else if (_fetchTasks.contains(bundleName)) {
    co_await JoinLoad(_fetchTasks.at(bundleName), std::move(progress));
  } else {
    co_return co_await Start(_prefetchTasks, &BundleCache::RunPrefetch, bundleName, std::move(progress), token);
  }
  token.ThrowIfCancelled();
}

Task<std::shared_ptr<IBundle>> BundleCache::Fetch(std::string bundleName, ProgressSink progress,
                                                  CancellationToken token) {
  token.ThrowIfCancelled();
  if (IsCached(bundleName)) co_return Get(bundleName);
  if (!_fetchTasks.contains(bundleName)) {
    co_return co_await Start(_fetchTasks, &BundleCache::RunFetch, bundleName, std::move(progress), token);
  }
  auto bundle = co_await JoinLoad(_fetchTasks.at(bundleName), std::move(progress));
  // A joined load does not run under this caller's token, so a cancellation during the wait shows
  // up only here.
  token.ThrowIfCancelled();
  co_return bundle;
}

std::vector<std::shared_ptr<IBundle>> BundleCache::GetLoadedBundles() const {
  std::vector<std::shared_ptr<IBundle>> bundles;
  for (const auto& [name, bundle] : _cachedBundles) bundles.push_back(bundle);
  return bundles;
}

void BundleCache::UnloadBundle(const std::string& bundleName, bool unloadAllAssets) {
  const auto found = _cachedBundles.find(bundleName);
  if (found == _cachedBundles.end()) return;
  // Keeps the bundle alive after its entry is erased, so that it can be disposed when the cache no
  // longer offers it.
  const auto bundle = found->second;
  _cachedBundles.erase(found);
  bundle->Dispose(unloadAllAssets);
}

void BundleCache::Dispose() {
  // The exchange empties the cache before the first bundle is disposed, and the loop keeps the old
  // map alive.
  for (const auto& [name, bundle] : std::exchange(_cachedBundles, {})) bundle->Dispose(true);
  _disposeTokenSource.Cancel();
  _fetchTasks.clear();
  _prefetchTasks.clear();
}

template <class T>
Task<T> BundleCache::Start(Loads<T>& loads, Body<T> body, const std::string& bundleName, ProgressSink progress,
                           const CancellationToken& token) {
  // Either the caller that starts the load or Dispose can cancel it. After Dispose, this token is
  // cancelled from the outset and no new load starts.
  const CancellationToken linked = CancellationSource({token, _disposeTokenSource.Token()}).Token();
  linked.ThrowIfCancelled();
  const CompletionSource<T> callers;
  const SharedLoad<T> load{LinkedProgress(std::move(progress)), callers.GetTask()};
  // Registered before the body runs. A body that finished without suspending would erase its entry
  // first, and a later insert would leave a finished load behind.
  loads.emplace(bundleName, load);
  Spawn(DeliverLoad((this->*body)(bundleName, load.Progress, linked), callers));
  // Read from the local copy, because the map entry may be gone by now.
  return load.Outcome;
}

Task<> BundleCache::RunPrefetch(std::string bundleName, ProgressSink progress, CancellationToken token) {
  // Runs on success, failure and cancellation alike, so a failed name can be tried again.
  const ScopeGuard leave([&] { _prefetchTasks.erase(bundleName); });
  co_await _bundleFetcher.Prefetch(bundleName, std::move(progress), token);
  token.ThrowIfCancelled();
}

Task<std::shared_ptr<IBundle>> BundleCache::RunFetch(std::string bundleName, ProgressSink progress,
                                                     CancellationToken token) {
  const ScopeGuard leave([&] { _fetchTasks.erase(bundleName); });
  ProgressAggregator steps(std::move(progress));
  if (const auto prefetch = _prefetchTasks.find(bundleName); prefetch != _prefetchTasks.end()) {
    // A copy, because RunPrefetch erases the map entry when it ends, which happens during this
    // wait.
    const SharedLoad<void> download = prefetch->second;
    co_await JoinLoad(download, steps.Add(0.5f));
  }
  token.ThrowIfCancelled();
  const auto bundle = co_await _bundleFetcher.Fetch(bundleName, steps.Add(0.5f), token);
  // The cache does not own the bundle yet, so it must be disposed here before the next line
  // throws.
  if (token.IsCancelled()) bundle->Dispose(true);
  token.ThrowIfCancelled();
  _cachedBundles[bundleName] = bundle;
  co_return bundle;
}

}  // namespace qs::assets
