/*
 * Runs one shared download and remembers how it ended. While it runs, _download links further
 * callers to it; afterwards _download is null and _operation answers later calls with the finished
 * task. Reset clears both.
 */
#include "client/features/charms/assets/charms_preload_download_manager.h"

#include <utility>

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "engine/assets/sprite_sheet.h"

namespace qs::charms {

void CharmsPreloadDownloadManager::Reset() {
  // Disposing ends in OnDownloadEnded, which clears _download and reads _operation. Hence the
  // local copy, and hence _operation is reset last.
  if (const auto running = _download) running->Dispose();
  _operation.reset();
}

Task<> CharmsPreloadDownloadManager::LoadBundle(std::string bundle, std::vector<std::string> spriteSheets,
                                                ProgressSink progress, CancellationToken token) {
  if (_operation && !_download) return *_operation;
  if (!_download) {
    const Action ended(this, &CharmsPreloadDownloadManager::OnDownloadEnded);
    _download = Make<CachedTask<>>(
        [&](ProgressSink shared, CancellationToken all) {
          return _operation.emplace(Download(std::move(bundle), std::move(spriteSheets), shared, all));
        },
        ended);
  }
  return _download->Link(std::move(progress), std::move(token));
}

Task<> CharmsPreloadDownloadManager::Download(std::string bundle, std::vector<std::string> spriteSheets,
                                              ProgressSink progress, CancellationToken token) {
  co_await _bundles.LoadBundle(assets::AssetGroups::Charms, bundle, progress, token);
  // The sheets are part of the operation, so IsBundleLoaded stays false until they are in too.
  // Progress covers the bundle alone.
  for (const std::string& each : spriteSheets) {
    co_await _bundles.LoadAsset<SpriteSheet>(assets::AssetGroups::Charms, bundle, each, {}, token);
  }
}

void CharmsPreloadDownloadManager::OnDownloadEnded() {
  // The local keeps the task alive until this function ends. A failed operation is done and not
  // cancelled, so it stays and fails later callers.
  const auto ended = std::exchange(_download, nullptr);
  // Everybody who waited for it has cancelled.
  if (!_operation->IsDone() || _operation->IsCancelled()) _operation.reset();
}

}  // namespace qs::charms
