/*
 * Declares the cache that owns loaded bundles and tracks running loads by bundle name. A name
 * moves from _prefetchTasks or _fetchTasks, which hold only unfinished work, to _cachedBundles
 * once a fetch succeeds; a prefetch alone caches no bundle here.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "base/ordered_map.h"
#include "client/core/assets/bundles/bundle_cache.h"
#include "client/core/assets/bundles/impl/shared_load.h"
#include "client/core/wiring/model.h"

namespace qs::assets {

class IAssetSourceReader;
class IDisposableBundle;
class InternalBundleFetcher;

class BundleCache final : public Object, public IBundleCache, public IDisposable {
 public:
  using Interfaces = TypeList<IBundleCache, IDisposable>;

  bool IsCached(const std::string& bundleName) const override { return _cachedBundles.contains(bundleName); }
  // Throws BundleNotCachedException for a name that is not loaded. It does not start a load.
  std::shared_ptr<IBundle> Get(const std::string& bundleName) const override;
  std::shared_ptr<IBundle> LoadEmbedded(const std::string& bundleName) override;
  Task<> Prefetch(std::string bundleName, ProgressSink progress, CancellationToken token) override;
  Task<std::shared_ptr<IBundle>> Fetch(std::string bundleName, ProgressSink progress, CancellationToken token) override;
  std::vector<std::shared_ptr<IBundle>> GetLoadedBundles() const override;
  void UnloadBundle(const std::string& bundleName, bool unloadAllAssets) override;

  void Dispose() override;

 private:
  template <class T>
  using Loads = std::map<std::string, SharedLoad<T>>;
  // A member coroutine that does the work of one load. It takes the name by value, because it can
  // outlive the call that started it.
  template <class T>
  using Body = Task<T> (BundleCache::*)(std::string, ProgressSink, CancellationToken);

  // Not a coroutine: it registers and spawns the load during the call, and the returned task only
  // delivers the outcome. The template is defined in the source file, so it can be used only
  // there.
  template <class T>
  Task<T> Start(Loads<T>& loads, Body<T> body, const std::string& bundleName, ProgressSink progress,
                const CancellationToken& token);
  Task<> RunPrefetch(std::string bundleName, ProgressSink progress, CancellationToken token);
  Task<std::shared_ptr<IBundle>> RunFetch(std::string bundleName, ProgressSink progress, CancellationToken token);

  // Cancelled once, by Dispose, and linked into the token of each load.
  CancellationSource _disposeTokenSource;
  // Stored with the disposable type, because the cache decides when a bundle is unloaded. Callers
  // receive it as IBundle.
  OrderedMap<std::string, std::shared_ptr<IDisposableBundle>> _cachedBundles;
  Loads<void> _prefetchTasks;
  Loads<std::shared_ptr<IBundle>> _fetchTasks;
  InternalBundleFetcher& _bundleFetcher = Inject<InternalBundleFetcher>();
  IAssetSourceReader& _sourceReader = Inject<IAssetSourceReader>();
};

}  // namespace qs::assets
