/*
 * Picks a sprite in two steps, first the icon set of the contribution type and then the display
 * level within it.
 */
#include "client/features/piggybank/topbar/ui/piggy_banks_icon_source.h"

#include "api/piggy_banks/records.h"
#include "base/exception.h"

namespace qs::piggybank {

std::shared_ptr<const Sprite> PiggyBanksIconSource::GetSprite(api::piggy_banks::ContributionType contributionType,
                                                              DisplayLevelType displayLevel) const {
  using api::piggy_banks::ContributionType;
  switch (contributionType) {
    case ContributionType::Coins:
      return (*Coins)[displayLevel];
    case ContributionType::Zarnel:
      return (*Zarnel)[displayLevel];
    case ContributionType::Gems:
      return (*Gems)[displayLevel];
    // A new contribution type needs its own case, or drawing its icon throws.
    default:
      throw ArgumentOutOfRangeException("Missing IconSource for ContributionType");
  }
}

}  // namespace qs::piggybank
