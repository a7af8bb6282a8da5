#include "client/features/charms/models/charms_boost_service.h"

#include "client/features/charms/models/wrapped_charm_boost.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/slots/current_game_session.h"

namespace qs::charms {

using rewards::AllocatedItemType;

bool CharmsBoostService::ActivateBoost(const WrappedCharmBoost& boost) {
  switch (boost.Type) {
    case WrappedCharmBoostType::UNKNOWN:
    case WrappedCharmBoostType::INSTANT_REWARD_PACK:
      return false;
    case WrappedCharmBoostType::FREE_SPINS:
      if (boost.GameId != WrappedCharmBoost::kAnyGame && boost.GameId != _session.GameId()) return false;
      [[fallthrough]];
    case WrappedCharmBoostType::REWARDS_MULTIPLIER:
      _items.UpdateAllocatedItems();
      return true;
    default:
      return true;
  }
}

void CharmsBoostService::DeactivateBoost(const WrappedCharmBoost& boost) {
  if (boost.Type == WrappedCharmBoostType::FREE_SPINS) {
    // The crash game uses this item itself.
    _items.RemoveAllItemsWithExclusion(AllocatedItemType::FreeSpins, {"crash_game_free_spin"});
  } else if (boost.Type == WrappedCharmBoostType::REWARDS_MULTIPLIER) {
    _items.RemoveAllItems(AllocatedItemType::RewardMultiplier);
  }
}

}  // namespace qs::charms
