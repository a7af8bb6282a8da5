/*
 * Turns location strings into pairs of asset and bundle name, in two ways. One parser takes the
 * bundle from the first piece of the path. The other searches the paths recorded for each bundle
 * and falls back to the file name. Its list of records and its set of paths must change together,
 * since a lookup trusts the set before it scans the list.
 */
#include "client/core/assets/bundles/impl/asset_location_parsers.h"

#include <algorithm>

#include "base/text.h"
#include "client/core/assets/asset_file_name.h"
#include "engine/assets/bundle.h"

namespace qs::assets {

std::optional<AssetKey> AssetLocationParser::ParseAssetLocation(const std::string& location) const {
  std::vector<std::string> pieces = Split(location, '/');
  std::erase(pieces, "");
  // A bundle name alone, such as "ui" or "ui/", names no asset.
  if (pieces.size() < 2) return std::nullopt;
  // For "ui/icons/star" the first piece has 2 characters, so the asset name starts at index 3:
  // "icons/star".
  return AssetKey{.AssetName = location.substr(pieces[0].size() + 1), .BundleName = pieces[0]};
}

std::optional<AssetKey> QsAssetLocationRepository::ParseAssetLocation(const std::string& location) const {
  const std::string lower = ToLower(location);
  if (const AssetData* asset = LookUp(lower)) return AssetKey{asset->AssetName, asset->BundleName};
  // An unknown location still gives a key, with its file name as both asset and bundle, so this
  // parser never returns an empty result.
  return AssetKey{AssetFileName(lower), AssetFileName(lower)};
}

void QsAssetLocationRepository::AddAssetLocations(const Bundle* bundle, const std::string& bundleName) {
  if (!bundle) return;
  for (const std::string& path : bundle->AssetPaths()) {
    // A path that is already recorded stays with the bundle that brought it first.
    if (_paths.insert(path).second) _assets.push_back({bundleName, AssetFileName(path), path});
  }
}

void QsAssetLocationRepository::RemoveAssetLocations(const std::string& bundleName) {
  // The paths go first, while the records that list them still exist. A path left in the set would
  // be skipped when the bundle is added again.
  for (const AssetData& asset : _assets) {
    if (asset.BundleName == bundleName) _paths.erase(asset.AssetLocation);
  }
  std::erase_if(_assets, [&](const AssetData& asset) { return asset.BundleName == bundleName; });
}

std::optional<std::string> QsAssetLocationRepository::GetAssetLocation(const std::string& bundleName,
                                                                       const std::string& assetName) const {
  const std::string lower = ToLower(assetName);
  for (const AssetData& asset : _assets) {
    if (asset.BundleName == bundleName && asset.AssetName == lower) return asset.AssetLocation;
  }
  // Without a match in the given bundle, a record of another bundle will do.
  const AssetData* elsewhere = LookUp(lower);
  return elsewhere ? std::optional(elsewhere->AssetLocation) : std::nullopt;
}

// Tries the full path, then the asset name, then the file name of the location.
const QsAssetLocationRepository::AssetData* QsAssetLocationRepository::LookUp(const std::string& location) const {
  if (_paths.contains(location)) return FirstWith(&AssetData::AssetLocation, location);
  if (const AssetData* named = FirstWith(&AssetData::AssetName, location)) return named;
  return FirstWith(&AssetData::AssetName, AssetFileName(location));
}

// The pointer leads into the vector, so it holds only until records are added or removed.
const QsAssetLocationRepository::AssetData* QsAssetLocationRepository::FirstWith(std::string AssetData::* member,
                                                                                 const std::string& value) const {
  const auto found = std::ranges::find(_assets, value, member);
  return found == _assets.end() ? nullptr : &*found;
}

}  // namespace qs::assets
