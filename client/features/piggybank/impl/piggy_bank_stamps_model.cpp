/*
 * Tracks the stamp card, which is the first stash, and the reward it earns. The backend's data
 * arrives through two events, the stashes' Updated and the allocated items' OnItemsUpdated.
 * Between them UpdateCollectedStamps moves the card on locally after a purchase.
 */
#include "client/features/piggybank/impl/piggy_bank_stamps_model.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "base/promise_group.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/wallet/stashes/stashes_model.h"

namespace qs::piggybank {

void PiggyBankStampsModel::Initialize() {
  _stashes.Updated += {this, &PiggyBankStampsModel::OnStashesUpdated};
  // Newly reported items outrank the local result, so IsReadyToCollect looks at them again.
  _allocatedItems.OnItemsUpdated += {this, [this] { _isFullSincePurchase.reset(); }};
}

void PiggyBankStampsModel::Reset() {
  _previous = _current = _stampsToCollect = 0;
  _rewardOfStash = nullptr;
  _isFullSincePurchase.reset();
  _isRewardCollected = false;
}

std::shared_ptr<IPromise<>> PiggyBankStampsModel::Refresh() {
  return Make<ParallelPromiseGroup>()
      ->Add([this] { return ToPromise(_stashes.GetStatus()); }, 1)
      ->Add([this] { return _allocatedItems.UpdateAllocatedItems(); }, 1)
      ->Do();
}

void PiggyBankStampsModel::OnStashesUpdated() {
  if (_stashes.Stashes().empty()) return;
  const wallet::Stash& card = *_stashes.Stashes().front();
  _previous = card.PreviousAmount;
  _current = card.CurrentAmount;
  _stampsToCollect = card.MaxAmount;
  for (const auto& each : card.Rewards) {
    const auto reward = std::dynamic_pointer_cast<api::shared::IAllocatedItemReward>(each);
    if (!reward) continue;
    // The first reward of this kind is taken. If there is none, the former one stays.
    _rewardOfStash = reward->Value;
    break;
  }
  Updated();
}

void PiggyBankStampsModel::UpdateCollectedStamps(bool isCounted) {
  if (isCounted) {
    // The current amount already includes the stamp, so only the amount before it is derived: 5
    // now gives 4 before.
    _previous = _current - 1;
    return;
  }
  // The purchase has used up a full card, so its stamp is the first on a new one.
  _previous = IsReadyToCollect() ? 0 : _current;
  // With 10 stamps needed, 9 becomes 10 and the card is full. After a full card _previous is 0 and
  // this gives 1.
  _current = std::min(_previous + 1, _stampsToCollect);
  if (IsAvailable()) _isFullSincePurchase = _current == _stampsToCollect;
}

// After a local purchase the stored flag decides. Otherwise an allocated purchase multiplier means
// a full card.
bool PiggyBankStampsModel::IsReadyToCollect() const {
  return _isFullSincePurchase.value_or(AllocatedReward() != nullptr);
}

bool PiggyBankStampsModel::IsNextStampGonnaCompleteAllNeededStamps() const {
  return !IsReadyToCollect() && _current + 1 == _stampsToCollect;
}

double PiggyBankStampsModel::PurchaseMultiplier() const {
  const Item item = ShownReward();
  return item ? item->GetValue().value_or(1) : 1;
}

rewards::RewardSeq PiggyBankStampsModel::Rewards() const {
  const Item item = ShownReward();
  return item ? item->GetRewards() : rewards::RewardSeq();
}

PiggyBankStampsModel::Item PiggyBankStampsModel::AllocatedReward() const {
  const auto& items = _allocatedItems.AllocatedItems();
  const auto found = std::ranges::find(items, rewards::AllocatedItemType::PurchaseMultiplier,
                                       [](const auto& item) { return item->GetItemType(); });
  return found == items.end() ? nullptr : *found;
}

// When the card is ready, the allocated item is preferred. Without one, or before that, the
// stash's reward is used, which can be null.
PiggyBankStampsModel::Item PiggyBankStampsModel::ShownReward() const {
  const Item allocated = IsReadyToCollect() ? AllocatedReward() : nullptr;
  return allocated ? allocated : _rewardOfStash;
}

}  // namespace qs::piggybank
