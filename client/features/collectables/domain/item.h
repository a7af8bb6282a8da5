#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/collectables/forward.h"
#include "base/event.h"
#include "base/object.h"
#include "client/features/collectables/domain/reward_collection.h"

namespace qs::collectables {

// What the player has of one card.
class CollectableItem final {
 public:
  explicit CollectableItem(int id) : Id(id) {}

  Event<> Updated;  // on each update, even if nothing changed

  const int Id;
  api::collectables::ItemState Status() const { return _status; }
  int Level() const { return _level; }
  int CollectedPoints() const { return _collectedPoints; }

  void Update(const api::collectables::ICollectableItemStatus& status);
  // Adds the points to those that the player has.
  void Update(const api::collectables::IItemStateUpdate& update);

 private:
  api::collectables::ItemState _status{};
  int _level = 0;
  int _collectedPoints = 0;
};

// One level of a card. The card looks like the level below until the level is reached.
class ItemLevel final {
 public:
  int Level() const;
  int Points() const;
  const std::string& CurrentAssetId() const { return _currentAssetId; }
  const std::string& CollectedAssetId() const;
  const RewardList& Rewards() const;
  const std::vector<std::shared_ptr<api::shared::IBaseReward>>& BaseRewards() const;

  // The previous level is null for the lowest one, which shows its own picture.
  void Update(std::shared_ptr<api::collectables::IItemLevelConfiguration> configuration,
              const api::collectables::IItemLevelConfiguration* previous);

 private:
  std::shared_ptr<api::collectables::IItemLevelConfiguration> _configuration;
  std::string _currentAssetId;
};

// A card.
class Item final : public Object {
 public:
  explicit Item(std::shared_ptr<CollectableItem> status);

  mutable Event<> StatusUpdated;  // after the two others, on each update of the status
  mutable Event<> LevelUpdated;
  mutable Event<> CollectedPointsUpdated;

  int Id() const;
  const std::string& Name() const;
  const std::string& Description() const;
  int Rarity() const;
  const std::string& AssetName() const;
  api::collectables::ItemCategory Category() const;
  api::collectables::ItemSetStructure Structure() const;
  api::collectables::ItemState State() const { return _status->Status(); }
  bool UserHasItem() const;
  bool IsShown() const;

  // The highest level reached.
  int ItemLevelIndex() const { return _itemLevelIndex; }
  int CollectedPoints() const { return _collectedPoints; }
  const std::vector<std::shared_ptr<ItemLevel>>& Levels() const { return _levels; }

  // What the last box brought beside the card.
  const RewardList& AdditionalRewards() const { return _additionalRewards; }
  void SetAdditionalRewards(RewardList rewards) { _additionalRewards = std::move(rewards); }

  void Update(std::shared_ptr<api::collectables::IItemConfiguration> configuration);
  // Call when the set loses the card. Screens may keep showing it.
  void Dispose();

 private:
  void OnStatusUpdated();
  void UpdateLevels();
  void UpdateLevelIndex();

  const std::shared_ptr<CollectableItem> _status;
  std::shared_ptr<api::collectables::IItemConfiguration> _configuration;
  std::vector<std::shared_ptr<ItemLevel>> _levels;  // the lowest first
  RewardList _additionalRewards;
  int _itemLevelIndex = 0;
  int _collectedPoints = 0;
};

using ItemList = std::vector<std::shared_ptr<Item>>;

}  // namespace qs::collectables
