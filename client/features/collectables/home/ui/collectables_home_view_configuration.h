#pragma once

#include <memory>
#include <vector>

namespace qs::collectables {

class Album;
struct ItemStateUpdateWithAsset;

// What the collectables home shows.
struct CollectablesHomeViewConfiguration {
  std::shared_ptr<collectables::Album> Album;
  int CurrentSetId = 0;
  int CurrentReplay = 1;  // 1 when the set is collected for the first time
  // The cards that the player has just turned over. The home counts their points up.
  std::vector<std::shared_ptr<const ItemStateUpdateWithAsset>> UpdatedItems;
  bool IsItemUpgradePending = false;

  bool CanPlayerUpgradeToPrestige = false;
  bool IsCurrentSetPrestige = false;
  bool IsCollectablesTradePossible = false;
  bool HasUnseenTrophies = false;
  bool IsWildcardsEnabled = false;
  int UnopenedWildcardsAmount = 0;
};

}  // namespace qs::collectables
