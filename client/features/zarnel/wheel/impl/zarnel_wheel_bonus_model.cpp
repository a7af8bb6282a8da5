/*
 * Answers questions about the wheels by asking the bonus service anew each time, and keeps no list
 * of its own. Lookups therefore follow whatever the service holds after its latest refresh, and a
 * wheel that is not there comes back as null. A spin goes through the same service, whose response
 * is searched for the prizes.
 */
#include "client/features/zarnel/wheel/impl/zarnel_wheel_bonus_model.h"

#include <algorithm>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "client/features/bonuses/bonus_service.h"

namespace qs::zarnel {

using api::bonuses::IItemConsumeBonus;

std::vector<ZarnelWheelBonusModel::Bonus> ZarnelWheelBonusModel::All() const {
  return _bonuses.EnumerateBonusWithType<IItemConsumeBonus>();
}

ZarnelWheelBonusModel::Bonus ZarnelWheelBonusModel::GetBonus(const std::string& subtype) const {
  return _bonuses.GetBonusWithType<IItemConsumeBonus>(subtype);
}

ZarnelWheelBonusModel::Bonus ZarnelWheelBonusModel::GetBonusByAllocatedItem(const std::string& allocatedItemId) const {
  for (const Bonus& each : All()) {
    // A bonus may lack its item, so that is checked before the id. The returned pointer shares
    // ownership, so it outlives the temporary list.
    if (each->AllocatedItem && each->AllocatedItem->AllocatedItemId == allocatedItemId) return each;
  }
  return nullptr;
}

bool ZarnelWheelBonusModel::HasValidZarnelWheelBonus() const { return !All().empty(); }

bool ZarnelWheelBonusModel::HasBonusTags() const {
  return std::ranges::any_of(All(), [](const Bonus& each) { return !each->Tag.empty(); });
}

std::vector<std::string> ZarnelWheelBonusModel::GetTags(const std::string& subtype) const {
  const Bonus bonus = GetBonus(subtype);
  return bonus && !bonus->Tag.empty() ? std::vector{bonus->Tag} : std::vector<std::string>();
}

bool ZarnelWheelBonusModel::HasRetriggeredWheel(const Bonus& bonus) const {
  // Naming a next wheel is not enough, the service must also hold it: "gold" that names "silver"
  // gives false while there is no "silver" bonus.
  return bonus && !bonus->RetriggerSubtype.empty() && GetBonus(bonus->RetriggerSubtype);
}

Task<> ZarnelWheelBonusModel::RefreshBonuses() { co_await _bonuses.RefreshBonuses(); }

Task<ZarnelWheelBonusModel::Rewards> ZarnelWheelBonusModel::CollectRewards(std::string subtype) {
  const auto response = co_await _bonuses.CollectBonus<IItemConsumeBonus>(subtype);
  if (!response || !response->Bonuses) co_return Rewards();
  for (const auto& each : *response->Bonuses) {
    // The response can mix bonus types; the first wheel in it supplies the prizes.
    if (const auto wheel = std::dynamic_pointer_cast<IItemConsumeBonus>(each)) co_return wheel->CollectedPrizes;
  }
  co_return Rewards();
}

}  // namespace qs::zarnel
