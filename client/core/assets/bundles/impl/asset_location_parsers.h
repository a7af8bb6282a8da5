#pragma once

#include <optional>
#include <string>
#include <unordered_set>
#include <vector>

#include "base/object.h"
#include "client/core/assets/bundles/asset_location.h"

namespace qs::assets {

// Locations that name their bundle: "ui/icons/star" is the asset "icons/star" of the bundle "ui".
class AssetLocationParser final : public Object, public IAssetLocationParser {
 public:
  std::optional<AssetKey> ParseAssetLocation(const std::string& location) const override;
  std::string ReverseParse(const AssetKey& asset) const override { return asset.BundleName + "/" + asset.AssetName; }
};

class QsAssetLocationRepository final : public Object, public IQsAssetLocationRepository {
 public:
  std::optional<AssetKey> ParseAssetLocation(const std::string& location) const override;
  std::string ReverseParse(const AssetKey& asset) const override { return asset.BundleName + "/" + asset.AssetName; }

  void AddAssetLocations(const Bundle* bundle, const std::string& bundleName) override;
  void RemoveAssetLocations(const std::string& bundleName) override;
  std::optional<std::string> GetAssetLocation(const std::string& bundleName,
                                              const std::string& assetName) const override;

 private:
  struct AssetData {
    std::string BundleName;
    std::string AssetName;
    std::string AssetLocation;
  };

  // Null if no entry matches. The location must be in lower case.
  const AssetData* LookUp(const std::string& location) const;
  const AssetData* FirstWith(std::string AssetData::* member, const std::string& value) const;

  std::vector<AssetData> _assets;  // in the order of recording, since the first match wins
  std::unordered_set<std::string> _paths;
};

}  // namespace qs::assets
