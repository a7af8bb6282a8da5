/*
 * Declares the cache on disk: it maps an entry to a path below one root directory, tells whether
 * that file exists there, and deletes by entry, by group or completely.
 */
#pragma once

#include <string>
#include <utility>

#include "base/object.h"
#include "client/core/assets/caching.h"

namespace qs::assets {

class DefaultCaching final : public Object, public ICaching {
 public:
  // Stands in for the extension of an entry that has none.
  static constexpr const char* DefaultCacheExtension = "cache";
  // The default filter accepts every entry.
  static bool AlwaysCacheFilter(const ICacheEntry&) { return true; }

  explicit DefaultCaching(std::string rootDirectory, ICacheFilter filter = AlwaysCacheFilter)
      : _root(std::move(rootDirectory)), _filter(std::move(filter)) {}

  const std::string& RootDirectory() const override { return _root; }
  const ICacheFilter& CacheFilter() const override { return _filter; }
  // The filter may be replaced later, whereas the root is fixed at construction, so paths already
  // handed out keep their root.
  void SetCacheFilter(ICacheFilter filter) { _filter = std::move(filter); }

  std::string GetCachePath(const ICacheEntry& entry) const override;
  bool IsCached(const ICacheEntry& entry) const override;

  void ClearAll() override;
  void DeleteFileFromCache(const ICacheEntry& entry) override;
  void DeleteCacheGroup(const std::string& group) override;
  void DeleteOldVersions(const ICacheEntry& entry) override;
  void ClearAllCachedVersions(const ICacheEntry& entry) override;

 private:
  std::string NameFolder(const ICacheEntry& entry) const;

  const std::string _root;
  ICacheFilter _filter;
};

}  // namespace qs::assets
