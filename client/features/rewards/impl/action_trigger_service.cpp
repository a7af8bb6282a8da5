/*
 * Listens on the data router for triggered actions. When one from a watched source has brought an
 * allocated item, the uncollected rewards and the allocated items are updated through their
 * models. The message is only a signal: its rewards are inspected, not stored.
 */
#include "client/features/rewards/impl/action_trigger_service.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

namespace qs::rewards {
namespace {

using api::shared::IEventActionTriggered;
using api::shared::IReward;
using api::shared::RewardSourceType;

bool IsWatched(RewardSourceType source) {
  return source == RewardSourceType::LowOnCoins || source == RewardSourceType::BigWin ||
         source == RewardSourceType::SessionSpinCount;
}

bool IsAllocatedItem(const std::shared_ptr<IReward>& reward) {
  return reward && reward->Type == api::shared::RewardType::AllocatedItem;
}

}  // namespace

void ActionTriggerService::Initialize() {
  _dataRouter.Subscribe<IEventActionTriggered>({this, &ActionTriggerService::OnActionTriggered});
}

void ActionTriggerService::OnActionTriggered(const std::shared_ptr<IEventActionTriggered>& message) {
  if (!message || !message->Source || !IsWatched(*message->Source)) return;
  const auto& rewards = message->Rewards;
  // An allocated item may arrive in the list or in the single field, and either is enough. For an
  // empty list none_of is true, so the single reward decides.
  if (std::none_of(rewards.begin(), rewards.end(), IsAllocatedItem) && !IsAllocatedItem(message->Reward)) return;

  // The result is not used, so the next update does not wait for it.
  _uncollectedRewards.GetUncollectedRewards();
  _allocatedItems.UpdateAllocatedItems();
}

}  // namespace qs::rewards
