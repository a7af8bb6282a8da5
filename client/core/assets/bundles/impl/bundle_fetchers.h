/*
 * Declares the loading layer beneath the bundle cache: a common interface for fetchers that work
 * on a source, two implementations, and a front that accepts bundle names. The front resolves the
 * name on each call and keeps no record of loads, so sharing and caching are up to its caller.
 */
#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::assets {

class BundleSource;
class IAssetSourceReader;
class IDisposableBundle;
class IWebCacheLoader;

// Loads the bundles of one kind of source.
class ISourcedBundleFetcher {
 public:
  using Source = std::shared_ptr<const BundleSource>;

  virtual ~ISourcedBundleFetcher() = default;

  // Synchronous, so a reference is enough here: the source need only live until the call returns.
  virtual std::shared_ptr<IDisposableBundle> LoadEmbedded(const BundleSource& source) = 0;
  // Makes a later Fetch quicker where there is something to download, and returns no bundle.
  virtual Task<> Prefetch(Source source, ProgressSink progress, CancellationToken token) = 0;
  virtual Task<std::shared_ptr<IDisposableBundle>> Fetch(Source source, ProgressSink progress,
                                                         CancellationToken token) = 0;
};

// Reads a local source from its file, and a remote one through the web cache.
class RegularBundleFetcher final : public Object, public ISourcedBundleFetcher {
 public:
  std::shared_ptr<IDisposableBundle> LoadEmbedded(const BundleSource& source) override;
  Task<> Prefetch(Source source, ProgressSink progress, CancellationToken token) override;
  Task<std::shared_ptr<IDisposableBundle>> Fetch(Source source, ProgressSink progress,
                                                 CancellationToken token) override;

 private:
  IWebCacheLoader& _bundleLoader = Inject<IWebCacheLoader>();
};

// Serves the engine's built-in resources. It never reads the URL, so the check for an empty one
// does not apply here.
class ResourcesBundleFetcher final : public Object, public ISourcedBundleFetcher {
 public:
  std::shared_ptr<IDisposableBundle> LoadEmbedded(const BundleSource& source) override;
  Task<> Prefetch(Source source, ProgressSink progress, CancellationToken token) override;
  Task<std::shared_ptr<IDisposableBundle>> Fetch(Source source, ProgressSink progress,
                                                 CancellationToken token) override;
};

// Passes the source of a bundle name to the fetcher of its kind. Without a usable source, the call itself throws.
class InternalBundleFetcher final : public Object {
 public:
  std::shared_ptr<IDisposableBundle> LoadEmbedded(const std::string& bundleName);
  Task<> Prefetch(const std::string& bundleName, ProgressSink progress, CancellationToken token);
  Task<std::shared_ptr<IDisposableBundle>> Fetch(const std::string& bundleName, ProgressSink progress,
                                                 CancellationToken token);

 private:
  // Never returns null. Throws AssetSourceNotSupportedException if the name belongs to another
  // type of source, and AssetSourceNotFoundException if it is unknown.
  ISourcedBundleFetcher::Source SourceOf(const std::string& bundleName) const;
  // The result refers to one of the two injected fetchers below, so the caller must not keep it
  // longer than they live.
  ISourcedBundleFetcher& FetcherOf(const BundleSource& source) const;

  IAssetSourceReader& _sourceReader = Inject<IAssetSourceReader>();
  RegularBundleFetcher& _regularBundleFetcher = Inject<RegularBundleFetcher>();
  ResourcesBundleFetcher& _resourcesBundleFetcher = Inject<ResourcesBundleFetcher>();
};

}  // namespace qs::assets
