#pragma once

#include <memory>
#include <vector>

#include "client/features/collectables/collectables_extensions.h"
#include "client/features/rewards/reward_types.h"

namespace qs::collectables {

class ICollectablesViewAssetsManager;

// What the player can do once he has completed a set.
enum class UnlockedPrestigeLevel { Silver, Gold, Prestige, PrestigeReplay, Complete };

struct SetCompletePopupViewModel {
  // Throws ArgumentOutOfRangeException for what is no set of cards.
  static UnlockedPrestigeLevel GetUnlockedPrestigeLevel(CollectablesAlbumSetType completed, bool isPrestigeEnabled);

  std::vector<std::shared_ptr<Item>> Items;     // of the completed set
  std::vector<std::shared_ptr<Item>> NewItems;  // of the next one
  CollectablesAlbumSetType CompletedSet = CollectablesAlbumSetType::Bronze;
  UnlockedPrestigeLevel Unlocked = UnlockedPrestigeLevel::Silver;
  rewards::RewardSeq Rewards;
  int Replay = 1;  // 1 when the set was collected for the first time
  bool IsPrestigeEnabled = false;
  bool IsPrestigeReplay = false;
  ICollectablesViewAssetsManager* TrophyPictures = nullptr;
};

}  // namespace qs::collectables
