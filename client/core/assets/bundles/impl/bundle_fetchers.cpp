/*
 * Turns a bundle source into a loaded bundle, with one fetcher for files and downloads and another
 * for the engine's built-in resources. InternalBundleFetcher looks up the source by name, picks
 * the fetcher from the source's type and forwards the call. The regular fetcher opens a local URL
 * through the engine and hands a remote source to the web cache loader, then wraps the engine
 * bundle. The resources fetcher has nothing to load and just creates a wrapper.
 */
#include "client/core/assets/bundles/impl/bundle_fetchers.h"

#include <utility>

#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/assets/bundles/asset_source_repository.h"
#include "client/core/assets/bundles/bundle_source.h"
#include "client/core/assets/bundles/impl/bundle_kinds.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "engine/assets/assets.h"

namespace qs::assets {
namespace {

// A group without a base path gives an empty URL. That counts as local, but names no file.
void RequireBundleUrl(const BundleSource& source) {
  if (source.Url().empty()) throw EmbeddedBundleLoadException(source.Name());
}

std::shared_ptr<IDisposableBundle> WrapRawBundle(const BundleSource& source, std::shared_ptr<Bundle> raw) {
  // Both the embedded and the asynchronous path end here, so a null engine bundle gives the same
  // exception in each and no wrapper ever holds null.
  if (!raw) throw EmbeddedBundleLoadException(source.Name());
  return Make<RegularBundle>(source.Name(), std::move(raw));
}

}  // namespace

std::shared_ptr<IDisposableBundle> RegularBundleFetcher::LoadEmbedded(const BundleSource& source) {
  // Has to be a separate check, since an empty URL would pass the test for a local source.
  RequireBundleUrl(source);
  if (!source.IsLocal()) throw EmbeddedBundleLoadException(source.Name());
  return WrapRawBundle(source, Assets::Current().Open(source.Url()));
}

Task<> RegularBundleFetcher::Prefetch(Source source, ProgressSink progress, CancellationToken token) {
  token.ThrowIfCancelled();
  RequireBundleUrl(*source);
  // A local bundle needs no download, so for it a prefetch only checks the URL.
  if (!source->IsLocal()) co_await _bundleLoader.Download(*source, std::move(progress), std::move(token));
}

Task<std::shared_ptr<IDisposableBundle>> RegularBundleFetcher::Fetch(Source source, ProgressSink progress,
                                                                     CancellationToken token) {
  token.ThrowIfCancelled();
  RequireBundleUrl(*source);
  // Only the chosen branch runs. The token is copied, not moved, because it is needed again after
  // the wait.
  auto loading = source->IsLocal() ? Assets::Current().OpenAsync(source->Url(), 0, progress, token)
                                   : _bundleLoader.DownloadAndLoad<std::shared_ptr<Bundle>>(*source, progress, token);
  auto raw = co_await std::move(loading);
  // The caller no longer wants the bundle, and nobody else would unload it.
  if (raw && token.IsCancelled()) raw->Unload(true);
  // Comes after the unload, since throwing first would leave the raw bundle loaded.
  token.ThrowIfCancelled();
  co_return WrapRawBundle(*source, std::move(raw));
}

std::shared_ptr<IDisposableBundle> ResourcesBundleFetcher::LoadEmbedded(const BundleSource& source) {
  return Make<ResourcesBundle>(source.Name());
}

Task<> ResourcesBundleFetcher::Prefetch(Source source, ProgressSink progress, CancellationToken token) {
  token.ThrowIfCancelled();
  // Reports completion at once, because built-in resources need no download.
  progress(1);
  co_return;
}

Task<std::shared_ptr<IDisposableBundle>> ResourcesBundleFetcher::Fetch(Source source, ProgressSink progress,
                                                                       CancellationToken token) {
  token.ThrowIfCancelled();
  progress(1);
  // Each call makes a new wrapper. Reuse by name is left to BundleCache.
  co_return LoadEmbedded(*source);
}

std::shared_ptr<IDisposableBundle> InternalBundleFetcher::LoadEmbedded(const std::string& bundleName) {
  const auto source = SourceOf(bundleName);
  return FetcherOf(*source).LoadEmbedded(*source);
}

Task<> InternalBundleFetcher::Prefetch(const std::string& bundleName, ProgressSink progress, CancellationToken token) {
  const auto source = SourceOf(bundleName);
  // Passes on the shared source, so the fetcher's coroutine keeps it alive after this function has
  // returned.
  return FetcherOf(*source).Prefetch(source, std::move(progress), std::move(token));
}

Task<std::shared_ptr<IDisposableBundle>> InternalBundleFetcher::Fetch(const std::string& bundleName,
                                                                      ProgressSink progress, CancellationToken token) {
  const auto source = SourceOf(bundleName);
  return FetcherOf(*source).Fetch(source, std::move(progress), std::move(token));
}

ISourcedBundleFetcher::Source InternalBundleFetcher::SourceOf(const std::string& bundleName) const {
  if (auto source = _sourceReader.TryGetSource<BundleSource>(bundleName)) return source;
  // The second lookup accepts a source of another type, which separates a name that exists but is
  // not a bundle from one that is unknown.
  if (_sourceReader.TryGetSource(bundleName)) throw AssetSourceNotSupportedException(bundleName);
  throw AssetSourceNotFoundException(bundleName);
}

ISourcedBundleFetcher& InternalBundleFetcher::FetcherOf(const BundleSource& source) const {
  // Decided by the source's dynamic type and not its URL. Anything that is not a ResourcesSource
  // goes to the regular fetcher.
  if (dynamic_cast<const ResourcesSource*>(&source)) return _resourcesBundleFetcher;
  return _regularBundleFetcher;
}

}  // namespace qs::assets
