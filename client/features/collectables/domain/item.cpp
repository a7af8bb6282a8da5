/*
 * Joins two sources for a card: its configuration and what the player has of it. An Item listens
 * to its CollectableItem from the constructor until Dispose, and each status update flows through
 * OnStatusUpdated into the points, the level index and the item's own events. Item::Update brings
 * the configuration and must come before the getters that read it, as they don't check for null.
 */
#include "client/features/collectables/domain/item.h"

#include <algorithm>
#include <utility>

#include "api/collectables/records.h"
#include "api/shared/records.h"

namespace qs::collectables {

using api::collectables::ICollectableItemStatus;
using api::collectables::IItemConfiguration;
using api::collectables::IItemLevelConfiguration;
using api::collectables::IItemStateUpdate;
using api::collectables::ItemCategory;
using api::collectables::ItemSetStructure;
using api::collectables::ItemState;

// A full status replaces everything: an absent level or point count becomes 0 instead of keeping
// its old value.
void CollectableItem::Update(const ICollectableItemStatus& status) {
  _status = status.Status;
  _level = status.Level.value_or(0);
  _collectedPoints = status.CollectedPoints.value_or(0);
  Updated();
}

void CollectableItem::Update(const IItemStateUpdate& update) {
  _collectedPoints += update.ShardAmount.value_or(0);
  _status = update.State;
  Updated();
}

int ItemLevel::Level() const { return _configuration->Level; }
int ItemLevel::Points() const { return _configuration->Points; }
const std::string& ItemLevel::CollectedAssetId() const { return _configuration->AssetId; }
const RewardList& ItemLevel::Rewards() const { return _configuration->Rewards; }
const std::vector<std::shared_ptr<api::shared::IBaseReward>>& ItemLevel::BaseRewards() const {
  return _configuration->BaseRewards;
}

void ItemLevel::Update(std::shared_ptr<IItemLevelConfiguration> configuration,
                       const IItemLevelConfiguration* previous) {
  _configuration = std::move(configuration);
  // Copied, so previous need not outlive the call. With "a" for level 1 and "b" for level 2, level
  // 2 shows "a" now and "b" once collected.
  _currentAssetId = previous ? previous->AssetId : _configuration->AssetId;
}

Item::Item(std::shared_ptr<CollectableItem> status) : _status(std::move(status)) {
  _status->Updated += {this, &Item::OnStatusUpdated};
}

int Item::Id() const { return _configuration->Id; }
const std::string& Item::Name() const { return _configuration->Name; }
const std::string& Item::Description() const { return _configuration->Description; }
int Item::Rarity() const { return _configuration->PublicRarity; }
const std::string& Item::AssetName() const { return _configuration->AssetName; }
ItemCategory Item::Category() const { return _configuration->Category.value_or(ItemCategory::Standard); }
ItemSetStructure Item::Structure() const { return _configuration->Structure.value_or(ItemSetStructure::Normal); }
bool Item::UserHasItem() const { return State() != ItemState::Uncollected; }
bool Item::IsShown() const { return State() == ItemState::Shown; }

void Item::Update(std::shared_ptr<IItemConfiguration> configuration) {
  _configuration = std::move(configuration);
  // An absent list keeps the levels of the last configuration.
  if (_configuration->Levels) UpdateLevels();
}

// Keeps the configuration, since Set::RemoveItems still reads the id afterwards.
void Item::Dispose() {
  _levels.clear();
  // The album keeps the status, and may give it to another item with this id.
  _status->Updated -= {this, &Item::OnStatusUpdated};
}

void Item::OnStatusUpdated() {
  // The exchange stores the new points and returns the old ones, so listeners already read the new
  // value.
  if (std::exchange(_collectedPoints, _status->CollectedPoints()) != _status->CollectedPoints()) {
    CollectedPointsUpdated();
  }
  UpdateLevelIndex();
  StatusUpdated();
}

// Screens hold on to the levels, so a level that is listed again stays the same object.
void Item::UpdateLevels() {
  // A copy, because sorting must not reorder the list inside the shared configuration.
  auto configurations = *_configuration->Levels;
  std::ranges::stable_sort(configurations, {}, &IItemLevelConfiguration::Level);

  std::vector<std::shared_ptr<ItemLevel>> levels;
  const IItemLevelConfiguration* previous = nullptr;
  for (const auto& each : configurations) {
    const auto held = std::ranges::find(_levels, each->Level, &ItemLevel::Level);
    levels.push_back(held == _levels.end() ? std::make_shared<ItemLevel>() : *held);
    levels.back()->Update(each, previous);
    previous = each.get();
  }
  _levels = std::move(levels);
  UpdateLevelIndex();
}

void Item::UpdateLevelIndex() {
  // Signed, so that an empty list gives -1. With levels 1, 2 and 5 and a status level of 3, the
  // index steps from 2 down to 1.
  int index = static_cast<int>(_levels.size()) - 1;
  while (index >= 0 && _levels[index]->Level() > _status->Level()) --index;
  // A status below the lowest level, such as 0, leaves the index where it was.
  if (index < 0 || index == _itemLevelIndex) return;
  _itemLevelIndex = index;
  LevelUpdated();
}

}  // namespace qs::collectables
