/*
 * Fetches cache entries to disk and loads them as texts, bundles or textures. DownloadAndLoadAs
 * first asks the cache filter: a rejected entry is requested straight into memory, while an
 * accepted one goes through Download, unless it is cached, and then through the factory for its
 * type. Download shares one running task per URL. DownloadFile, which that task runs, also admits
 * just one writer per cache path.
 */
#include "client/core/assets/cache/impl/web_cache_loader.h"

#include <utility>

#include "base/progress/progress_aggregator.h"
#include "base/scope_guard.h"
#include "client/core/assets/cache/discard_file.h"
#include "client/core/assets/caching.h"
#include "client/core/assets/disk_usage_provider.h"
#include "client/core/network/web_request_connection_factory.h"
#include "engine/waits.h"

namespace qs::assets {
namespace {

Exception NoOperationFor(TypeKey type) { return Exception("Can't find operation for the type:" + type.Name()); }

// T appears in the body alone, so the instantiations have one signature and BodyRequestFor can
// return them as one function pointer type. The std::any holds a copy of the body as exactly T.
template <class T>
Task<std::any> RequestBody(const network::EngineWebRequestConnectionFactory& connections,
                           std::shared_ptr<api::HttpRequest> request, ProgressSink progress,
                           CancellationToken cancellation) {
  const auto connection = connections.Create<T>(std::move(request));
  co_await connection->Start(std::move(progress), std::move(cancellation));
  const T* body = network::BodyOf<T>(connection->Response().get());
  if (!body) throw Exception("Response is not of type IResponse<T>");
  co_return *body;
}

auto BodyRequestFor(TypeKey type) {
  if (type == TypeKey::Of<std::string>()) return RequestBody<std::string>;
  if (type == TypeKey::Of<std::shared_ptr<Bundle>>()) return RequestBody<std::shared_ptr<Bundle>>;
  if (type == TypeKey::Of<std::shared_ptr<Texture>>()) return RequestBody<std::shared_ptr<Texture>>;
  throw NoOperationFor(type);
}

}  // namespace

Task<> WebCacheLoader::Download(const ICacheEntry& given, ProgressSink progress, CancellationToken cancellation) {
  // The copy lives in the coroutine, because the caller's entry may be gone once this has been
  // suspended.
  const CacheEntry entry(given);
  if (_caching.IsCached(entry)) co_return progress(1);

  // A download of the same URL may be for another group or version. It then leaves no file for this entry.
  bool isOwnDownload = false;
  const AsyncOperationFactory<> start = [&](ProgressSink sharedProgress, CancellationToken sharedCancellation) {
    isOwnDownload = true;
    return DownloadFile(entry, std::move(sharedProgress), std::move(sharedCancellation));
  };
  // Suppose group A is downloading a URL when group B asks for it. B joins, finds no file at its
  // own path and goes round again to start its own download. A failure or cancellation leaves the
  // loop as an exception and is not retried. Space is checked in each round, since the joined
  // download has used some.
  do {
    if (_diskUsage.IsOutOfSpace()) throw OutOfSpaceException("Not enough space on disk to download " + entry.Name());
    co_await _downloads->GetOrCreateTask(entry.Url(), progress, cancellation, start);
  } while (!isOwnDownload && !_caching.IsCached(entry));
}

Task<> WebCacheLoader::Read(const ICacheEntry& entry, ProgressSink progress, CancellationToken cancellation) {
  return Download(entry, std::move(progress), std::move(cancellation));
}

// Takes the entry by value: the shared task goes on for the other callers when the one that
// started it cancels.
Task<> WebCacheLoader::DownloadFile(CacheEntry entry, ProgressSink progress, CancellationToken cancellation) {
  // Resolving the path first makes an entry with a refused name fail before headers are fetched or
  // a request is sent.
  const std::string path = _caching.GetCachePath(entry);
  const auto request = std::make_shared<api::DownloadRequest>(entry.Url(), path);
  request->AddHeaders(co_await GetHeaders(entry));

  // Two downloads must not share a temporary file. A cancelled one deletes it a frame later, and two URLs can have the
  // same path.
  while (!_pathsBeingWritten.insert(path).second) co_await NextFrame(cancellation);
  // Frees the path on failure and cancellation too, or later downloads to it would wait forever.
  // The connection is declared after the guard and so is destroyed before the path is freed.
  const ScopeGuard release([&] { _pathsBeingWritten.erase(path); });
  // During the wait, a download from another URL may have completed this very file.
  if (_caching.IsCached(entry)) co_return progress(1);

  const auto connection = _connections.Create(request, _allowDownloadResumptions);
  try {
    co_await connection->Start(std::move(progress), std::move(cancellation));
  } catch (...) {
    // Without resumption the partial file is useless, and it may be what has filled the disk.
    if (!_allowDownloadResumptions) DiscardFile(api::TempDownload::GetTempPath(path));
    throw;
  }
}

Task<std::any> WebCacheLoader::DownloadAndLoadAs(TypeKey type, const ICacheEntry& given, ProgressSink progress,
                                                 CancellationToken cancellation) {
  const CacheEntry entry(given);
  if (!_caching.CacheFilter()(entry)) co_return co_await DownloadWithoutCaching(type, entry, progress, cancellation);

  const std::string path = _caching.GetCachePath(entry);
  // Taken before the IsCached check and held until the coroutine ends, so it covers both download
  // and load. If the program ends in between, the mark stays on disk, and the next load fetches
  // the bundle again instead of opening that file.
  const auto mark = type == TypeKey::Of<std::shared_ptr<Bundle>>() ? _loads->Mark(path) : nullptr;
  if (!_caching.IsCached(entry)) {
    // Half a download reports 0.495, a whole one 0.99, and loading adds the last 0.01. For a
    // cached file, loading alone spans the whole range.
    ProgressAggregator steps(progress);
    co_await Download(entry, steps.Add(DownloadProgressWeight), cancellation);
    progress = steps.Add(LoadFileProgressWeight);
  }
  // A file whose load fails is removed, so the next attempt downloads it afresh. A cancelled load
  // leaves the file if another load still needs it.
  co_return co_await _loads->Watch(path, LoadFromFileAs(type, path, entry.Crc(), progress, cancellation));
}

Task<std::any> WebCacheLoader::DownloadWithoutCaching(TypeKey type, CacheEntry entry, ProgressSink progress,
                                                      CancellationToken cancellation) {
  // Chosen first, so that an unsupported type fails before headers are fetched.
  const auto requestBody = BodyRequestFor(type);
  const auto request = std::make_shared<api::HttpRequest>();
  request->Url = entry.Url();
  request->AddHeaders(co_await GetHeaders(entry));
  co_return co_await requestBody(_connections, request, std::move(progress), std::move(cancellation));
}

// Not a coroutine, so an unknown type has to be wrapped in a failed task to reach the caller like
// other failures. The moves inside the loop run at most once, as they are part of the return.
Task<std::any> WebCacheLoader::LoadFromFileAs(TypeKey type, std::string path, std::uint32_t crc, ProgressSink progress,
                                              CancellationToken cancellation) {
  for (const auto& factory : _factories) {
    if (factory->ResultType() != type) continue;
    return factory->Create(std::move(path), crc, std::move(progress), std::move(cancellation));
  }
  return Task<std::any>::FromFailure(std::make_exception_ptr(NoOperationFor(type)));
}

}  // namespace qs::assets
