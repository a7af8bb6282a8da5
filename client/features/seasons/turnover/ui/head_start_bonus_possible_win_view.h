#pragma once

#include <string>

#include "client/gui/widgets/base_container_item.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::seasons {

// An item of the head-start ladder: a tier, and the points with which its players begin the season.
class HeadStartBonusPossibleWinView final : public widgets::BaseContainerItem {
 public:
  void SetRewardText(std::string text) { _rewardText->SetText(std::move(text)); }
  void SetTierName(std::string name) { _tierNameText->SetText(std::move(name)); }
  void PlayAnimation(AnimatorHash state) { _animator->Play(state); }

 private:
  Ref<Text> _rewardText{"_rewardText"};
  Ref<Text> _tierNameText{"_tierNameText"};
  Ref<Animator> _animator{"_animator"};
};

}  // namespace qs::seasons
