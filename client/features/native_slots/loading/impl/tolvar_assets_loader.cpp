/*
 * Brings the archives of the open game onto the disk and unpacks them. SetRequiredAssets fills the
 * shared configuration model and must come first, since LoadAndUnzip and GetAssetPaths take their
 * list from that model. Each archive has a task of its own that runs Download and then Unzip, and
 * both report their start, end and failure to analytics.
 */
#include "client/features/native_slots/loading/impl/tolvar_assets_loader.h"

#include <utility>

#include "api/games_play/records.h"
#include "base/progress/progress_aggregator.h"
#include "base/when_all.h"
#include "client/core/assets/caching.h"
#include "client/features/native_slots/tolvar_asset_loading_analytics.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::native_slots {

TolvarAssetsLoader::TolvarAssetsLoader() : _root(JoinPath(Platform::Get<Folders>().Persistent, "TOLVAR/Assets")) {}

void TolvarAssetsLoader::RegisterAssetPathPolicy(std::shared_ptr<IAssetPathPolicy> policy) {
  _assetPathPolicies.push_back(std::move(policy));
}

void TolvarAssetsLoader::SetRequiredAssets(const RequiredAssets& requiredAssets) {
  // First of all, since a failed load deletes the files of the listed archives.
  _configurationModel.ClearActiveAssets();
  _configurationModel.SetDecompressRootLocation(_root);
  _caching.DeleteCacheGroup("TolvarAssets");  // where older versions kept the archives

  for (const auto& asset : requiredAssets) {
    const auto archive = std::make_shared<assets::CacheEntry>(asset->Url, Hash128::Parse(asset->FileSignature));
    archive->SetGroup(_configurationModel.CacheGroup());
    AddAsset(archive);
  }
  // Shared archives also get a folder below the root and are then loaded like the game's own.
  for (const auto& archive : _configurationModel.GetSharedAssets("tolvar")) AddAsset(archive);
}

void TolvarAssetsLoader::AddAsset(std::shared_ptr<assets::ICacheEntry> archive) {
  std::string folder = PathBelow(_root, archive->Name());
  // Otherwise the archive's folder would be the root itself, and the deletion after a failed load
  // would take the archives of other games with it.
  if (archive->Name().empty() || folder == _root) throw IoException("An archive of the game has no name");
  _configurationModel.AddAsset(std::move(archive), std::move(folder), false);
}

std::vector<std::string> TolvarAssetsLoader::GetAssetPaths() const {
  const auto pathOf = [&](const slots::SlotAssetInfo& asset) {
    for (const auto& policy : _assetPathPolicies) {
      if (const auto path = policy->TryGetModifiedAssetPath(*asset.CompressedFile)) return JoinPath(_root, *path);
    }
    // No policy matched, so the engine reads the folder into which the archive is unpacked.
    return asset.UncompressedLocation;
  };
  std::vector<std::string> paths;
  for (const auto& asset : _configurationModel.ActiveSlotRequiredAssets()) paths.push_back(pathOf(asset));
  return paths;
}

Task<> TolvarAssetsLoader::LoadAndUnzip(ProgressSink progress, CancellationToken cancellation) {
  const std::vector<slots::SlotAssetInfo> assets = _configurationModel.ActiveSlotRequiredAssets();
  // Linked to the caller's token, so a cancellation from outside reaches the loads, and
  // WhenAllOrCancel can stop the remaining loads when one fails.
  CancellationSource others({cancellation});
  ProgressAggregator parts(std::move(progress));
  std::vector<Task<>> loads;
  for (const auto& asset : assets) {
    // Archives count equally, whatever their size: with four, each adds 0.25. An empty list never
    // gets to this division.
    loads.push_back(DownloadAndUnzip(asset, parts.Add(1.0f / static_cast<float>(assets.size())), others.Token()));
  }
  co_await WhenAllOrCancel(std::move(loads), others);
}

Task<> TolvarAssetsLoader::DownloadAndUnzip(slots::SlotAssetInfo asset, ProgressSink progress,
                                            CancellationToken cancellation) {
  // An existing folder counts as completely unpacked. One left half full by a failed load must
  // therefore be deleted before the next load.
  if (Platform::Get<IFiles>().IsFolder(asset.UncompressedLocation)) {
    LogDebug("Loading same files: " + asset.UncompressedLocation);
    co_return progress(1);
  }
  // Each step fills half of the archive's share. For one of four archives, the finished download
  // adds 0.125 to the total.
  ProgressAggregator halves(std::move(progress));
  const ProgressSink downloadProgress = halves.Add(0.5f);
  const ProgressSink unzipProgress = halves.Add(0.5f);
  co_await Download(asset.CompressedFile, downloadProgress, cancellation);
  LogDebug("Downloaded: " + _caching.GetCachePath(*asset.CompressedFile));
  co_await Unzip(asset, unzipProgress, cancellation);
  LogDebug("Unzipped: " + asset.UncompressedLocation);
}

Task<> TolvarAssetsLoader::Download(std::shared_ptr<assets::ICacheEntry> archive, ProgressSink progress,
                                    CancellationToken cancellation) {
  // A cached archive is not reported to analytics as a download.
  if (_caching.IsCached(*archive)) co_return progress(1);
  _analytics.ReportDownloadStarted(archive->Name());
  try {
    co_await _webCacheReader.Read(*archive, std::move(progress), std::move(cancellation));
  } catch (...) {
    _analytics.ReportDownloadFailed(archive->Name(), std::current_exception());
    // Rethrown after the report, so that DownloadAndUnzip does not go on to Unzip and the whole
    // load fails.
    throw;
  }
  _analytics.ReportDownloadEnded(archive->Name());
}

Task<> TolvarAssetsLoader::Unzip(slots::SlotAssetInfo asset, ProgressSink progress, CancellationToken cancellation) {
  // The asset is a parameter by value, so the coroutine keeps the archive alive across the await.
  const std::string& name = asset.CompressedFile->Name();
  _analytics.ReportUnzipStarted(name);
  try {
    co_await _unzipper->Unzip(_caching.GetCachePath(*asset.CompressedFile), asset.UncompressedLocation,
                              std::move(progress), std::move(cancellation));
  } catch (...) {
    _analytics.ReportUnzipFailed(name, std::current_exception());
    throw;
  }
  _analytics.ReportUnzipEnded(name);
}

void TolvarAssetsLoader::LogDebug(std::string_view message) const {
  _logger.Log("TolvarAssetsLoader", slots::LogLevel::Debug, message);
}

}  // namespace qs::native_slots
