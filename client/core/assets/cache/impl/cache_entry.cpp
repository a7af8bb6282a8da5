/*
 * Builds cache entries by delegation: every constructor here ends in the one that takes name, hash
 * and CRC, which leaves group and extension empty.
 */
#include "client/core/assets/cache/cache_entry.h"

#include <utility>

#include "client/core/assets/asset_file_name.h"

namespace qs::assets {

CacheEntry::CacheEntry(const std::string& url, std::string extension) : CacheEntry(url, Hash128::Of(url)) {
  _extension = std::move(extension);
}

CacheEntry::CacheEntry(const std::string& url, Hash128 hash, std::uint32_t crc)
    : CacheEntry(url, AssetFileName(url), hash, crc) {}

CacheEntry::CacheEntry(std::string url, std::string name, Hash128 hash, std::uint32_t crc)
    : _url(std::move(url)), _hash(hash), _name(std::move(name)), _crc(crc) {}

CacheEntry::CacheEntry(const ICacheEntry& other) : CacheEntry(other.Url(), other.Name(), other.Hash(), other.Crc()) {
  // The delegated constructor takes neither group nor extension, so both are copied here.
  _group = other.Group();
  _extension = other.Extension();
}

}  // namespace qs::assets
