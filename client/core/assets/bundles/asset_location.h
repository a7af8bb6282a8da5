#pragma once

#include <compare>
#include <optional>
#include <string>

namespace qs {
class Bundle;
}

namespace qs::assets {

// An asset of a bundle.
struct AssetKey {
  std::string AssetName;
  std::string BundleName;

  friend auto operator<=>(const AssetKey&, const AssetKey&) = default;
};

// Defines the syntax of asset locations.
class IAssetLocationParser {
 public:
  virtual ~IAssetLocationParser() = default;

  virtual std::optional<AssetKey> ParseAssetLocation(const std::string& location) const = 0;
  virtual std::string ReverseParse(const AssetKey& asset) const = 0;
};

// The application's locations: the path or the file name of an asset in a loaded bundle, in any case. Every text
// parses. An unknown one gives its file name as both names, so its load fails with BundleNotCachedException.
class IQsAssetLocationRepository : public IAssetLocationParser {
 public:
  // Records the paths of the bundle's assets; does nothing for null. The first bundle to record a path keeps it.
  virtual void AddAssetLocations(const Bundle* bundle, const std::string& bundleName) = 0;
  virtual void RemoveAssetLocations(const std::string& bundleName) = 0;
  // Returns the path of the asset in that bundle, or else in any other bundle.
  virtual std::optional<std::string> GetAssetLocation(const std::string& bundleName,
                                                      const std::string& assetName) const = 0;
};

}  // namespace qs::assets
