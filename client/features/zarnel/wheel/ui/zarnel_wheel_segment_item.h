#pragma once

#include <memory>

#include "client/features/rewards/reward_types.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::rewards {
class RewardViewProvider;
}

namespace qs::zarnel {

// The pictures of coins, from the largest amount on a wheel to the smallest.
class ValueRewardIconConfig final : public DataAsset {
 public:
  FieldList<TemplateRef<GameObject>> Icons{"_icons"};

  // The smaller amounts share the last picture. Returns null if there are no pictures.
  const TemplateRef<GameObject>* GetIconTemplate(std::size_t index) const;
};

// The place of one prize, on a ring or among the prizes that were won.
class ZarnelWheelSegmentItem final : public Component {
 public:
  // Stays empty if there is no view for this type of reward. The icon may be null.
  void Configure(const std::shared_ptr<rewards::IReward>& reward, const rewards::RewardViewProvider& views,
                 const TemplateRef<GameObject>* icon = nullptr);
};

}  // namespace qs::zarnel
