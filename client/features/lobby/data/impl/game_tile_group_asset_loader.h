/*
 * Declares the loader as a model that takes the bundle provider and the text file service from the
 * container. The only state of its own is the last tile-group data that was parsed; which bundles
 * are cached is asked of the provider each time.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/lobby/data/game_tile_group_asset_loader.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
class ILocalizationAssetService;
}  // namespace qs::assets

namespace qs::lobby {

class GameTileGroupAssetLoader final : public Model, public IGameTileGroupAssetLoader {
 public:
  Task<GroupDataPtr> LoadContentGroupingConfiguration(ProgressSink progress, CancellationToken token) override;
  GroupDataPtr GameTileGroupData() const override { return _data; }
  bool IsGameTileGroupAvailable(const std::string& assetId) const override;
  Task<std::shared_ptr<GameTileGroupConfiguration>> GetGameTileGroupConfiguration(std::string assetId,
                                                                                  ProgressSink progress,
                                                                                  CancellationToken token) override;
  Task<> DownloadGameTileGroup(std::string assetId, ProgressSink progress, CancellationToken token) override;
  // Adds no check that the bundle is cached; ask IsGameTileGroupAvailable first if a download must
  // be avoided.
  Task<> LoadGameTileGroupFromCache(std::string assetId, ProgressSink progress, CancellationToken token) override {
    return DownloadGameTileGroup(std::move(assetId), std::move(progress), std::move(token));
  }

 private:
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  assets::ILocalizationAssetService& _textFiles = Inject<assets::ILocalizationAssetService>();
  // Replaced as a whole by LoadContentGroupingConfiguration and not changed in place, since it
  // points to const data.
  GroupDataPtr _data;
};

}  // namespace qs::lobby
