#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "base/task.h"

namespace qs::collectables {

class Item;

// Raises cards and sets of the current album. An upgrade returns the rewards that the backend grants for it, once the
// player's balances are up to date too or can't be fetched. It fails if there is no album.
class ICollectablesAlbumUpgradeModel {
 public:
  using Rewards = std::vector<std::shared_ptr<api::shared::IUncollectedReward>>;

  virtual ~ICollectablesAlbumUpgradeModel() = default;

  // Remembers which cards have the points for their next level. UpgradeItemLevels raises and forgets them.
  virtual void SetItemsWithUpgradableItemLevel(const std::vector<std::shared_ptr<Item>>& items) = 0;
  virtual bool CanUpgradeItemLevels() const = 0;
  virtual Task<Rewards> UpgradeItemLevels(int currentSetId) = 0;

  virtual Task<Rewards> UpgradeItems(std::vector<int> itemIds) = 0;
  virtual Task<Rewards> UpgradeSet(int setId) = 0;
  // Begins the set anew. Fetch the cards again afterwards: until then, there is no season.
  virtual Task<> ReplaySet(int setId) = 0;
};

}  // namespace qs::collectables
