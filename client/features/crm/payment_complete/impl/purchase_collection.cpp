/*
 * Carries a purchase from its popup to the counters, to the reveal of its packs or to the next
 * offer. The flag _blocksCatalogs records whether this instance still owes the unblocking of the
 * catalogs, and each path either pays that debt or passes it on.
 */
#include "client/features/crm/payment_complete/impl/purchase_collection.h"

#include <utility>

#include "base/promise_bridge.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/features/crm/payment_complete/open_up_sale_command.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "engine/waits.h"

namespace qs::crm {

// Tests every frame instead of waiting for the end event, because flights that a change of screen drops raise none.
Task<bool> PurchaseCollection::Fly(rewards::RewardSeq rewards, Vector3 from, CancellationToken token) {
  using effects::CollectionItemType;
  using rewards::WrappedRewardType;
  _collection.SynchroniseRewards(rewards, from, true, false);
  for (const auto& each : rewards) {  // shards do not fly
    const WrappedRewardType type = rewards::WrappedRewardExtension::ToWrappedRewardType(each);
    if (type == WrappedRewardType::NormalShards) _flights.SynchronizeWallet(CollectionItemType::NormalShards);
    if (type == WrappedRewardType::SpecialShards) _flights.SynchronizeWallet(CollectionItemType::SpecialShards);
  }
  // Without a flight, for example after shards alone, it returns at once and the caller learns
  // that there was no wait.
  if (!_flights.HasActiveCollectionAnimation()) co_return false;
  co_await WaitUntil([this] { return !_flights.HasActiveCollectionAnimation(); }, token);
  co_return true;
}

Task<bool> PurchaseCollection::RevealPacks(rewards::RewardPackRevealOptions options, CancellationToken token) {
  const auto collected = co_await ToTask(_collection.GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(
      rewards::RewardSourceType::PaymentsTransaction, false));
  // The token is tested only here because the collection itself does not take it: a closed popup
  // stops the reveal, not the collection.
  token.ThrowIfCancelled();
  if (!collected.IsRewardPackPayloadAvailable()) co_return false;
  const bool isRevealing = _reveal.Execute(collected.Payload, std::move(options));
  // Unblocks even if the reveal did not open. The early return above leaves the block to the
  // caller.
  UnblockCatalogs();
  co_return isRevealing;
}

void PurchaseCollection::OpenUpsale(std::shared_ptr<const store::TransactionResult> result) {
  // Cleared before the call, so that UnblockCatalogs, when the popup is disposed, does not end a
  // block that now belongs to the offer.
  _blocksCatalogs = false;  // the offer unblocks them when it closes
  try {
    _openUpSale.Execute(std::move(result));
  } catch (...) {
    // Called directly, since the flag is already false and UnblockCatalogs would do nothing.
    _catalogs.UnBlockCatalogReload();
    throw;
  }
}

void PurchaseCollection::UnblockCatalogs() {
  if (std::exchange(_blocksCatalogs, false)) _catalogs.UnBlockCatalogReload();
}

}  // namespace qs::crm
