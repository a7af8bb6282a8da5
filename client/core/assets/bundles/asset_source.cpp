/*
 * Hands the download and cache data of a source to its cache entry and keeps the dependencies
 * itself.
 */
#include "client/core/assets/bundles/asset_source.h"

#include <utility>

namespace qs::assets {

// The base takes the url before the name, the reverse of this constructor. Both are strings, so a
// mix-up would compile.
AssetSource::AssetSource(std::string name, std::string url, std::string group, Hash128 hash, std::uint32_t crc,
                         std::vector<std::string> dependencies)
    : CacheEntry(std::move(url), std::move(name), hash, crc), _dependencies(std::move(dependencies)) {
  SetGroup(std::move(group));
}

// Dependencies are compared in order, so the same names listed differently make two sources
// unequal.
bool AssetSource::operator==(const AssetSource& other) const {
  return Name() == other.Name() && Url() == other.Url() && Hash() == other.Hash() && Crc() == other.Crc() &&
         _dependencies == other._dependencies;
}

}  // namespace qs::assets
