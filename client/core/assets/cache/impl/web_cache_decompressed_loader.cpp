/*
 * Downloads an archive into the web cache and unpacks it from there to a target, with one progress
 * value for both steps.
 */
#include "client/core/assets/cache/impl/web_cache_decompressed_loader.h"

#include <utility>

#include "base/progress/progress_aggregator.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/caching.h"

namespace qs::assets {

Task<> WebCacheDecompressedLoader::DownloadAndDecompress(const ICacheEntry& given, std::string targetLocation,
                                                         ProgressSink progress, CancellationToken cancellation) {
  // The caller's entry may be gone when the coroutine resumes after the download, so it works on a
  // copy.
  const CacheEntry entry(given);
  ProgressAggregator steps(std::move(progress));
  // Unpacking reads the cached file, so the download must finish first; if it fails or is
  // cancelled, nothing is unpacked.
  co_await Download(entry, steps.Add(DownloadProgressWeight), cancellation);
  co_await Decompress(entry, std::move(targetLocation), steps.Add(DecompressProgressWeight), cancellation);
}

Task<> WebCacheDecompressedLoader::Decompress(const ICacheEntry& entry, std::string targetLocation,
                                              ProgressSink progress, CancellationToken cancellation) {
  const std::string path = _caching.GetCachePath(entry);
  co_await _loads->Watch(path, _unzip->Create(path, std::move(targetLocation), entry.Crc(), progress, cancellation));
}

}  // namespace qs::assets
