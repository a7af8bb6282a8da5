#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/assets/load_as.h"
#include "engine/assets/asset_type.h"

namespace qs::assets {

// Access to downloadable bundles, by group and name.
class IAssetBundlesProviderModel {
 public:
  virtual ~IAssetBundlesProviderModel() = default;

  // Loads the bundle first. Returns null if the bundle has no such asset.
  template <class T>
  Task<std::shared_ptr<T>> LoadAsset(std::string bundleGroup, std::string bundleName, std::string assetName,
                                     ProgressSink progress = {}, CancellationToken token = {}) {
    return LoadAs<T>(LoadAsset(AssetType::Of<T>(), std::move(bundleGroup), std::move(bundleName), std::move(assetName),
                               std::move(progress), std::move(token)));
  }

  virtual Task<std::shared_ptr<Object>> LoadAsset(AssetType type, std::string bundleGroup, std::string bundleName,
                                                  std::string assetName, ProgressSink progress,
                                                  CancellationToken token) = 0;
};

}  // namespace qs::assets
