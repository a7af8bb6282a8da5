/*
 * Answers questions about sets, cards and levels by searching the album that it is given, without
 * changing it. The position of a set in the album decides its type, while a special reward marks
 * the jackpot set. Most picture and point queries first resolve the card's current level, and the
 * bounds check in GetItemLevel turns a bad index into null for all of them.
 */
#include "client/features/collectables/collectables_extensions.h"

#include <algorithm>

#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/features/collectables/domain/collectables_manager.h"

namespace qs::collectables {

using api::collectables::ItemState;

namespace {

// Searches from the back, so the match nearest the end wins. The list must hold pointers, because
// null stands for no match.
template <class List, class Predicate>
typename List::value_type FindLast(const List& list, Predicate fits) {
  const auto found = std::find_if(list.rbegin(), list.rend(), fits);
  return found == list.rend() ? nullptr : *found;
}

// Accepts a null set, so callers can pass on the result of a failed set lookup unchecked.
std::shared_ptr<Item> FindInSet(const std::shared_ptr<Set>& set, int itemId) {
  return set ? Seq(set->Items()).First([itemId](const auto& item) { return item->Id() == itemId; }) : nullptr;
}

}  // namespace

std::shared_ptr<Album> CollectablesExtensions::GetCurrentAlbum(const CollectablesManager& data) {
  return data.FirstAlbum();
}

CollectablesExtensions::SetPtr CollectablesExtensions::GetSet(const Album& album, int setId) {
  return album.FindSet(setId);
}

CollectablesAlbumSetType CollectablesExtensions::GetAlbumCurrentSetType(const Album& album, int currentSetId) {
  // The cast relies on the album listing its sets in the order of the enum: the set at index 2 is
  // Gold.
  return static_cast<CollectablesAlbumSetType>(IndexOf(album.Sets(), GetSet(album, currentSetId)));
}

CollectablesAlbumSetType CollectablesExtensions::GetAlbumSetTypeByItemId(const SetList& sets, int itemId) {
  const auto set =
      std::ranges::find_if(sets, [itemId](const auto& each) { return FindInSet(each, itemId) != nullptr; });
  if (set != sets.end()) return static_cast<CollectablesAlbumSetType>(set - sets.begin());
  Log::Warn(nullptr, "Item id: {0} doesn't have an album set", itemId);
  // The caller can't tell this fallback from a card that really is in the first set; only the log
  // shows the difference.
  return CollectablesAlbumSetType::Bronze;
}

CollectablesExtensions::SetPtr CollectablesExtensions::GetNextSet(const SetList& sets) {
  // With progress 1, 0.4 and 0 the second set is returned. A jackpot set is skipped even if it is
  // unfinished.
  return Seq(sets).First([](const auto& set) { return !IsJackpotSet(*set) && set->Progress() < 1; });
}

CollectablesExtensions::SetPtr CollectablesExtensions::GetPreviousSet(const SetList& sets) {
  return FindLast(sets, [](const auto& set) {
    // A finished set whose rewards still wait is passed over, and an earlier one may be returned
    // instead.
    return AreAllItemsShown(*set) && !IsJackpotSet(*set) && !set->HasUncollectedRewards();
  });
}

CollectablesExtensions::SetPtr CollectablesExtensions::GetJackpotSet(const SetList& sets) {
  return FindLast(sets, [](const auto& set) { return IsJackpotSet(*set); });
}

bool CollectablesExtensions::IsJackpotSet(const Set& set) { return set.SpecialReward().IsAvailable(); }

bool CollectablesExtensions::AreAllItemsMaxed(const Set& set) {
  // Only Collected counts here, unlike in IsCompleted: a single card in the state Shown makes this
  // false. A set without cards gives true.
  return std::ranges::all_of(set.Items(), [](const auto& item) { return item->State() == ItemState::Collected; });
}

bool CollectablesExtensions::AreAllItemsShown(const Set& set) {
  return std::ranges::all_of(set.Items(), [](const auto& item) { return item->IsShown(); });
}

bool CollectablesExtensions::CanJackpotRewardBeClaimed(const Set& set) {
  // The claim ends through the card states: once a card moves from Collected to Shown, the first
  // condition fails.
  return AreAllItemsMaxed(set) && IsJackpotSet(set);
}

std::shared_ptr<Item> CollectablesExtensions::GetItem(const Album& album, int itemId, int currentSetId,
                                                      bool onlyCurrentSet) {
  // This search covers the whole album and ignores currentSetId.
  if (!onlyCurrentSet) {
    return Seq(album.AllItems()).First([itemId](const auto& item) { return item->Id() == itemId; });
  }
  if (const auto item = FindInSet(GetSet(album, currentSetId), itemId)) return item;
  // An album without a jackpot set gives null here, as FindInSet copes with the missing set.
  return FindInSet(GetJackpotSet(album.Sets()), itemId);
}

std::shared_ptr<ItemLevel> CollectablesExtensions::GetItemLevel(const Item& item, int levelIndex) {
  const auto& levels = item.Levels();
  return levelIndex >= 0 && levelIndex < std::ssize(levels) ? levels[levelIndex] : nullptr;
}

std::shared_ptr<ItemLevel> CollectablesExtensions::GetCurrentItemLevel(const Item& item) {
  return GetItemLevel(item, item.ItemLevelIndex());
}

std::shared_ptr<ItemLevel> CollectablesExtensions::GetLastItemLevel(const Item& item) {
  return GetItemLevel(item, static_cast<int>(item.Levels().size()) - 1);
}

int CollectablesExtensions::GetPointsRequiredToUpgrade(const Item& item) {
  const auto level = GetCurrentItemLevel(item);
  // A level at 50 points with 65 collected gives -15, so callers should test for 0 or less. A
  // level index out of range gives 0, which looks the same as having just enough.
  return level ? level->Points() - item.CollectedPoints() : 0;
}

bool CollectablesExtensions::IsCompleted(ItemState state) {
  return state == ItemState::Collected || state == ItemState::Shown;
}

std::string CollectablesExtensions::GetCurrentItemAssetName(const Item& item) {
  const auto level = GetCurrentItemLevel(item);
  // Without a current level the card's own asset name is used, whereas GetItemAssetId returns an
  // empty string in that case.
  if (!level) return item.AssetName();
  return IsCompleted(item.State()) ? level->CollectedAssetId() : level->CurrentAssetId();
}

std::string CollectablesExtensions::GetItemAssetId(const Item& item, CollectablesAlbumSetType setType, int replay) {
  return GetItemAssetId(item, setType, replay, item.ItemLevelIndex(), IsCompleted(item.State()));
}

std::string CollectablesExtensions::GetItemAssetId(const Item& item, CollectablesAlbumSetType setType, int replay,
                                                   int levelIndex, bool isCompleted) {
  // From the second round of a Prestige set on, the card shows the collected picture of its last
  // level, whatever levelIndex and isCompleted say. With replay 1 both still count.
  const bool isReplayed = setType == CollectablesAlbumSetType::Prestige && replay > 1;
  const auto level = isReplayed ? GetLastItemLevel(item) : GetItemLevel(item, levelIndex);
  if (!level) return {};
  return isReplayed || isCompleted ? level->CollectedAssetId() : level->CurrentAssetId();
}

CollectablesExtensions::BoxRewards CollectablesExtensions::GetAutoCollectedCollectablesBoxRewards(
    const BoxRewards& rewards) {
  return rewards.Where([](const auto& reward) { return reward->Autocollect; });
}

}  // namespace qs::collectables
