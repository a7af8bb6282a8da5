/*
 * Builds revealed cards from the backend's updates and keeps them in the order in which they were
 * collected. Single updates and merged batches both end in Collect, which is the only place that
 * adds to the list.
 */
#include "client/features/collectables/collectables_card_reveal_model.h"

#include <algorithm>

#include "api/collectables/records.h"
#include "base/ordered_map.h"

namespace qs::collectables {

using api::collectables::IItemStateUpdate;

// Keeps null out of the list. CollectItems depends on this, as its search dereferences every
// entry.
CollectablesCardRevealModel::Card CollectablesCardRevealModel::Collect(Card card) {
  if (card) _collectedItems.push_back(card);
  return card;
}

CollectablesCardRevealModel::Card CollectablesCardRevealModel::CollectItem(const IItemStateUpdate& update,
                                                                           int currentSetId, const Album& album) {
  return Collect(MakeRevealedCard(update, currentSetId, album, _assets));
}

void CollectablesCardRevealModel::CollectItems(const std::vector<std::shared_ptr<IItemStateUpdate>>& updates,
                                               int currentSetId, const Album& album) {
  OrderedMap<int, std::pair<std::shared_ptr<IItemStateUpdate>, BalancePoints>> merged;  // by card
  for (const auto& update : updates) {
    auto& [first, balance] = merged[update->ItemId];
    if (!first) first = update;
    // Updates of 3, none and 2 points for one card add 5 in total. The other details come from the
    // first update.
    balance.AddedPoints += update->ShardAmount.value_or(0);
  }
  const auto earlier = _collectedItems;
  for (const auto& [itemId, each] : merged) {
    auto [first, balance] = each;
    const auto known = std::ranges::find(earlier, itemId, &ItemStateUpdateWithAsset::ItemId);
    // The search finds the oldest entry for the card, so its original points stay those from
    // before its first reveal, even after several batches.
    if (known != earlier.end()) balance.OriginalPoints = (*known)->OriginalPoints;
    Collect(MakeRevealedCard(*first, currentSetId, album, _assets, balance));
  }
}

}  // namespace qs::collectables
