/*
 * Works out the current free spin from the allocated items at each call and judges it by the open
 * game and the player's bet ladder. The only item it stores is the last announced one, which shows
 * whether an updated list is news for the listeners. The bet queries answer 0 or false while no
 * ladder is loaded or no free spin applies.
 */
#include "client/features/slots/services/impl/free_spin_model.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {
namespace {

constexpr const char* kCrashGameFreeSpin = "crash_game_free_spin";  // the crash game uses this item itself
constexpr int kAnyGame = -1;

}  // namespace

// The model is created on first use, which may be after the items have arrived.
FreeSpinModel::FreeSpinModel() {
  _items.OnItemsUpdated += {this, &FreeSpinModel::OnItemsUpdated};
  // Counts an item that is already there as announced, or the next update would report it as new.
  _announced = CurrentFreeSpin();
}

void FreeSpinModel::OnItemsUpdated() {
  const auto current = CurrentFreeSpin();
  // Compares pointers, so an item with equal content in a new object counts as a change.
  if (std::exchange(_announced, current) != current) Updated();
}

std::shared_ptr<const api::shared::IAllocatedItem> FreeSpinModel::CurrentFreeSpin() const {
  const auto& items = _items.AllocatedItems();
  const auto found = std::ranges::find_if(items, [](const auto& item) {
    return item->GetItemType() == rewards::AllocatedItemType::FreeSpins &&
           item->GetInternalName() != kCrashGameFreeSpin;
  });
  return found == items.end() ? nullptr : *found;
}

bool FreeSpinModel::CanApplyFreeSpin() const {
  const auto freeSpin = CurrentFreeSpin();
  return freeSpin && (freeSpin->GetGameId() == kAnyGame || freeSpin->GetGameId() == _session.GameId());
}

std::int64_t FreeSpinModel::MinBetCovered() const {
  const auto ladder = _player.BetConfiguration();
  if (!ladder || !CanApplyFreeSpin()) return 0;
  const int index = CurrentFreeSpin()->GetMaxBetIndex();
  // On a ladder of 100, 200 and 500, index 1 covers 200. An index outside the ladder, such as 5 or
  // -1, falls back to the minimum bet.
  return 0 <= index && index < std::ssize(ladder->AllBets()) ? ladder->AllBets()[index] : ladder->MinBet();
}

bool FreeSpinModel::IsEligibleForFreeSpin() const {
  const auto ladder = _player.BetConfiguration();
  if (!ladder || !CanApplyFreeSpin()) return false;
  // The minimum bet qualifies whatever the item's index is, even -1.
  if (ladder->TotalBet() == ladder->MinBet()) return true;
  // A ladder of another kind cannot turn a bet into an index, so there only the minimum bet
  // qualifies.
  const auto indexed = std::dynamic_pointer_cast<ISlotBetConfiguration>(ladder);
  const int index = indexed ? indexed->FindClosestBetIndex(ladder->TotalBet()) : -1;
  return index != -1 && index <= CurrentFreeSpin()->GetMaxBetIndex();
}

// The backend counts the uses of a multi-use item, and its next list says whether any are left.
void FreeSpinModel::ConsumeFreeSpin() {
  const auto freeSpin = CurrentFreeSpin();
  const bool isMultiUse = freeSpin && freeSpin->GetUsageType() == api::shared::UsageType::MultiUse;
  // Drops the other free spins together with the current one; the crash game's item stays.
  if (!isMultiUse) _items.RemoveAllItemsWithExclusion(rewards::AllocatedItemType::FreeSpins, {kCrashGameFreeSpin});
  // Raised here because a use of a multi-use item leaves the list as it is, and OnItemsUpdated
  // would have no change to report.
  Updated();
}

}  // namespace qs::slots
