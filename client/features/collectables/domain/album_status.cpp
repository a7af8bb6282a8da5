/*
 * Holds the player's side of an album and splits each backend response among its parts: trading
 * balances, box counts, card states and live-ops rewards. Trading and live-ops rewards report a
 * change only if something differs, while the card collection reports any update that isn't empty.
 * Card states are created once per id and then updated in place, so whoever holds one sees later
 * changes. Responses that come in two forms are converted to one before they are applied.
 */
#include "client/features/collectables/domain/album_status.h"

#include <algorithm>
#include <utility>

#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/parse_number.h"
#include "client/core/utils/timing/time.h"

namespace qs::collectables {
namespace {

using api::collectables::CollectableItemStatus;
using api::collectables::ICollectableItemStatus;
using api::collectables::IItemStateUpdate;
using api::collectables::ILiveOpsReward;
using api::collectables::IUnopenedCollectableBox;
using api::collectables::LiveOpsRewardSource;
using api::collectables::UnopenedCollectableBox;
using api::collectables::UnopenedWildcard;

// Returns whether the value changed.
template <class T>
bool Assign(T& value, const T& newValue) {
  // std::exchange stores the new value and returns the old one for the comparison: 5 replaced by 8
  // gives true, 8 by 8 gives false.
  return std::exchange(value, newValue) != newValue;
}

std::vector<std::shared_ptr<IUnopenedCollectableBox>> ToBoxes(const OrderedMap<int, int>& counts) {
  std::vector<std::shared_ptr<IUnopenedCollectableBox>> boxes;
  for (const auto& [tierId, count] : counts) {
    const auto box = std::make_shared<UnopenedCollectableBox>();
    box->TierId = tierId;
    box->BoxCount = count;
    boxes.push_back(box);
  }
  return boxes;
}

}  // namespace

void TradingStatus::Update(const api::collectables::ITradingStatus& status) {
  // The backend sends a wait, which is turned into a point in time: 60 seconds received at
  // 12:00:00 give 12:01:00. The same wait received later gives another time and counts as a
  // change.
  const DateTime nextTradeTime = _time->Now() + TimeSpan::FromSeconds(static_cast<double>(status.TimeUntilNextTrade));
  bool hasChanged = Assign(_duplicateBalance, status.DuplicateBalance);
  // Every field must be assigned, so the results are joined with |=; a short-circuiting || could
  // skip an assignment after the first change.
  hasChanged |= Assign(_nextTradeTime, nextTradeTime);
  hasChanged |=
      Assign(_specialItemsDuplicateBalance, status.SpecialDuplicateBalance.value_or(_specialItemsDuplicateBalance));
  hasChanged |= Assign(_specialItemsTradeLimit, status.SpecialTradeLimit.value_or(_specialItemsTradeLimit));
  if (hasChanged) Updated();
}

// For responses that carry balances only: the next trade time and the special trade limit are not
// touched.
void TradingStatus::UpdateBalances(std::int64_t duplicateBalance, std::optional<std::int64_t> specialDuplicateBalance) {
  bool hasChanged = Assign(_duplicateBalance, duplicateBalance);
  hasChanged |= Assign(_specialItemsDuplicateBalance, specialDuplicateBalance.value_or(_specialItemsDuplicateBalance));
  if (hasChanged) Updated();
}

std::shared_ptr<CollectableItem> CollectableItemCollection::GetOrCreateCollectableItem(int itemId) {
  // An existing object is never replaced, since sets look up their cards' state here and may keep
  // it.
  if (!_items.Contains(itemId)) _items.Set(itemId, std::make_shared<CollectableItem>(itemId));
  return _items.Find(itemId);
}

void CollectableItemCollection::Update(const std::vector<std::shared_ptr<ICollectableItemStatus>>& statuses) {
  for (const auto& status : statuses) GetOrCreateCollectableItem(status->Id)->Update(*status);
  // Fires once, after all cards are updated, so listeners don't see half of a response.
  if (!statuses.empty()) Updated();
}

void CollectableItemCollection::Update(const std::vector<std::shared_ptr<IItemStateUpdate>>& updates) {
  for (const auto& update : updates) GetOrCreateCollectableItem(update->ItemId)->Update(*update);
  if (!updates.empty()) Updated();
}

// The same records in another order count as no change, and the finisher list is then left alone
// as well.
void LiveOpsRewardCollection::Update(const Rewards& rewards) {
  // Compares the records themselves: a list that was parsed again counts as new.
  if (std::ranges::is_permutation(rewards, _rewards)) return;
  _rewards = rewards;
  _finishersRewards.clear();
  std::ranges::copy_if(_rewards, std::back_inserter(_finishersRewards),
                       [](const auto& reward) { return reward->Source == LiveOpsRewardSource::FinisherTrade; });
  // Album takes the lowest price from the front and the highest from the back. Prices of 500, none
  // and 200 end up as none, 200, 500.
  std::ranges::stable_sort(_finishersRewards, {}, &ILiveOpsReward::TradePrice);  // no price comes first
  Updated();
}

void AlbumStatus::Update(const api::collectables::IUserAlbumStatus& status) {
  if (status.TradingStatus) Trading.Update(*status.TradingStatus);
  // The list of records wins over the plain counts if both are present. With neither, the current
  // counts remain; the cards below follow the same rule.
  if (status.UnopenedCollectablesBoxes) {
    UnopenedBoxes.Update(*status.UnopenedCollectablesBoxes);
  } else if (status.UnopenedBoxes) {
    UnopenedBoxes.Update(ToBoxes(*status.UnopenedBoxes));
  }
  LiveOpsRewards.Update(status.LiveopsRewards);
  if (status.CollectableItems) {
    CollectableItems.Update(*status.CollectableItems);
  } else if (status.Items) {
    CollectableItems.Update(ToItemStatuses(*status.Items));
  }
  // Replaces the whole list, including wildcards added from awards since the last status.
  _wildcards = status.UnopenedWildcards;
  WildcardsUpdated();
  // Set after WildcardsUpdated, so listeners of that event still read the previous replay data.
  _replayableInfo = status.Replayable;
  _replayableSets = status.Sets;
}

void AlbumStatus::Update(const api::collectables::ITradeResultResponse& response) {
  for (const auto& reward : response.Rewarded) {
    // Only boxes are counted here; their LinkedId holds the tier. An unreadable tier throws, and
    // boxes earlier in the list stay counted.
    if (!reward->Item || reward->Item->Type != api::shared::RewardType::CollectablesBox) continue;
    const auto tierId = TryParseNumber<int>(reward->LinkedId);
    if (!tierId) throw FormatException("The box of a trade has no tier: " + reward->LinkedId);
    UnopenedBoxes.IncrementBoxTier(*tierId);
  }
  if (response.TradingStatus) Trading.Update(*response.TradingStatus);
}

void AlbumStatus::Update(const api::collectables::IOpenedBoxResponse& response) {
  Trading.UpdateBalances(response.DuplicateBalance, response.SpecialDuplicateBalance);
  UnopenedBoxes.DecrementBoxTier(response.TierId, 1);
  CollectableItems.Update(response.ItemStateUpdates);
}

void AlbumStatus::Update(const api::collectables::IOpenedBoxesResponse& response) {
  Trading.UpdateBalances(response.DuplicateBalance, response.SpecialDuplicateBalance);
  // All boxes of the response belong to one tier: three opened boxes of tier 2 lower its count by
  // 3.
  UnopenedBoxes.DecrementBoxTier(response.TierId, static_cast<int>(response.Boxes.size()));
  std::vector<std::shared_ptr<IItemStateUpdate>> updates;
  for (const auto& box : response.Boxes) {
    updates.insert(updates.end(), box->ItemStateUpdates.begin(), box->ItemStateUpdates.end());
  }
  // The updates of all boxes are joined so that the card event fires once and not per box.
  CollectableItems.Update(updates);
}

void AlbumStatus::Update(const api::shared::ICollectablesBoxAward& award) {
  if (!award.Wildcard) return UnopenedBoxes.IncrementBoxTier(award.TierId);
  // It has no box id. The backend's next status replaces it with one that can be applied.
  const auto wildcard = std::make_shared<UnopenedWildcard>();
  wildcard->TierId = award.TierId;
  wildcard->ShardAmount = award.WildcardShardAmount;
  _wildcards.push_back(wildcard);
}

// Brings the map from card id to state into the form that CollectableItemCollection::Update
// accepts. Fields other than id and status keep their defaults.
std::vector<std::shared_ptr<ICollectableItemStatus>> ToItemStatuses(
    const OrderedMap<int, api::collectables::ItemState>& items) {
  std::vector<std::shared_ptr<ICollectableItemStatus>> statuses;
  for (const auto& [id, state] : items) {
    const auto status = std::make_shared<CollectableItemStatus>();
    status->Id = id;
    status->Status = state;
    statuses.push_back(status);
  }
  return statuses;
}

}  // namespace qs::collectables
