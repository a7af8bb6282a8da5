/*
 * Works out the coins of a respin from the selected prize.
 */
#include "client/features/daily_spin/daily_respin_model.h"

#include "api/bonuses/records.h"
#include "client/features/daily_spin/impl/multiplied_reward.h"

namespace qs::daily_spin {

std::int64_t RespinData::Amount() const {
  // std::ssize is signed, so -1 is not turned into a huge index.
  if (SelectedIndex < 0 || SelectedIndex >= std::ssize(RespinPrizes)) return 0;
  return RespinPrizes[SelectedIndex]->Amount;
}

std::int64_t RespinData::MaxAmount() const { return MaxMultipliedReward(Amount(), Multipliers); }

}  // namespace qs::daily_spin
