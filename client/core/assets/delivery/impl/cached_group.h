#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/core/assets/cache/cache_entry.h"

namespace qs::assets {

class ICaching;

// One group's folder in the web cache, which holds a folder for each bundle.
class CachedGroup {
 public:
  // Throws IoException for a name that leads out of the cache.
  CachedGroup(const ICaching& caching, std::string name);

  CacheEntry EntryOf(const std::string& url) const;
  std::vector<std::string> BundleFolderNames() const;

  // Both log and skip what cannot be deleted: they run during every start, which an old file must not stop.
  void DeleteBundles(const std::function<bool(const std::string& folderName)>& isUnwanted) const;
  // Also keeps the running downloads of these entries.
  void DeleteFilesExcept(std::vector<CacheEntry> kept) const;

 private:
  std::vector<std::string> BundleFolders() const;

  const ICaching& _caching;
  const std::string _name;
  const std::string _folder;
};

}  // namespace qs::assets
