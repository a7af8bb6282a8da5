/*
 * Picks the picture that matches a bank's display level. A value outside the enumeration passes
 * through the switch and yields null, which callers must expect.
 */
#include "client/features/piggybank/piggy_bank_icon_source.h"

namespace qs::piggybank {

std::shared_ptr<const Sprite> PiggyBankIconSource::operator[](DisplayLevelType level) const {
  switch (level) {
    case DisplayLevelType::Level1:
      return Level1;
    case DisplayLevelType::Level2:
      return Level2;
    case DisplayLevelType::Level3:
      return Level3;
    case DisplayLevelType::Level4:
      return Level4;
    case DisplayLevelType::Full:
      return Full;
  }
  return nullptr;
}

}  // namespace qs::piggybank
