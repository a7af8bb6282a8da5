#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/core/assets/load_as.h"
#include "engine/assets/asset_type.h"

namespace qs::assets {

// The assets of all loaded bundles, by their location.
class IAssetBundlesService {
 public:
  virtual ~IAssetBundlesService() = default;

  // Returns null if there is no such asset or if loading fails. A failure is logged.
  template <class T>
  std::shared_ptr<T> LoadAsset(std::string_view location) {
    return AsAsset<T>(LoadAsset(location, AssetType::Of<T>()));
  }
  // Loads over several frames. A loading error fails the task.
  template <class T>
  Task<std::shared_ptr<T>> LoadAssetAsync(std::string location, CancellationToken token = {}) {
    return LoadAs<T>(LoadAssetAsync(std::move(location), AssetType::Of<T>(), std::move(token)));
  }

  virtual std::shared_ptr<Object> LoadAsset(std::string_view location, const AssetType& type) = 0;
  virtual Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type,
                                                       CancellationToken token) = 0;
};

}  // namespace qs::assets
