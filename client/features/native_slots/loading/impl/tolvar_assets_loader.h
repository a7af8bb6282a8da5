#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/games_play/forward.h"
#include "base/container.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/features/native_slots/loading/impl/asset_path_policy.h"
#include "client/features/native_slots/loading/impl/unzipper.h"
#include "client/features/slots/player/slot_game_logger.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"

namespace qs::assets {
class ICaching;
}

namespace qs::native_slots {

class ITolvarAssetLoadingAnalytics;

// Downloads the archives of the open game and unpacks each into a folder of its own.
class TolvarAssetsLoader final : public Object {
 public:
  using RequiredAssets = std::vector<std::shared_ptr<api::games_play::ILoadRequiredAssetsData>>;

  TolvarAssetsLoader();

  // Of several policies for one archive, the first counts.
  void RegisterAssetPathPolicy(std::shared_ptr<IAssetPathPolicy> policy);

  // Replaces the previous game's archives in the assets configuration.
  void SetRequiredAssets(const RequiredAssets& requiredAssets);
  // The folders that the engine reads, one for each archive.
  std::vector<std::string> GetAssetPaths() const;
  // An archive whose folder exists is neither downloaded nor compared with its signature. When this fails, no archive
  // is being unpacked any more, so the caller can delete the files.
  Task<> LoadAndUnzip(ProgressSink progress, CancellationToken cancellation);

 private:
  void AddAsset(std::shared_ptr<assets::ICacheEntry> archive);
  Task<> DownloadAndUnzip(slots::SlotAssetInfo asset, ProgressSink progress, CancellationToken cancellation);
  Task<> Download(std::shared_ptr<assets::ICacheEntry> archive, ProgressSink progress, CancellationToken cancellation);
  Task<> Unzip(slots::SlotAssetInfo asset, ProgressSink progress, CancellationToken cancellation);
  void LogDebug(std::string_view message) const;

  const std::string _root;  // of the unpacked archives of all games
  slots::ISlotsAssetsConfigurationWriteModel& _configurationModel =
      Inject<slots::ISlotsAssetsConfigurationWriteModel>();
  ITolvarAssetLoadingAnalytics& _analytics = Inject<ITolvarAssetLoadingAnalytics>();
  assets::ICaching& _caching = Inject<assets::ICaching>();
  assets::IWebCacheReader& _webCacheReader = Inject<assets::IWebCacheReader>();
  slots::SlotGameLogger& _logger = Inject<slots::SlotGameLogger>();
  const std::shared_ptr<Unzipper> _unzipper = Make<Unzipper>();
  std::vector<std::shared_ptr<IAssetPathPolicy>> _assetPathPolicies;
};

}  // namespace qs::native_slots
