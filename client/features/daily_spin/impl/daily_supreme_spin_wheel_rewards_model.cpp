/*
 * Keeps the data of the wheel. Updates of the bonus service bring the prizes, the bonus id and the
 * cooldown, whereas the multipliers are handed in through SetMultipliers, and each way has an
 * event of its own to tell listeners.
 */
#include "client/features/daily_spin/impl/daily_supreme_spin_wheel_rewards_model.h"

#include <algorithm>
#include <utility>

#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/daily_spin/impl/bonus_reading.h"

namespace qs::daily_spin {

void DailySupremeSpinWheelRewardsModel::Initialize() {
  _bonusService.BonusDataUpdated += {this, &DailySupremeSpinWheelRewardsModel::OnBonusDataUpdated};
}

void DailySupremeSpinWheelRewardsModel::Reset() {
  _bonusId = 0;
  _prizes.clear();
  _nextSpinAvailableTime = {};
  _multipliers.clear();
}

void DailySupremeSpinWheelRewardsModel::OnBonusDataUpdated() {
  const auto bonus =
      _bonusService.GetBonusWithType<api::bonuses::ISpinWheelBonus>(bonuses::BonusSubTypes::DefaultBonusSubType);
  if (bonus) {
    _bonusId = bonus->Id;
    _prizes = bonus->PrizesArray;
    _nextSpinAvailableTime = _serverTime.Time().Now() + CooldownOf(*bonus);
    // Only reported: the prizes are kept, so callers have to ask IsWellConfigured themselves.
    if (!IsWellConfigured()) ReportIncorrectBonus(*bonus, _errorReporter, _analytics);
  }
  // Raised even if the service has no such bonus, in which case the former prizes stay.
  DailySpinUpdated();
}

bool DailySupremeSpinWheelRewardsModel::IsInCooldownPeriod() const {
  return _nextSpinAvailableTime > _serverTime.Time().Now();
}

bool DailySupremeSpinWheelRewardsModel::IsWellConfigured() const {
  // 17 prizes fail, and so do 18 without a jackpot or with an amount of 0 among them.
  return _prizes.size() == NumberOfRewards &&
         std::ranges::all_of(_prizes, [](const auto& each) { return each->Amount > 0; }) &&
         std::ranges::any_of(_prizes, [](const auto& each) { return each->SegmentType == JackpotSegment; });
}

void DailySupremeSpinWheelRewardsModel::SetMultipliers(daily_spin::Multipliers multipliers) {
  _multipliers = std::move(multipliers);
  SupremeSpinUpdated();
}

int DailySupremeSpinWheelRewardsModel::GetIndexOfMultiplier(int multiplierId) const {
  const auto found = std::ranges::find(_multipliers, multiplierId, [](const auto& each) { return each->Id; });
  // With ids 4, 7 and 9, looking for 7 gives 1 and looking for 5 gives -1.
  return found == _multipliers.end() ? -1 : static_cast<int>(found - _multipliers.begin());
}

}  // namespace qs::daily_spin
