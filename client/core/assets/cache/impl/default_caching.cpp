/*
 * Lays out the web cache on disk and deletes parts of it. A file lies under the root in a folder
 * for its group, then one for its name, and is itself named by hash and extension, so several
 * versions of one entry can lie side by side. All lookups and deletions build their paths from
 * these same helpers.
 */
#include "client/core/assets/cache/default_caching.h"

#include "client/core/assets/asset_file_name.h"
#include "client/core/assets/cache/cache_entry.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::assets {
namespace {

// An empty name, "." or "a/.." resolves to the parent folder, which holds other entries' files too.
bool IsOwnFolder(const std::string& parent, const std::string& name) {
  return !name.empty() && PathBelow(parent, name) != parent;
}

}  // namespace

std::string DefaultCaching::NameFolder(const ICacheEntry& entry) const {
  return PathBelow(PathBelow(_root, entry.Group()), entry.Name());
}

std::string DefaultCaching::GetCachePath(const ICacheEntry& entry) const {
  // Group G, name N, hash H and extension png give G/N/H.png below the root.
  const std::string extension = entry.Extension().empty() ? DefaultCacheExtension : entry.Extension();
  return PathBelow(NameFolder(entry), entry.Hash().ToString() + '.' + extension);
}

bool DefaultCaching::IsCached(const ICacheEntry& entry) const {
  // An entry that the filter rejects counts as not cached, even when its file exists.
  return _filter(entry) && Platform::Get<IFiles>().IsFile(GetCachePath(entry));
}

void DefaultCaching::ClearAll() { Platform::Get<IFiles>().Delete(_root); }

void DefaultCaching::DeleteFileFromCache(const ICacheEntry& entry) {
  Platform::Get<IFiles>().Delete(GetCachePath(entry));
}

void DefaultCaching::DeleteCacheGroup(const std::string& group) {
  if (IsOwnFolder(_root, group)) Platform::Get<IFiles>().Delete(PathBelow(_root, group));
}

void DefaultCaching::DeleteOldVersions(const ICacheEntry& entry) {
  IFiles& files = Platform::Get<IFiles>();
  const std::string folder = NameFolder(entry);
  if (!files.IsFolder(folder)) return;
  for (const FileInfo& file : files.ListFiles(folder)) {
    if (AssetFileName(file.Path) != entry.Hash().ToString()) files.Delete(file.Path);
  }
}

void DefaultCaching::ClearAllCachedVersions(const ICacheEntry& entry) {
  IFiles& files = Platform::Get<IFiles>();
  const std::string folder = NameFolder(entry);
  if (!files.IsFolder(folder)) return;
  // When the name leads back to the group's folder, that folder must stay, so the listed files are
  // deleted one by one.
  if (IsOwnFolder(PathBelow(_root, entry.Group()), entry.Name())) return files.Delete(folder);
  for (const FileInfo& file : files.ListFiles(folder)) files.Delete(file.Path);
}

}  // namespace qs::assets
