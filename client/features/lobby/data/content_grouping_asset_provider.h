#pragma once

#include <memory>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/lobby/data/lobby_tile.h"

namespace qs {
class GameObject;
}
namespace qs::views {
class FeatureSkinPlaceholderHelper;
}

namespace qs::lobby {

class GameTileGroupConfiguration;
class IGameTilesGroupOrganizer;

// Chooses the header of a tile group, and applies the feature skins to it. Failures are reported silently.
class IContentGroupingAssetProvider {
 public:
  virtual ~IContentGroupingAssetProvider() = default;

  // Returns the header template, which the configuration owns, or null if none fits the group.
  virtual const GameObject* GetGameTileGroupAsset(const IGameTilesGroupOrganizer& organizer,
                                                  const GameTileGroupConfiguration& configuration,
                                                  const SubcategoryPtr& subcategory) = 0;
  // Never fails. The header may be destroyed while its skins load.
  virtual Task<> DecorateGameTileGroup(std::shared_ptr<views::FeatureSkinPlaceholderHelper> skins, GameObject& header,
                                       CancellationToken token = {}) = 0;
};

}  // namespace qs::lobby
