#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "client/core/assets/load_as.h"
#include "engine/assets/asset_type.h"

namespace qs {
class Bundle;
}

namespace qs::assets {

// A bundle in memory.
class IBundle {
 public:
  virtual ~IBundle() = default;

  virtual const std::string& Name() const = 0;

  // These never return null: a missing asset fails with AssetNotFoundException, a disposed bundle with
  // BundleDisposedException.
  template <class T>
  std::shared_ptr<T> LoadAsset(const std::string& assetName) {
    return AsAsset<T>(LoadAsset(assetName, AssetType::Of<T>()));
  }
  template <class T>
  Task<std::shared_ptr<T>> LoadAssetAsync(std::string assetName, ProgressSink progress = {},
                                          CancellationToken token = {}) {
    return LoadAs<T>(LoadAssetAsync(std::move(assetName), AssetType::Of<T>(), std::move(progress), std::move(token)));
  }
  virtual std::shared_ptr<Object> LoadAsset(const std::string& assetName, const AssetType& type) = 0;
  virtual Task<std::shared_ptr<Object>> LoadAssetAsync(std::string assetName, AssetType type, ProgressSink progress,
                                                       CancellationToken token) = 0;

  virtual bool HasAsset(const std::string& assetName) const = 0;
  // File names in lower case, without folder and extension.
  virtual std::vector<std::string> GetAllAssetNames() const = 0;
};

class IDisposableBundle : public IBundle {
 public:
  // Cancels the running loads. unloadAllAssets also destroys the assets that were loaded from the bundle.
  virtual void Dispose(bool unloadAllAssets) = 0;
};

// Implemented by the bundles that were read from a file.
class IRawBundleReader {
 public:
  virtual ~IRawBundleReader() = default;
  virtual const std::shared_ptr<Bundle>& RawBundle() const = 0;
};

}  // namespace qs::assets
