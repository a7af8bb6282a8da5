#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/collectables/collectables_extensions.h"
#include "client/features/rewards/wrapped_reward_extension.h"

namespace qs::collectables {

// What a card shows at one moment.
struct ItemUpgradeState {
  int Points = 0;
  int RequiredPoints = 0;
  int Level = 0;
  std::string AssetId;  // of its picture
  bool IsItemCompleted = false;
};

struct ItemUpgradeStep {
  ItemUpgradeState Start;
  ItemUpgradeState End;
};

struct CollectablesWildcardItemUpgradeData {
  std::vector<ItemUpgradeStep> Steps;
  int OverflowPoints = 0;  // become trade points if there are any
};

// A card of the current set that the player can choose for his wildcard.
struct CollectablesWildcardUpgradeSelectionItem {
  bool CanUpgrade() const { return UpgradeLevels > 0; }

  int ItemId = 0;
  ItemUpgradeState State;
  int UpgradeLevels = 0;  // that the wildcard would add
  rewards::WrappedRewardList UpgradeRewards;
};

// What a wildcard does to a card, as the card is now. Create it before the backend applies the wildcard.
class WildcardUpgrade final {
 public:
  // The first play of a set has the number 1.
  WildcardUpgrade(const Item& item, int wildcardPoints, CollectablesAlbumSetType setType, int play);

  CollectablesWildcardUpgradeSelectionItem Offer() const;
  // One step for each level that the card gets points for.
  CollectablesWildcardItemUpgradeData Steps() const;

 private:
  ItemUpgradeState StateAt(int levelIndex, int points, bool isCompleted) const;

  const Item& _item;
  const int _wildcardPoints;
  const CollectablesAlbumSetType _setType;
  const int _play;
};

}  // namespace qs::collectables
