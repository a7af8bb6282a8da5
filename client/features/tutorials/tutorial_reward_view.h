#pragma once

#include "client/features/rewards/reward_view.h"
#include "engine/scene/component.h"

namespace qs::widgets {

// A fixed picture, whatever the reward.
class TutorialRewardView final : public Component, public rewards::IRewardView {
 public:
  RectTransform& Transform() const override;
  void Configure(std::shared_ptr<rewards::IReward>, std::shared_ptr<charms::UncollectedRewardsViewModel>) override {}
  void ConfigureWithTotalAmount(rewards::RewardSeq, std::shared_ptr<charms::UncollectedRewardsViewModel>,
                                std::shared_ptr<missions::BaseMultiplierReward>) override {}
};

}  // namespace qs::widgets
