/*
 * Pairs a type of bank with its stamp picture; banks of StellarPoints use the one named Gems.
 * GetRandom draws a type and goes through GetSprite, so both share one mapping.
 */
#include "client/features/piggybank/shop/piggy_bank_stamps_icon_source.h"

#include <iterator>

#include "base/exception.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::piggybank {

std::shared_ptr<const Sprite> PiggyBankStampsIconSource::GetSprite(PiggyBankType piggyBankType) const {
  switch (piggyBankType) {
    case PiggyBankType::Coins:
      return Coins;
    case PiggyBankType::StellarPoints:
      return Gems;
    case PiggyBankType::ZarnelPoints:
      return Zarnel;
    case PiggyBankType::Bundle:
      return Bundle;
  }
  throw ArgumentOutOfRangeException("piggyBankType");
}

std::shared_ptr<const Sprite> PiggyBankStampsIconSource::GetRandom() const {
  constexpr PiggyBankType kTypes[] = {PiggyBankType::Coins, PiggyBankType::StellarPoints, PiggyBankType::ZarnelPoints,
                                      PiggyBankType::Bundle};
  // This relies on Integer leaving out its upper bound: with four types the valid indexes are 0 to
  // 3.
  return GetSprite(kTypes[Platform::Get<IRandom>().Integer(0, static_cast<int>(std::size(kTypes)))]);
}

}  // namespace qs::piggybank
