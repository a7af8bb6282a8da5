#pragma once

#include <functional>
#include <string>

namespace qs::assets {

class ICacheEntry;

// Tells whether an entry is kept on disk.
using ICacheFilter = std::function<bool(const ICacheEntry&)>;

// The location of downloaded files on disk: root/group/name/hash.extension. Groups and names come from servers, so
// every operation throws IoException for one that leads out of its parent folder.
class ICaching {
 public:
  virtual ~ICaching() = default;

  virtual const std::string& RootDirectory() const = 0;
  virtual const ICacheFilter& CacheFilter() const = 0;

  virtual std::string GetCachePath(const ICacheEntry& entry) const = 0;
  // Only tests that the file exists. A corrupt file is noticed when it is loaded.
  virtual bool IsCached(const ICacheEntry& entry) const = 0;

  // The deletions do nothing if there is nothing to delete.
  virtual void ClearAll() = 0;
  virtual void DeleteFileFromCache(const ICacheEntry& entry) = 0;
  virtual void DeleteCacheGroup(const std::string& group) = 0;
  // Deletes the other versions of the entry, and all its unfinished downloads.
  virtual void DeleteOldVersions(const ICacheEntry& entry) = 0;
  virtual void ClearAllCachedVersions(const ICacheEntry& entry) = 0;
};

}  // namespace qs::assets
