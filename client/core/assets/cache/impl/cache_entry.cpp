#include "client/core/assets/cache/cache_entry.h"

#include <utility>

#include "engine/files/path.h"

namespace qs::assets {
namespace {

std::string EntryNameOf(const std::string& url) {
  const std::string segment = FileNameOf(url);
  return segment.substr(0, segment.rfind('.'));
}

}  // namespace

CacheEntry::CacheEntry(const std::string& url, std::string extension) : CacheEntry(url, Hash128::Of(url)) {
  _extension = std::move(extension);
}

CacheEntry::CacheEntry(const std::string& url, Hash128 hash, std::uint32_t crc)
    : CacheEntry(url, EntryNameOf(url), hash, crc) {}

CacheEntry::CacheEntry(std::string url, std::string name, Hash128 hash, std::uint32_t crc)
    : _url(std::move(url)), _hash(hash), _name(std::move(name)), _crc(crc) {}

CacheEntry::CacheEntry(const ICacheEntry& other) : CacheEntry(other.Url(), other.Name(), other.Hash(), other.Crc()) {
  _group = other.Group();
  _extension = other.Extension();
}

}  // namespace qs::assets
