#pragma once

#include <string>

#include "client/features/rewards/reward.h"
#include "client/gui/widgets/localizable.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::zarnel {

// A line on the second page of the tier-upgrade popup, which explains one reward.
class TierUpgradeBonus final : public Component {
 public:
  Ref<widgets::Localizable> BonusText{"_bonusText"};
  Setting<std::string> AllocatedItemType{"_allocatedItemType"};  // the tooltip type of the reward

  void SetText(std::string description) { BonusText->Translate("", {std::move(description)}); }
};

class TierUpgradeBonusProvider final : public DataAsset {
 public:
  FieldList<TemplateRef<TierUpgradeBonus>> BonusUpgrades{"_bonusUpgrades"};

  // Returns null for a reward without an explanation.
  const TemplateRef<TierUpgradeBonus>* GetBonusByReward(const rewards::Reward& reward) const;
};

}  // namespace qs::zarnel
