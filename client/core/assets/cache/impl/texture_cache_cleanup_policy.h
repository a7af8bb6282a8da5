#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/container.h"
#include "engine/files/files.h"

namespace qs::assets {

class ICaching;

// The cache group of downloaded pictures.
inline constexpr const char* kCachedTexturesFolder = "CachedTextures";

// Keeps the downloaded pictures small on disk by deleting the least recently used ones.
class TextureCacheCleanupPolicy final : public Object {
 public:
  static constexpr const char* CacheFileSearchPattern = "*.cache";
  static constexpr std::int64_t MaxSizeThreshold = 25'000'000;
  static constexpr std::int64_t MinSizeThreshold = 10'000'000;

  // Runs during the start, so it logs file errors instead of throwing them.
  void TryPerformCleanup();
  bool IsDiskSizeLimitReached();

 private:
  using CacheFile = FileInfo;

  std::string Folder() const;
  void DeleteOldestFiles();
  void DeleteEmptyFolders(const std::string& folder);
  bool TryDelete(const std::string& path);

  ICaching& _caching = Inject<ICaching>();
  IFiles& _disk = Inject<IFiles>();
  std::vector<CacheFile> _files;
  // Counted only up to the limit, so one clean-up deletes about 15 MB however large the folder is.
  std::int64_t _size = 0;
};

}  // namespace qs::assets
