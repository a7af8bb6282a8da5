/*
 * Fulfils the reward view interface without reading any reward: both configure calls do nothing,
 * so their arguments have no effect and only the transform matters.
 */
#pragma once

#include "client/features/rewards/item_views/reward_view.h"
#include "engine/scene/component.h"

namespace qs::widgets {

// A fixed picture, whatever the reward.
class TutorialRewardView final : public Component, public rewards::IRewardView {
 public:
  RectTransform& Transform() const override;
  void Configure(std::shared_ptr<rewards::IReward>, ViewModel) override {}
  void ConfigureWithTotalAmount(rewards::RewardSeq, ViewModel, Multiplier) override {}
};

}  // namespace qs::widgets
