/*
 * Lists and deletes what the web cache holds for one group. The constructor resolves the group's
 * folder below the cache root, and both deleting methods go through BundleFolders, whose checks
 * keep them from touching other groups.
 */
#include "client/core/assets/delivery/impl/cached_group.h"

#include <set>

#include "api/runtime/http_request.h"
#include "client/core/assets/cache/discard_file.h"
#include "client/core/assets/caching.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::assets {

// _folder is computed from the member _name because the parameter has been moved from by then.
// This relies on _name being declared before _folder.
CachedGroup::CachedGroup(const ICaching& caching, std::string name)
    : _caching(caching), _name(std::move(name)), _folder(PathBelow(caching.RootDirectory(), _name)) {}

CacheEntry CachedGroup::EntryOf(const std::string& url) const {
  CacheEntry entry(url);
  // The group is part of where the cache looks, so an entry without it would not match the files
  // of this group.
  entry.SetGroup(_name);
  return entry;
}

// A group for which nothing has been cached has no folder and yields an empty list, not an error.
std::vector<std::string> CachedGroup::BundleFolders() const {
  const IFiles& files = Platform::Get<IFiles>();
  // An empty name or "." resolves to the root, whose folders are the other groups.
  if (_name.empty() || _folder == _caching.RootDirectory() || !files.IsFolder(_folder)) return {};
  return files.ListFolders(_folder);
}

std::vector<std::string> CachedGroup::BundleFolderNames() const {
  std::vector<std::string> names;
  for (const std::string& folder : BundleFolders()) names.push_back(FileNameOf(folder));
  return names;
}

void CachedGroup::DeleteBundles(const std::function<bool(const std::string&)>& isUnwanted) const {
  for (const std::string& folder : BundleFolders()) {
    if (isUnwanted(FileNameOf(folder))) DiscardFile(folder);
  }
}

void CachedGroup::DeleteFilesExcept(std::vector<CacheEntry> kept) const {
  std::set<std::string> keptPaths;
  for (CacheEntry& entry : kept) {
    // Must precede GetCachePath, which derives the path from the entry.
    entry.SetGroup(_name);
    const std::string path = _caching.GetCachePath(entry);
    keptPaths.insert({path, api::TempDownload::GetTempPath(path)});
  }
  const IFiles& files = Platform::Get<IFiles>();
  for (const std::string& folder : BundleFolders()) {
    for (const FileInfo& file : files.ListFiles(folder)) {
      // Looks only at files directly inside each bundle folder, and leaves the folder itself even
      // if it ends up empty.
      if (!keptPaths.contains(file.Path)) DiscardFile(file.Path);
    }
  }
}

}  // namespace qs::assets
