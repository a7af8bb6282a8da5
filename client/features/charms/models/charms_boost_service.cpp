/*
 * Decides by the type of a boost whether the allocated items are involved: activation asks for
 * their update, and deactivation removes those with the boost's type and name.
 */
#include "client/features/charms/models/charms_boost_service.h"

#include "client/features/charms/models/wrapped_charm_boost.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"

namespace qs::charms {

using rewards::AllocatedItemType;

bool CharmsBoostService::ActivateBoost(const WrappedCharmBoost& boost) {
  switch (boost.Type) {
    case WrappedCharmBoostType::UNKNOWN:
    case WrappedCharmBoostType::INSTANT_REWARD_PACK:
      return false;
    case WrappedCharmBoostType::FREE_SPINS:
    case WrappedCharmBoostType::REWARDS_MULTIPLIER:
      // The result tells only that this type can run, not how the update went.
      _items.UpdateAllocatedItems();
      return true;
    default:
      return true;
  }
}

void CharmsBoostService::DeactivateBoost(const WrappedCharmBoost& boost) {
  const bool hasFreeSpins = boost.Type == WrappedCharmBoostType::FREE_SPINS;
  // For the other types, activation has requested no items, so there is nothing to remove.
  if (!hasFreeSpins && boost.Type != WrappedCharmBoostType::REWARDS_MULTIPLIER) return;
  _items.RemoveAllItems(hasFreeSpins ? AllocatedItemType::FreeSpins : AllocatedItemType::RewardMultiplier,
                        boost.ItemName);
}

}  // namespace qs::charms
