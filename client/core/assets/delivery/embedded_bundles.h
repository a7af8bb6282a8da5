#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::assets {

class IAssetBundlesService;

// The bundles in the application's package.
struct AssetBundlesServiceQsExtension {
  // Loaded when the service is created, so the client does not start without it.
  static constexpr const char* EmbeddedBundleName = "embedded";
  static constexpr const char* LobbyBundleName = "main";
  static constexpr const char* AssetBundleExtension = ".assetbundle";

  static std::string PathOf(const std::string& bundleName);
  static void LoadEmbeddedBundle(IAssetBundlesService& service);
  static Task<> LoadLobbyEmbeddedBundle(IAssetBundlesService& service, const std::string& bundleName,
                                        ProgressSink progress = {}, CancellationToken token = {});
};

}  // namespace qs::assets
