/*
 * Declares a loader that keeps downloaded entries on disk and turns them into objects through
 * factories chosen by result type. Download and Read just fetch the file, and the protected
 * methods do the type-erased loading on top of that. The shared state has two kinds of key:
 * _downloads goes by URL, while _loads and _pathsBeingWritten go by cache path. A subclass can add
 * request headers through GetHeaders.
 */
#pragma once

#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "api/runtime/http_request.h"
#include "base/cached_tasks_storage.h"
#include "base/container.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/impl/cached_file_loads.h"
#include "client/core/assets/cache/impl/loading_tasks.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/wiring/model.h"

namespace qs::network {
class EngineWebRequestConnectionFactory;
}

namespace qs::assets {

class ICaching;
class IDiskUsageProvider;

class WebCacheLoader : public Object, public IWebCacheLoader, public IDisposable {
 public:
  // The two weights add up to 1, so a download followed by a load ends at 1.
  static constexpr float DownloadProgressWeight = 0.99f;
  static constexpr float LoadFileProgressWeight = 0.01f;

  // Of several factories for one type, the first is used.
  using Factories = std::vector<std::shared_ptr<ILoadingTaskFactory>>;
  explicit WebCacheLoader(Factories factories) : _factories(std::move(factories)) {}

  bool AllowDownloadResumptions() const final { return _allowDownloadResumptions; }
  // The flag is read when a connection is created and again when it fails, so a change also
  // affects downloads under way.
  void SetAllowDownloadResumptions(bool allow) final { _allowDownloadResumptions = allow; }

  Task<> Download(const ICacheEntry& entry, ProgressSink progress, CancellationToken cancellation) final;
  Task<> Read(const ICacheEntry& entry, ProgressSink progress, CancellationToken cancellation) final;
  // Reaches the shared downloads. Loads from a file and uncached requests end through the tokens
  // passed to them.
  void CancelAll() final { _downloads->CancelAll(); }
  // Goes by URL, so it also stops a download of that URL for another group or version.
  void Cancel(const ICacheEntry& entry) final { _downloads->Cancel(entry.Url()); }
  void Dispose() override { CancelAll(); }

 protected:
  Task<std::any> DownloadAndLoadAs(TypeKey type, const ICacheEntry& entry, ProgressSink progress,
                                   CancellationToken cancellation) final;
  Task<std::any> LoadFromFileAs(TypeKey type, std::string path, std::uint32_t crc, ProgressSink progress,
                                CancellationToken cancellation) final;

  // The extra request headers of the entry's download.
  virtual Task<api::NameValues> GetHeaders(CacheEntry entry) { return Task<api::NameValues>::FromResult(); }

 private:
  Task<> DownloadFile(CacheEntry entry, ProgressSink progress, CancellationToken cancellation);
  Task<std::any> DownloadWithoutCaching(TypeKey type, CacheEntry entry, ProgressSink progress,
                                        CancellationToken cancellation);

  const Factories _factories;
  ICaching& _caching = Inject<ICaching>();
  network::EngineWebRequestConnectionFactory& _connections = Inject<network::EngineWebRequestConnectionFactory>();
  IDiskUsageProvider& _diskUsage = Inject<IDiskUsageProvider>();

  const std::shared_ptr<CachedTasksStorage<std::string>> _downloads =
      Make<CachedTasksStorage<std::string>>();  // by URL
  const std::shared_ptr<CachedFileLoads> _loads = Make<CachedFileLoads>();
  // Needed beside _downloads, where two URLs are two separate tasks even if both lead to one path.
  std::unordered_set<std::string> _pathsBeingWritten;
  bool _allowDownloadResumptions = false;
};

}  // namespace qs::assets
