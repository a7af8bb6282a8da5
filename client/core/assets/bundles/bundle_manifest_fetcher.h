#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/assets/asset_sources_forward.h"

namespace qs {
class BundleManifest;
}

namespace qs::assets {

// Turns a manifest into the sources of the bundles that it lists. The manifest is unloaded after the call.
class IBundleManifestParser {
 public:
  virtual ~IBundleManifestParser() = default;
  virtual AssetSources ParseEntries(const BundleManifest& manifest, const std::string& uri) = 0;
};

// Reads the manifest in a bundle of its own. A feature that injects this must also bind an IBundleManifestParser.
class IBundleManifestFetcher {
 public:
  virtual ~IBundleManifestFetcher() = default;

  virtual AssetSources LoadAndParseEmbedded(const std::string& manifestPath) = 0;
  // A remote manifest is downloaded again on every call.
  virtual Task<AssetSources> FetchAndParse(std::string manifestUri, ProgressSink progress, CancellationToken token) = 0;
};

}  // namespace qs::assets
