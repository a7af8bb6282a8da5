/*
 * Obtains a bundle manifest and has the injected parser turn it into asset sources. An embedded
 * manifest is read synchronously by its path, while a fetched one arrives as a task that takes a
 * progress sink and a cancellation token.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "client/core/assets/bundles/bundle_manifest_fetcher.h"

namespace qs::assets {

class ICaching;
class RegularBundleFetcher;

class RegularBundleManifestFetcher final : public Object, public IBundleManifestFetcher {
 public:
  static constexpr const char* ManifestName = "assetbundlemanifest";

  AssetSources LoadAndParseEmbedded(const std::string& manifestPath) override;
  Task<AssetSources> FetchAndParse(std::string manifestUri, ProgressSink progress, CancellationToken token) override;

 private:
  ICaching& _caching = Inject<ICaching>();
  RegularBundleFetcher& _bundleFetcher = Inject<RegularBundleFetcher>();
  IBundleManifestParser& _manifestParser = Inject<IBundleManifestParser>();
};

}  // namespace qs::assets
