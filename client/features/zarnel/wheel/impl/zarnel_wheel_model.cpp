/*
 * Decides from the feature flags, the bonuses, the catalog and the player's items what he can do
 * with a wheel, and plays its spin. A subtype leads to a bonus, and the id of that bonus's item
 * then finds both the product that sells a spin and the held item that pays for one. Initial data
 * fills the list of pending spins, which shrinks as wheels are shown and is emptied by a reset.
 */
#include "client/features/zarnel/wheel/impl/zarnel_wheel_model.h"

#include <algorithm>

#include "api/bonuses/records.h"
#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/network/data_router.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_store_model.h"

namespace qs::zarnel {

using api::bonuses::IItemConsumeBonus;

void ZarnelWheelModel::Initialize() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &ZarnelWheelModel::OnInitData});
}

void ZarnelWheelModel::Reset() { _pendingSpins.clear(); }

// An item that is still there at the start belongs to a spin that was paid for but not played.
void ZarnelWheelModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  // Cleared before the early return, so that data without bonuses or items leaves no spins from an
  // earlier start.
  _pendingSpins.clear();
  if (!data->Bonuses || !data->AllocatedItems) return;
  const auto isHeld = [&](const std::string& id) {
    return std::ranges::any_of(*data->AllocatedItems, [&](const auto& each) { return each->AllocatedItemId == id; });
  };
  // Goes through the wheels and not the items, so the pending spins keep the order of the bonuses:
  // items "silver", "gold" still give "gold" first if that wheel comes first.
  for (const auto& each : *data->Bonuses) {
    const auto wheel = std::dynamic_pointer_cast<IItemConsumeBonus>(each);
    if (!wheel || !wheel->AllocatedItem || !isHeld(wheel->AllocatedItem->AllocatedItemId)) continue;
    _pendingSpins.push_back(wheel->Subtype.value_or(""));
  }
}

// With a catalog for each wheel, one tagged wheel is enough; otherwise one wheel of any kind is.
bool ZarnelWheelModel::IsZarnelWheelEnabled() const {
  return _flags.IsFeatureEnabled("feature_zarnel_wheel") && !_store.IsPurchaseDisabled() &&
         (IsMultipleCatalogsEnabled() ? _bonuses.HasBonusTags() : _bonuses.HasValidZarnelWheelBonus());
}

bool ZarnelWheelModel::IsMultipleCatalogsEnabled() const { return _flags.IsFeatureEnabled("new_zarnel_wheel_logic"); }

bool ZarnelWheelModel::IsSpinCatalogAvailable(const std::string& subType) const {
  // A held item already gives a spin, so the wheel is not offered for sale until that item is
  // gone.
  return GetStoreProduct(GetBonus(subType)) && !IsFreeSpinAvailable(subType);
}

std::shared_ptr<payments::StoreProduct> ZarnelWheelModel::GetStoreProduct(const Bonus& bonus) const {
  return bonus && bonus->AllocatedItem ? _store.GetStoreProduct(bonus->AllocatedItem->AllocatedItemId) : nullptr;
}

std::shared_ptr<const rewards::IAllocatedItem> ZarnelWheelModel::GetAllocatedItemConsumeBonus(
    const std::string& subType) const {
  const Bonus bonus = GetBonus(subType);
  if (!bonus || !bonus->AllocatedItem) return nullptr;
  // This is the list as last fetched, so a newly granted item shows up after
  // RefreshAllocatedItems.
  const auto& items = _items.AllocatedItems();
  const auto found = std::ranges::find(items, bonus->AllocatedItem->AllocatedItemId,
                                       [](const auto& each) { return each->GetAllocatedItemId(); });
  return found == items.end() ? nullptr : *found;
}

Task<> ZarnelWheelModel::RefreshAllocatedItems() { return ToTask(_items.UpdateAllocatedItems()); }

// What was won stays won if the player's bonuses and items cannot be fetched after it.
Task<ZarnelWheelModel::Rewards> ZarnelWheelModel::CollectRewards(std::string subType) {
  Rewards won = co_await _bonuses.CollectRewards(std::move(subType));
  // Both tasks exist before the first is awaited. Waiting for the end of each, and not for its
  // result, keeps a failed refresh from discarding the prizes, while a cancellation still reaches
  // the caller.
  for (const Task<>& refresh : {RefreshAllocatedItems(), _bonuses.RefreshBonuses()}) {
    refresh.Ignore();
    co_await refresh.Ended();
    if (refresh.IsCancelled()) throw OperationCancelledException();
  }
  co_return won;
}

}  // namespace qs::zarnel
