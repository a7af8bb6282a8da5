/*
 * Joins the web cache loader with unpacking. Downloads and their cancellation are passed to the
 * shared loader, while unpacking uses a task factory and a record of loads that belong to this
 * object.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/assets/cache/impl/cached_file_loads.h"
#include "client/core/assets/cache/impl/loading_tasks.h"
#include "client/core/assets/cache/web_cache_decompressed_loader.h"

namespace qs::assets {

class ICaching;

class WebCacheDecompressedLoader final : public Object, public IWebCacheDecompressedLoader {
 public:
  // The two weights add up to 1, so downloading counts nine times as much as unpacking.
  static constexpr float DownloadProgressWeight = 0.9f;
  static constexpr float DecompressProgressWeight = 0.1f;

  Task<> DownloadAndDecompress(const ICacheEntry& entry, std::string targetLocation, ProgressSink progress,
                               CancellationToken cancellation) override;
  Task<> Decompress(const ICacheEntry& entry, std::string targetLocation, ProgressSink progress,
                    CancellationToken cancellation) override;

  // This is not a coroutine: it hands on the loader's own task, so errors and cancellation arrive
  // unchanged.
  Task<> Download(const ICacheEntry& entry, ProgressSink progress, CancellationToken cancellation) override {
    return _loader.Read(entry, std::move(progress), std::move(cancellation));
  }
  // This reaches the loader's work only; unpacking that has begun heeds the token given by its
  // caller.
  void CancelAll() override { _loader.CancelAll(); }
  void Cancel(const ICacheEntry& entry) override { _loader.Cancel(entry); }

 private:
  IWebCacheLoader& _loader = Inject<IWebCacheLoader>();
  ICaching& _caching = Inject<ICaching>();
  const std::shared_ptr<UnzipTaskFactory> _unzip = Make<UnzipTaskFactory>();
  const std::shared_ptr<CachedFileLoads> _loads = Make<CachedFileLoads>();
};

}  // namespace qs::assets
