#pragma once

#include <exception>
#include <string>

#include "client/core/assets/cache/web_cache_loader.h"

namespace qs::assets {

// Any failure of an extraction except a cancellation. It has the message of its cause.
class UnzipException : public ExceptionOf<UnzipException> {
 public:
  UnzipException() = default;
  explicit UnzipException(const std::exception_ptr& inner) : ExceptionOf(MessageOf(inner), inner) {}
};

// Downloads zip files into the web cache and extracts them. The target is a folder, or one file if its name has an
// extension. The zip file stays cached, unless the extraction fails or is cancelled.
class IWebCacheDecompressedLoader : public IBaseWebCacheLoader {
 public:
  virtual Task<> DownloadAndDecompress(const ICacheEntry& entry, std::string targetLocation, ProgressSink progress = {},
                                       CancellationToken cancellation = {}) = 0;
  // For an entry that is cached already.
  virtual Task<> Decompress(const ICacheEntry& entry, std::string targetLocation, ProgressSink progress = {},
                            CancellationToken cancellation = {}) = 0;
};

}  // namespace qs::assets
