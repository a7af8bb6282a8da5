/*
 * Loads a manifest bundle from a path or URI and parses it into asset sources. It makes a
 * temporary source for the URI and calls the bundle fetcher directly, so the manifest bundle never
 * enters the bundle cache. TakeManifest extracts the manifest and closes the bundle before parsing
 * begins.
 */
#include "client/core/assets/bundles/impl/regular_bundle_manifest_fetcher.h"

#include <memory>
#include <utility>

#include "base/scope_guard.h"
#include "client/core/assets/asset_file_name.h"
#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/assets/bundles/bundle.h"
#include "client/core/assets/bundles/bundle_source.h"
#include "client/core/assets/bundles/impl/bundle_fetchers.h"
#include "client/core/assets/caching.h"
#include "engine/assets/bundle_manifest.h"

namespace qs::assets {
namespace {

std::shared_ptr<const BundleSource> ManifestSource(const std::string& uri) {
  // The manifest has no registered source, so its file name serves as both the bundle name and the
  // invariant name.
  const std::string name = AssetFileName(uri);
  return std::make_shared<BundleSource>(name, InvariantBundleName{name}, uri, "", Hash128(), 0);
}

std::shared_ptr<BundleManifest> TakeManifest(IDisposableBundle& bundle, const std::string& uri) {
  // Passing false keeps the manifest usable after the bundle is closed. The guard also closes the
  // bundle if loading throws.
  const ScopeGuard release([&] { bundle.Dispose(false); });
  auto manifest = bundle.LoadAsset<BundleManifest>(RegularBundleManifestFetcher::ManifestName);
  if (!manifest) throw BundleManifestNotFoundException(uri);
  return manifest;
}

}  // namespace

AssetSources RegularBundleManifestFetcher::LoadAndParseEmbedded(const std::string& manifestPath) {
  // The temporary bundle pointer lives until the end of this statement, long enough for
  // TakeManifest to use the reference.
  const auto manifest = TakeManifest(*_bundleFetcher.LoadEmbedded(*ManifestSource(manifestPath)), manifestPath);
  return _manifestParser.ParseEntries(*manifest, manifestPath);
}

Task<AssetSources> RegularBundleManifestFetcher::FetchAndParse(std::string manifestUri, ProgressSink progress,
                                                               CancellationToken token) {
  token.ThrowIfCancelled();
  const auto source = ManifestSource(manifestUri);
  // Must precede the fetch, so that it does not reuse a manifest cached earlier.
  _caching.DeleteFileFromCache(*source);
  const auto bundle = co_await _bundleFetcher.Fetch(source, std::move(progress), std::move(token));
  co_return _manifestParser.ParseEntries(*TakeManifest(*bundle, manifestUri), manifestUri);
}

}  // namespace qs::assets
