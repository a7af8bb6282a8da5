#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::lobby {

class GameTileGroupConfiguration;
struct GameTileGroupData;

// Loads the tile-group file, and the bundle of each group by the asset id of its subcategory.
class IGameTileGroupAssetLoader {
 public:
  using GroupDataPtr = std::shared_ptr<const lobby::GameTileGroupData>;

  virtual ~IGameTileGroupAssetLoader() = default;

  // Reads the file and keeps its data. Reports no progress.
  virtual Task<GroupDataPtr> LoadContentGroupingConfiguration(ProgressSink progress = {},
                                                              CancellationToken token = {}) = 0;
  // Null until the file has been read.
  virtual GroupDataPtr GameTileGroupData() const = 0;
  // Whether the group's bundle is cached.
  virtual bool IsGameTileGroupAvailable(const std::string& assetId) const = 0;
  // Downloads the bundle if necessary. Fails if it has no configuration.
  virtual Task<std::shared_ptr<GameTileGroupConfiguration>> GetGameTileGroupConfiguration(
      std::string assetId, ProgressSink progress = {}, CancellationToken token = {}) = 0;
  // Both load the group's bundle, from the cache if it is there.
  virtual Task<> DownloadGameTileGroup(std::string assetId, ProgressSink progress = {},
                                       CancellationToken token = {}) = 0;
  virtual Task<> LoadGameTileGroupFromCache(std::string assetId, ProgressSink progress = {},
                                            CancellationToken token = {}) = 0;
};

}  // namespace qs::lobby
