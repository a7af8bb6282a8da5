/*
 * Reduces the backend's record of a period to its end, its length, the current level and the orbs
 * of each level.
 */
#include "client/features/zarnel/strikes/impl/zarnel_strikes_data.h"

#include <cmath>

#include "api/shared/records.h"
#include "api/zarnel_strike/records.h"

namespace qs::zarnel {
namespace {

bool IsOrb(const std::shared_ptr<rewards::IReward>& reward) {
  return rewards::TypeOf(reward) == rewards::RewardType::RewardPack;
}

}  // namespace

// The length is rounded to whole days, so 6.99999 days, a period that ends a second before
// midnight, count as 7.
ZarnelStrikesData::ZarnelStrikesData(const api::zarnel_strike::IZarnelStrike& period)
    : EndOfWeekTime(period.EndTime),
      CurrentOrbLevel(period.CurrentLevel),
      TotalDays(static_cast<int>(std::nearbyint(static_cast<float>((period.EndTime - period.StartTime).TotalDays())))) {
  for (const auto& each : period.LevelRewards) {
    const auto orbs = rewards::RewardSeq(each->Rewards).Where(IsOrb).ToVector();
    if (!orbs.empty()) WeeklyRewards.push_back({orbs.front(), static_cast<int>(orbs.size()), each->Level});
  }
}

}  // namespace qs::zarnel
