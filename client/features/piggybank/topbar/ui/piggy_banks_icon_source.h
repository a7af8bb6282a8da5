#pragma once

#include <memory>

#include "api/piggy_banks/forward.h"
#include "client/features/piggybank/piggy_bank_icon_source.h"

namespace qs::piggybank {

// The pictures of all piggy banks.
class PiggyBanksIconSource final : public DataAsset {
 public:
  Asset<PiggyBankIconSource> Coins{"_coinsIconSource"};
  Asset<PiggyBankIconSource> Zarnel{"_zarnelIconSource"};
  Asset<PiggyBankIconSource> Gems{"_gemsIconSource"};

  // Throws ArgumentOutOfRangeException for an unknown contribution type, and returns null for an unknown level.
  std::shared_ptr<const Sprite> GetSprite(api::piggy_banks::ContributionType contributionType,
                                          DisplayLevelType displayLevel) const;
  std::shared_ptr<const Sprite> GetSprite(const IPiggyBank& bank) const {
    return GetSprite(bank.ContributionType(), bank.CurrentDisplayLevelType());
  }
};

}  // namespace qs::piggybank
