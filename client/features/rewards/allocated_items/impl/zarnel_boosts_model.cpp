/*
 * Keeps a filtered copy of the allocated items that holds just the Zarnel multipliers, rebuilt
 * whenever the items change.
 */
#include "client/features/rewards/allocated_items/impl/zarnel_boosts_model.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/app/time_manager.h"

namespace qs::rewards {

void ZarnelBoostsModel::Initialize() {
  _items.OnItemsUpdated += {this, &ZarnelBoostsModel::Rebuild};
  _timeManager.TimeChanged += {this, &ZarnelBoostsModel::OnTimeChanged};
}

std::shared_ptr<const IAllocatedItem> ZarnelBoostsModel::CurrentZarnelBoost() const {
  // The filter keeps the order of the full list, so the front is the boost that expires first.
  return _boosts.empty() ? nullptr : _boosts.front();
}

std::shared_ptr<const IAllocatedItem> ZarnelBoostsModel::GetLongestBoost() const {
  if (_boosts.empty()) return nullptr;
  return *std::ranges::max_element(_boosts, {}, &IAllocatedItem::GetSecondsToExpire);
}

void ZarnelBoostsModel::Rebuild() {
  _boosts = _items.AllocatedItems();
  std::erase_if(_boosts, [](const auto& item) { return item->GetItemType() != AllocatedItemType::ZarnelMultiplier; });
  OnBoostsUpdated();
}

void ZarnelBoostsModel::OnTimeChanged(float) {
  const auto isTimed = [](const auto& boost) {
    return boost->GetExpirationType() == api::shared::ExpirationType::WithinPeriod;
  };
  // The boosts are the same as before, but their remaining seconds follow the clock, so listeners
  // need the event to refresh a timer. Without a timed boost it is spared.
  if (std::ranges::any_of(_boosts, isTimed)) OnBoostsUpdated();
}

}  // namespace qs::rewards
