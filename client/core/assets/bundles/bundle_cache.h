#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::assets {

class IBundle;

// The bundles in memory, by the names of their sources. It does not resolve variants or count users.
//
// A request for a bundle that is already being fetched joins the running work. That work runs under the token of the
// caller who started it: if that caller cancels, all who joined fail as cancelled too.
class IBundleCache {
 public:
  virtual ~IBundleCache() = default;

  // False while the bundle is still loading.
  virtual bool IsCached(const std::string& bundleName) const = 0;
  // Throws BundleNotCachedException.
  virtual std::shared_ptr<IBundle> Get(const std::string& bundleName) const = 0;
  // Throws NonEmbeddedBundleException for a remote source, even if its bundle is loaded.
  virtual std::shared_ptr<IBundle> LoadEmbedded(const std::string& bundleName) = 0;
  // Downloads the bundle into the web cache without loading it.
  virtual Task<> Prefetch(std::string bundleName, ProgressSink progress, CancellationToken token) = 0;
  // Half of the progress belongs to a running prefetch of the bundle, so without one it ends at 0.5.
  virtual Task<std::shared_ptr<IBundle>> Fetch(std::string bundleName, ProgressSink progress,
                                               CancellationToken token) = 0;
  virtual std::vector<std::shared_ptr<IBundle>> GetLoadedBundles() const = 0;
  // Does nothing if the bundle is not loaded; running work continues.
  virtual void UnloadBundle(const std::string& bundleName, bool unloadAllAssets) = 0;
};

}  // namespace qs::assets
