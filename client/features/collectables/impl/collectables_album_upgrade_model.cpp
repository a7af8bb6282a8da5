/*
 * Raises cards and sets through the backend and returns the rewards that this brought. The three
 * upgrade methods share one course: send the request, fetch the player, then hand back the
 * rewards. UpgradeItemLevels works on the ids noted beforehand by SetItemsWithUpgradableItemLevel,
 * while the other two take theirs as arguments. ReplaySet brings no rewards and resets the store
 * instead.
 */
#include "client/features/collectables/impl/collectables_album_upgrade_model.h"

#include <utility>

#include "api/collectables/client.h"
#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/scope_guard.h"
#include "client/core/network/meridial_service.h"
#include "client/features/collectables/impl/album_request.h"

namespace qs::collectables {

using api::shared::RewardSourceType;

void CollectablesAlbumUpgradeModel::SetItemsWithUpgradableItemLevel(const std::vector<std::shared_ptr<Item>>& items) {
  _upgradableItemIds.clear();
  for (const auto& item : items) _upgradableItemIds.push_back(item->Id());
}

Task<CollectablesAlbumUpgradeModel::Rewards> CollectablesAlbumUpgradeModel::UpgradeItemLevels(int currentSetId) {
  Rewards rewards;
  {
    // Clears the ids when the block is left, by a response or an exception alike, so
    // CanUpgradeItemLevels is already false while the player is fetched.
    const ScopeGuard forget([this] { _upgradableItemIds.clear(); });
    const auto upgraded = co_await SendForAlbum(_store, [this, currentSetId](int) {
      return _api.UpgradeItemLevel(currentSetId, _upgradableItemIds, /*maxLevelUp=*/false);
    });
    rewards = upgraded->Rewards;
  }
  // Filters a copy, so the response keeps its full list.
  std::erase_if(rewards, [](const auto& each) { return each->Source != RewardSourceType::CollectableItemLevel; });
  co_await FetchPlayer();
  co_return rewards;
}

Task<CollectablesAlbumUpgradeModel::Rewards> CollectablesAlbumUpgradeModel::UpgradeItems(std::vector<int> itemIds) {
  // itemIds is taken by value and lives in the coroutine's frame, so the lambda's reference to it
  // holds across the await.
  const auto upgraded =
      co_await SendForAlbum(_store, [this, &itemIds](int albumId) { return _api.UpdateItems(albumId, itemIds); });
  co_await FetchPlayer();
  co_return upgraded->Rewards;
}

Task<CollectablesAlbumUpgradeModel::Rewards> CollectablesAlbumUpgradeModel::UpgradeSet(int setId) {
  const auto upgraded =
      co_await SendForAlbum(_store, [this, setId](int albumId) { return _api.UpgradeSet(albumId, setId); });
  co_await FetchPlayer();
  co_return upgraded->Rewards;
}

Task<> CollectablesAlbumUpgradeModel::ReplaySet(int setId) {
  // Held over both the request and the reset, and released on a throw too.
  const AlbumChange change(_store);
  try {
    co_await _api.ReplaySet(setId);
  } catch (...) {
    LogCollectablesError(std::current_exception());
    throw;
  }
  // Reached only if the backend accepted the replay.
  _store.DoReset();
}

// If this fails, the cards are raised all the same, and ICatchUp fetches the balances.
Task<> CollectablesAlbumUpgradeModel::FetchPlayer() {
  // A cancellation is passed on, so the upgrade then ends without returning its rewards.
  try {
    co_await _meridial.GameUpdateCall({.User = true});
  } catch (const OperationCancelledException&) {  // by a soft restart
    throw;
  } catch (...) {
  }
}

}  // namespace qs::collectables
