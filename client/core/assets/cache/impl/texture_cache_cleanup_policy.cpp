/*
 * Trims the folder of cached pictures once it reaches an upper limit. The size check fills _files
 * and _size, which the deletion then uses, so it must run first. Folders left empty are removed
 * last.
 */
#include "client/core/assets/cache/impl/texture_cache_cleanup_policy.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/core/assets/caching.h"
#include "engine/files/path.h"

namespace qs::assets {

void TextureCacheCleanupPolicy::TryPerformCleanup() {
  try {
    if (!IsDiskSizeLimitReached()) return;
    DeleteOldestFiles();
    DeleteEmptyFolders(Folder());
    Log::Warn(this, "Partial Texture Cache cleanup performed.");
  } catch (const IoException& failure) {
    Log::Warn(this, "The texture cache cannot be listed: {0}", failure.Message());
  }
}

bool TextureCacheCleanupPolicy::IsDiskSizeLimitReached() {
  if (!_disk.IsFolder(Folder())) return false;
  _files = _disk.ListFiles(Folder(), CacheFileSearchPattern, IFiles::Depth::Recursive);
  _size = 0;
  for (const CacheFile& file : _files) {
    _size += file.Size;
    // Only the sum stops early; _files is already complete, so the sort still sees every file.
    if (_size >= MaxSizeThreshold) return true;
  }
  return false;
}

std::string TextureCacheCleanupPolicy::Folder() const {
  return JoinPath(_caching.RootDirectory(), kCachedTexturesFolder);
}

void TextureCacheCleanupPolicy::DeleteOldestFiles() {
  std::ranges::stable_sort(_files, {}, [](const CacheFile& file) { return file.LastAccess.Ticks(); });
  for (const CacheFile& file : _files) {
    // With files of 10 MB each, counting stops at 30 MB; two deletions bring that to 10 MB and end
    // the loop.
    if (_size <= MinSizeThreshold) return;
    // A file that cannot be deleted stays in the sum, so the next oldest goes in its place.
    if (TryDelete(file.Path)) _size -= file.Size;
  }
}

void TextureCacheCleanupPolicy::DeleteEmptyFolders(const std::string& folder) {
  // Inner folders go first, so a folder that held only empty folders is empty itself at the next
  // check.
  for (const std::string& inner : _disk.ListFolders(folder)) DeleteEmptyFolders(inner);
  if (_disk.ListFolders(folder).empty() && _disk.ListFiles(folder).empty()) TryDelete(folder);
}

bool TextureCacheCleanupPolicy::TryDelete(const std::string& path) {
  try {
    _disk.Delete(path);
    return true;
  } catch (const IoException& failure) {
    Log::Warn(this, "The texture cache cleanup skips a file: {0}", failure.Message());
    return false;
  }
}

}  // namespace qs::assets
