#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "base/object.h"
#include "client/core/assets/asset_bundles_service.h"

namespace qs::assets {

// The assets shipped with the application. A view whose template is not among them opens as a skeleton.
class PackagedAssets final : public Object, public IAssetBundlesService {
 public:
  std::shared_ptr<Object> LoadAsset(std::string_view location, const AssetType& type) override;
  Task<std::shared_ptr<Object>> LoadAssetAsync(std::string location, AssetType type, CancellationToken token) override;

 private:
  static std::shared_ptr<Object> Find(std::string_view location, const AssetType& type);
};

}  // namespace qs::assets
