/*
 * Gets a game's files in two stages that must run in this order. GetAssets fetches the manifest
 * and fills the configuration model with the archives it lists, and DownloadAssets reads that
 * model and fetches what is missing. The model is the only link between the two.
 */
#include "client/features/script_slots/loading/impl/pellacor_assets_loader.h"

#include <exception>
#include <memory>
#include <utility>
#include <vector>

#include "base/progress/progress_aggregator.h"
#include "base/when_all.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/web_cache_decompressed_loader.h"
#include "client/core/assets/caching.h"
#include "client/features/script_slots/loading/impl/pellacor_loading_exception.h"
#include "client/features/script_slots/loading/impl/pellacor_native_loader.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::script_slots {

Task<> PellacorAssetsLoader::GetAssets(std::string gameName, std::string pellacorUrl, std::string gameCachePath,
                                       ProgressSink progress, CancellationToken cancellation) {
  IFiles& files = Platform::Get<IFiles>();
  const std::string group = _configurationModel.CacheGroup() + "/" + gameName;
  const PellacorManifestPath manifest =
      PellacorNativeLoader::RetrieveManifestDownloadDescription(pellacorUrl, gameCachePath);
  assets::CacheEntry manifestEntry(manifest.Remote);
  manifestEntry.SetGroup(group);
  // Both copies are needed: the entry in the cache and the file in the game's folder. If either is
  // gone, the manifest is fetched again and the local file replaced.
  if (!_caching.IsCached(manifestEntry) || !files.IsFile(manifest.Local)) {
    co_await _webCache.Download(manifestEntry, progress, cancellation);
    files.Replace(manifest.Local, files.Read(_caching.GetCachePath(manifestEntry)));
  }

  std::vector<PellacorAssetInfo> assets;
  try {
    assets = co_await PellacorNativeLoader::RetrieveAssetDownloadDescription(pellacorUrl, gameCachePath);
  } catch (...) {
    _caching.DeleteFileFromCache(manifestEntry);  // the manifest may be damaged, so the next attempt needs a new one
    throw;
  }
  // Happens only once the new list has been read, so a damaged manifest leaves the previous list
  // in place.
  _configurationModel.ClearActiveAssets();
  for (const PellacorAssetInfo& each : assets) {
    const auto archive =
        std::make_shared<assets::CacheEntry>(each.Remote, Hash128::Of(each.Remote), each.CrcCompressed);
    archive->SetGroup(group);
    _configurationModel.AddAsset(archive, each.Local, each.Downloaded);
  }
  // Completes the progress even if the manifest was cached and no download has reported anything.
  progress(1);
}

Task<> PellacorAssetsLoader::DownloadAssets(ProgressSink progress, CancellationToken cancellation) {
  const std::vector<slots::SlotAssetInfo> assets = _configurationModel.ActiveSlotRequiredAssets();
  // Follows the caller's token but can also be cancelled alone, so one failed download stops the
  // others without cancelling the caller.
  const CancellationSource others({cancellation});
  ProgressAggregator parts(std::move(progress));
  std::vector<Task<>> downloads;
  for (const slots::SlotAssetInfo& each : assets) {
    if (each.Downloaded) continue;
    // Every listed file has the same weight whatever its size: with four files, each counts for
    // 0.25.
    downloads.push_back(_webCache.DownloadAndDecompress(*each.CompressedFile, each.UncompressedLocation,
                                                        parts.Add(1.0f / static_cast<float>(assets.size())),
                                                        others.Token()));
  }
  try {
    co_await WhenAllOrCancel(std::move(downloads), others);
  } catch (const OperationCancelledException&) {
    // A cancellation passes through unchanged, so that callers can tell it from a failure. Other
    // errors are wrapped with a general code and keep the original as their cause.
    throw;
  } catch (...) {
    const std::exception_ptr failure = std::current_exception();
    throw PellacorLoadingException(PellacorErrorCodes::General, MessageOf(failure), failure);
  }
}

}  // namespace qs::script_slots
