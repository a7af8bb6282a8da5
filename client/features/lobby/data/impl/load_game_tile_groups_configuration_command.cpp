/*
 * Loads the grouping file first, then asks for the configuration of every subcategory that has an
 * asset id. Groups that are already available are awaited together, while the others load in the
 * background, so that a slow download does not hold up the caller.
 */
#include "client/features/lobby/data/impl/load_game_tile_groups_configuration_command.h"

#include "api/init/records.h"
#include "base/log/log.h"
#include "base/when_all.h"
#include "client/features/lobby/data/game_tile_group_asset_loader.h"
#include "client/features/slots/game_model.h"

namespace qs::lobby {

Task<> LoadGameTileGroupsConfigurationCommand::Execute(ProgressSink progress, CancellationToken token) {
  return LogFailure(LoadGroups(std::move(progress), std::move(token)));
}

Task<> LoadGameTileGroupsConfigurationCommand::LoadGroups(ProgressSink progress, CancellationToken token) {
  co_await _loader.LoadContentGroupingConfiguration(std::move(progress), std::move(token));
  std::vector<Task<>> cached;
  for (const auto& each : _gameModel.Subcategories()) {
    if (each->AssetId.empty()) continue;
    if (_loader.IsGameTileGroupAvailable(each->AssetId)) {
      cached.push_back(Preload(each->AssetId));
    } else {
      // Needs its own LogFailure, because the one in Execute covers only what LoadGroups awaits.
      // The token is not passed on to this work.
      Spawn(LogFailure(Preload(each->AssetId)));
    }
  }
  co_await WhenAll(std::move(cached));
}

Task<> LoadGameTileGroupsConfigurationCommand::LogFailure(Task<> work) {
  try {
    co_await work;
  } catch (const std::exception& failure) {
    Log::Warn(this, "Failed to load game tile groups configuration : {0}", failure.what());
  }
}

Task<> LoadGameTileGroupsConfigurationCommand::Preload(std::string assetId) {
  co_await _loader.GetGameTileGroupConfiguration(std::move(assetId));
}

}  // namespace qs::lobby
