#pragma once

namespace qs::assets {

// Where the client gets its asset bundles from.
enum class AssetBundleSourceType { Editor, StreamingAssets, GoogleCloudStorage, CDN };

}  // namespace qs::assets
