/*
 * Finds out which items a collected reward prolongs, and by how much. Rewards come from a direct
 * call or from completed objectives; both ways record the present expiry time of each affected
 * item and ask for a new list. When the list changes, OnItemsUpdated fills in the extended times,
 * and TimeExtensionsUpdated tells listeners at both stages.
 */
#include "client/features/rewards/allocated_items/impl/allocated_items_time_extension_model.h"

#include <algorithm>
#include <set>

#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/objective.h"
#include "client/features/rewards/allocated_items/allocated_item_extension.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"

namespace qs::rewards {
namespace {

// Collects the ids in a set, so an item that two of the rewards affect gets one extension. Other
// kinds of allocated item rewards, and those without a value, add nothing.
std::set<int> IdsExtendedBy(const std::vector<std::shared_ptr<IReward>>& rewards) {
  std::set<int> ids;
  for (const auto& each : rewards) {
    const auto* reward = dynamic_cast<api::shared::IAllocatedItemReward*>(each.get());
    if (!reward || !reward->Value || reward->Value->ItemType != AllocatedItemType::ExtraTimeBonus) continue;
    ids.insert(reward->Value->AllocatedItemAffectedIds.begin(), reward->Value->AllocatedItemAffectedIds.end());
  }
  return ids;
}

}  // namespace

void AllocatedItemsTimeExtensionModel::Initialize() {
  _missions.ObjectivesCompleted += {this, &AllocatedItemsTimeExtensionModel::OnObjectivesCompleted};
  _items.OnItemsUpdated += {this, &AllocatedItemsTimeExtensionModel::OnItemsUpdated};
}

void AllocatedItemsTimeExtensionModel::AllocatedItemsCollected(const RewardSeq& rewards) {
  const auto itemRewards =
      rewards.Where([](const auto& reward) { return TypeOf(reward) == RewardType::AllocatedItem; }).ToVector();
  if (itemRewards.empty()) return;
  _items.UpdateAllocatedItems();  // if this fails, the client fetches the list again by itself

  // The response has not arrived yet, so the list still holds the expiry times from before the extension.
  const std::set<int> extendedIds = IdsExtendedBy(itemRewards);
  const std::size_t countBefore = _extensions.size();
  for (const auto& item : _items.AllocatedItems()) {
    const int id = AllocatedItemExtension::IntId(item);
    // With extended ids 7 and 9 and a list that holds 7 and 8, only 7 gets an extension. An item
    // without an expiry time has nothing to prolong.
    if (!item->GetExpireTime() || !extendedIds.contains(id)) continue;
    _extensions.push_back(std::make_shared<AllocatedItemTimeExtension>(id, *item->GetExpireTime(), _serverTime.Time()));
  }
  // ExtendedExpireTime is still empty in the new entries, so listeners learn here that an
  // extension is on its way.
  if (_extensions.size() > countBefore) TimeExtensionsUpdated();
}

void AllocatedItemsTimeExtensionModel::MarkTimeExtensionHandled(std::shared_ptr<AllocatedItemTimeExtension> extension) {
  std::erase(_extensions, extension);
}

void AllocatedItemsTimeExtensionModel::OnObjectivesCompleted(const missions::ObjectiveList& objectives) {
  // Gathers the rewards of all objectives first, so that they cause one fetch together, not one
  // each.
  std::vector<std::shared_ptr<IReward>> rewards;
  for (const auto& each : objectives) rewards.insert(rewards.end(), each->Rewards.begin(), each->Rewards.end());
  AllocatedItemsCollected(rewards);
}

void AllocatedItemsTimeExtensionModel::OnItemsUpdated() {
  const AllocatedItemList& items = _items.AllocatedItems();
  for (const auto& extension : _extensions) {
    const auto item = std::ranges::find(items, extension->AffectedItemId, AllocatedItemExtension::IntId);
    // If the original time was 12:00 and the list now says 12:30, TimeExtensionAmount gives 30
    // minutes. An item that is gone from the list leaves its extension as it was.
    if (item != items.end() && (*item)->GetExpireTime()) extension->ExtendedExpireTime = (*item)->GetExpireTime();
  }
  // Raised after the loop, because a listener may mark an extension handled, which erases from
  // _extensions.
  TimeExtensionsUpdated();
}

}  // namespace qs::rewards
