#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::slots {
class IGameModel;
}

namespace qs::lobby {

class IGameTileGroupAssetLoader;

// Reads the tile-group file and loads the groups' configurations. Waits only for the bundles that are cached.
class LoadGameTileGroupsConfigurationCommand final : public Object {
 public:
  // Never fails: the lobby also works without groups.
  Task<> Execute(ProgressSink progress = {}, CancellationToken token = {});

 private:
  Task<> LoadGroups(ProgressSink progress, CancellationToken token);
  Task<> Preload(std::string assetId);
  Task<> LogFailure(Task<> work);

  IGameTileGroupAssetLoader& _loader = Inject<IGameTileGroupAssetLoader>();
  slots::IGameModel& _gameModel = Inject<slots::IGameModel>();
};

}  // namespace qs::lobby
