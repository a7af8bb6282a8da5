/*
 * Builds the record of one spin, either from the two bonuses of a free spin or from the bare
 * amounts of a respin.
 */
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"

#include <utility>

#include "api/bonuses/records.h"
#include "base/exception.h"

namespace qs::daily_spin {
namespace {

// Called from the initializer list, so a bad index throws before a record exists. With 8 prizes,
// the indices 0 to 7 pass, while -1 and 8 throw.
std::int64_t SelectedAmount(const api::bonuses::SpinWheelBonus& wheel) {
  const int index = wheel.SelectedPrizeIndex;
  if (index < 0 || index >= std::ssize(wheel.PrizesArray)) {
    throw ArgumentOutOfRangeException("The daily wheel has no prize with the index " + std::to_string(index));
  }
  return wheel.PrizesArray[index]->Amount;
}

}  // namespace

// MaxMultipliedReward stays 0 here, because the multipliers are not part of either bonus; the
// model fills it in afterwards.
DailySupremeSpinCollectedReward::DailySupremeSpinCollectedReward(const api::bonuses::DailyReturnBonus& returnBonus,
                                                                 const api::bonuses::SpinWheelBonus& wheel,
                                                                 Action onStepCollected)
    : CoinSpinReward(SelectedAmount(wheel)),
      ReturnBonusId(std::to_string(returnBonus.Id)),
      ReturnBonusRewards(returnBonus.CollectedPrizes),
      _onStepCollected(std::move(onStepCollected)) {}

// Leaves ReturnBonusRewards empty, so CanShowReturnBonusReward is false even after the coins are
// collected.
DailySupremeSpinCollectedReward::DailySupremeSpinCollectedReward(std::int64_t coins, std::int64_t maxMultipliedReward,
                                                                 Action onStepCollected)
    : CoinSpinReward(coins), MaxMultipliedReward(maxMultipliedReward), _onStepCollected(std::move(onStepCollected)) {}

}  // namespace qs::daily_spin
