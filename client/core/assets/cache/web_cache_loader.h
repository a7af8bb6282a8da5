#pragma once

#include <any>
#include <cstdint>
#include <string>
#include <utility>

#include "base/cancellation.h"
#include "base/exception.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"
#include "base/type_key.h"

namespace qs::assets {

class ICacheEntry;

class OutOfSpaceException : public ExceptionOf<OutOfSpaceException, IoException> {
  using ExceptionOf::ExceptionOf;
};

// Downloads remote files into the web cache. All operations copy the entry, so it may be a temporary. Main thread only;
// progress is reported there too.
class IBaseWebCacheLoader {
 public:
  virtual ~IBaseWebCacheLoader() = default;

  // Completes at once for a cached entry. Callers of one URL share one download, which stops when all have cancelled. A
  // caller that cancels alone learns of it when the download ends. Fails with OutOfSpaceException if the disk is full.
  virtual Task<> Download(const ICacheEntry& entry, ProgressSink progress = {},
                          CancellationToken cancellation = {}) = 0;
  // These cancel downloads for all their callers.
  virtual void CancelAll() = 0;
  virtual void Cancel(const ICacheEntry& entry) = 0;
};

class IWebCacheReader {
 public:
  virtual ~IWebCacheReader() = default;

  // The same as IBaseWebCacheLoader::Download.
  virtual Task<> Read(const ICacheEntry& entry, ProgressSink progress = {}, CancellationToken cancellation = {}) = 0;
};

// Also turns cached files into objects. T is std::string, std::shared_ptr<Bundle> or std::shared_ptr<Texture>:
//
//   const auto bundle = co_await _cache.DownloadAndLoad<std::shared_ptr<Bundle>>(entry, progress, cancellation);
class IWebCacheLoader : public IBaseWebCacheLoader, public IWebCacheReader {
 public:
  virtual bool AllowDownloadResumptions() const = 0;
  virtual void SetAllowDownloadResumptions(bool allow) = 0;

  // If the load fails or is cancelled, the cached file is deleted, and the next call downloads it again.
  template <class T>
  Task<T> DownloadAndLoad(const ICacheEntry& entry, ProgressSink progress = {}, CancellationToken cancellation = {}) {
    return Typed<T>(DownloadAndLoadAs(TypeKey::Of<T>(), entry, std::move(progress), std::move(cancellation)));
  }
  // A CRC of 0 skips the check.
  template <class T>
  Task<T> LoadFromFile(const std::string& path, std::uint32_t crc = 0, ProgressSink progress = {},
                       CancellationToken cancellation = {}) {
    return Typed<T>(LoadFromFileAs(TypeKey::Of<T>(), path, crc, std::move(progress), std::move(cancellation)));
  }

 protected:
  // The result holds a value of exactly that type.
  virtual Task<std::any> DownloadAndLoadAs(TypeKey type, const ICacheEntry& entry, ProgressSink progress,
                                           CancellationToken cancellation) = 0;
  virtual Task<std::any> LoadFromFileAs(TypeKey type, std::string path, std::uint32_t crc, ProgressSink progress,
                                        CancellationToken cancellation) = 0;

 private:
  template <class T>
  static Task<T> Typed(Task<std::any> loading) {
    co_return std::any_cast<T>(co_await std::move(loading));
  }
};

}  // namespace qs::assets
