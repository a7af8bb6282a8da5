/*
 * Derives the state of the tower from the records of the server and picks out the rewards and
 * costs in its currency. The functions keep no state, and GetStatus receives the current time from
 * its caller, so equal input gives an equal status. GetStatus and CheckForIndicator apply the same
 * replay limit but treat the first floor differently.
 */
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"

#include <algorithm>

#include "api/reward_tower/records.h"
#include "api/shared/records.h"
#include "api/trade/records.h"
#include "base/exception.h"
#include "client/core/app/constants.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::jackpot_tower {
namespace {

// The start belongs to the timeframe and the end does not: from 10:00 to 12:00, the set is live at
// 10:00 but no longer at 12:00. A missing timestamp throws and does not count as expired.
bool IsTimeframeLive(api::reward_tower::ITowerSetInfo& set, DateTime now) {
  if (!set.StartTimestamp) throw InvalidOperationException("JackpotTower: StartTimestamp should not be null.");
  if (!set.EndTimestamp) throw InvalidOperationException("JackpotTower: EndTimestamp should not be null.");
  return *set.StartTimestamp <= now && now < *set.EndTimestamp;
}

}  // namespace

JackpotTowerStatus JackpotTowerExtensions::GetStatus(
    const std::shared_ptr<api::reward_tower::IUserInfo>& userInfo,
    const std::shared_ptr<api::reward_tower::ITowerSetInfo>& towerSetInfo, DateTime now) {
  // The null checks have to come first, as IsTimeframeLive needs a set. Without user info the
  // timestamps are not even looked at.
  if (!userInfo || !towerSetInfo || !IsTimeframeLive(*towerSetInfo, now)) return JackpotTowerStatus::Expired;
  // A run in progress goes before the limit, so a player who has used up the replays can still
  // finish it.
  if (userInfo->Floor > 0) return JackpotTowerStatus::InProgress;
  // The first run is free whatever the limit says, even if that is 0.
  if (userInfo->ReplayCount == 0) return JackpotTowerStatus::FreeAccessAvailable;
  const auto& limit = towerSetInfo->ReplayLimit;
  // With an enabled limit of 3, a count of 2 still gives paid access and 3 is the limit reached. A
  // missing or disabled limit means no bound.
  if (limit && limit->Enabled && userInfo->ReplayCount >= limit->Limit) return JackpotTowerStatus::ReplayLimitReached;
  return JackpotTowerStatus::PaidAccessAvailable;
}

bool JackpotTowerExtensions::CheckForIndicator(
    const std::shared_ptr<api::reward_tower::IUserInfo>& userInfo,
    const std::shared_ptr<api::reward_tower::ITowerSetInfoReplayLimit>& replayLimit) {
  // Floor 1 still passes, although GetStatus already calls it in progress. The indicator goes out
  // from floor 2 on.
  if (!userInfo || userInfo->Floor > 1) return false;
  return !replayLimit || !replayLimit->Enabled || userInfo->ReplayCount < replayLimit->Limit;
}

std::shared_ptr<api::shared::ICurrencyAward> JackpotTowerExtensions::GetAdditionalJackpotTowerCurrencyReward(
    api::reward_tower::ISelectDoorResponse& answer) {
  const auto found =
      std::ranges::find_if(answer.SelectedDoorAdditional, &rewards::RewardExtensions::IsJackpotTowerCurrencyReward);
  // Only the first matching reward is returned, and null if there is none.
  if (found == answer.SelectedDoorAdditional.end()) return nullptr;
  // The cast is not checked at run time. It relies on the predicate above to accept currency
  // rewards only.
  return std::static_pointer_cast<api::shared::ICurrencyReward>(*found)->Value;
}

bool JackpotTowerExtensions::IsJackpotTowerCurrencyCost(api::trade::ITradeCost& cost) {
  // Compares the beginning only, so a subtype with something after the currency name matches as
  // well.
  return cost.Subtype.starts_with(app::constants::CurrencyType::JackpotTowerCurrency);
}

}  // namespace qs::jackpot_tower
