#pragma once

#include <string>

#include "api/crm/forward.h"
#include "client/features/rewards/packs/reward_pack_view.h"

namespace qs::rewards {

// A kind of orb that the product of an offer brings, with its name and number.
class VariableCrmOrbView final : public Component {
 public:
  Ref<RewardPackView> Orb{"_rewardPackView"};
  Ref<Text> Amount{"_amountText"};
  Ref<Text> OrbName{"_nameText"};
  Setting<bool> IncludesPlusInText{"_includePlusInText"};
  Setting<bool> IncludesAmountInText{"_includeAmountInText"};  // in the name, in place of the separate amount

  void ApplyData(const api::crm::ICrmTargetRewardPack& pack);
};

}  // namespace qs::rewards
