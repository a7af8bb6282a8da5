#pragma once

#include <cstddef>

#include "api/piggy_banks/forward.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::piggybank {

// How the piggy banks look in popups, from empty to full.
class PiggyBankPopupTemplateSource final : public DataAsset {
 public:
  using Templates = FieldList<TemplateRef<GameObject>>;

  Templates Coins{"_coinsTemplates"};
  Templates Gems{"_gemsTemplates"};
  Templates Zarnel{"_zarnelTemplates"};  // each with a ZarnelPiggyBankCostumeContainer

  // Both throw ArgumentOutOfRangeException for an unknown type or level.
  const GameObject& GetTemplate(api::piggy_banks::ContributionType contributionType,
                                DisplayLevelType displayLevel) const;
  const GameObject& GetTemplate(const IPiggyBank& bank) const {
    return GetTemplate(bank.ContributionType(), bank.CurrentDisplayLevelType());
  }

  // The last template also stands for a full bank.
  static std::size_t MapDisplayLevelToIndex(DisplayLevelType displayLevel, std::size_t templateCount);
};

}  // namespace qs::piggybank
